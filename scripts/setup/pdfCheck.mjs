import { existsSync } from 'node:fs';
import { halt } from '../run.mjs';
import { installFromDebian, onPath } from './debian.mjs';

const validator = '/usr/share/java/preflight.jar';
const packages = [
  'libpdfbox2-java',
  'libjaxb-api-java',
  'libactivation-java',
  'default-jre-headless',
];
const isThere = () => onPath('java') && existsSync(validator);

/** What tells whether a PDF is one for archives. */
export async function findPdfCheck() {
  if (!isThere()) await installFromDebian(...packages);
  if (!isThere()) halt(`Install what the tests check PDFs with: ${packages.join(', ')}.`);
}
