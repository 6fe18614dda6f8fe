import { halt } from '../run.mjs';
import { installFromDebian, onPath, runs } from './debian.mjs';

const packages = ['dovecot-imapd', 'dovecot-lmtpd'];
const isThere = () => onPath('dovecot') !== undefined || runs('/usr/sbin/dovecot');

/** What keeps the mailboxes of tests. */
export async function findMailHost() {
  if (!isThere()) await installFromDebian(...packages);
  if (!isThere()) halt(`Install what keeps the mailboxes of tests: ${packages.join(', ')}.`);
}
