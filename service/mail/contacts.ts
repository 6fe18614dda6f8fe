import * as v from 'valibot';
import type { Contact } from '#lib/mail/records.ts';
import { iso } from '../common/clock.ts';
import { searchText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import { mailboxes } from './mailboxes.ts';

const rows = v.array(
  v.object({
    address: v.string(),
    displayName: v.string(),
    sent: v.number(),
    received: v.number(),
    lastSeenAt: v.number(),
  }),
);

/** Those to whom the person has written come first, and among them those with the most mails. */
export function listContacts(
  service: Service,
  accountId: string,
  { q = '', limit }: { q?: string | undefined; limit: number },
): Contact[] {
  const all = v.parse(
    rows,
    service.database.sql.all`SELECT address, sum(is_sent) AS sent, sum(1 - is_sent) AS received,
        max(at) AS lastSeenAt,
        coalesce((SELECT name FROM mail_people AS named WHERE named.account_id = people.account_id
          AND named.address = people.address AND name <> '' ORDER BY at DESC LIMIT 1), '')
          AS displayName
      FROM mail_people AS people
      WHERE account_id = ${accountId}
        AND address NOT IN (SELECT address FROM hidden_contacts WHERE account_id = ${accountId})
      GROUP BY address ORDER BY sum(is_sent) > 0 DESC, count(*) DESC, max(at) DESC, address`,
  );
  const own = new Set(
    mailboxes.all(service, accountId).map(({ data }) => data.email.toLowerCase()),
  );
  const words = searchText(q).split(' ');
  const found = all.filter(({ address, displayName }) => {
    if (own.has(address)) return false;
    const text = searchText(`${displayName} ${address}`);
    return words.every((word) => text.includes(word));
  });
  return found.slice(0, limit).map(({ address, lastSeenAt, ...contact }) => ({
    id: Buffer.from(address).toString('base64url'),
    address,
    ...contact,
    lastSeenAt: iso(lastSeenAt),
  }));
}

/** Whatever comes from there, until `showContact`. Answers whether there was such a contact. */
export function hideContact({ database, events }: Service, accountId: string, id: string): boolean {
  const { sql, transaction } = database;
  const address = Buffer.from(id, 'base64url').toString();
  return transaction(() => {
    const known = sql.get`SELECT 1 FROM mail_people
      WHERE account_id = ${accountId} AND address = ${address} LIMIT 1`;
    if (!known) return false;
    sql.run`INSERT OR IGNORE INTO hidden_contacts VALUES (${accountId}, ${address})`;
    events.note(accountId, 'mailbox.changed');
    return true;
  });
}

/** Answers whether it was hidden. */
export function showContact({ database, events }: Service, accountId: string, id: string): boolean {
  const { sql, transaction } = database;
  const address = Buffer.from(id, 'base64url').toString();
  return transaction(() => {
    const { changes } = sql.run`DELETE FROM hidden_contacts
      WHERE account_id = ${accountId} AND address = ${address}`;
    if (changes > 0) events.note(accountId, 'mailbox.changed');
    return changes > 0;
  });
}
