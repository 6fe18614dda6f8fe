import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';
import type { Envelope } from '../mailServer.ts';

/** The ids of all mails in which the service itself has told somebody something. */
export const noticeMigrations: Migrations = {
  area: 'mail-notices',
  steps: [
    `CREATE TABLE own_mails (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      message_id TEXT NOT NULL,
      PRIMARY KEY (account_id, message_id)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

export function noteOwnMail(
  { database: { sql } }: Service,
  accountId: string,
  messageId: string,
): void {
  sql.run`INSERT INTO own_mails VALUES (${accountId}, ${messageId})`;
}

/**
 * Whether the service has written a mail, or a machine has answered to one of these. Nobody is told of such a mail: that would make
 * the next one.
 */
export function isOwnMail(
  { database: { sql } }: Service,
  accountId: string,
  {
    messageId,
    references,
    isAutomatic,
  }: Pick<Envelope, 'messageId' | 'references' | 'isAutomatic'>,
): boolean {
  const ids = JSON.stringify([messageId, ...(isAutomatic ? references : [])]);
  const own = sql.get`SELECT 1 FROM own_mails
    WHERE account_id = ${accountId} AND message_id IN (SELECT value FROM json_each(${ids}))`;
  return own !== undefined;
}
