import * as v from 'valibot';
import type { Service } from '../common/service.ts';
import { keptMail, type KeptMail } from './keptMails.ts';

interface Wanted {
  /** None of others. */
  mailboxIds: readonly string[];
  messageId?: string;
  /** In epoch milliseconds. */
  since?: number;
  matches?(mail: KeptMail): boolean;
  limit: number;
}

/** Mails of the inbox and those that were sent, the newest first. */
export function findMails(
  { database: { sql } }: Service,
  accountId: string,
  { mailboxIds, messageId, since = 0, matches = () => true, limit }: Wanted,
): KeptMail[] {
  const within = JSON.stringify(mailboxIds);
  const id = messageId ?? null;
  const rows = sql.iterate`SELECT mailbox_id AS mailboxId, envelope FROM mails
    WHERE account_id = ${accountId} AND at >= ${since}
      AND mailbox_id IN (SELECT value FROM json_each(${within}))
      AND (${id} IS NULL OR id IN (SELECT mail_id FROM mail_ids
        WHERE account_id = ${accountId} AND message_id = ${id}))
    ORDER BY at DESC`;
  const found: KeptMail[] = [];
  for (const row of rows) {
    const { mailboxId, envelope } = v.parse(keptMail, row);
    const mail = { mailboxId, ...envelope };
    // Others refer to it.
    if ((messageId === undefined || mail.messageId === messageId) && matches(mail))
      found.push(mail);
    if (found.length === limit) break;
  }
  return found;
}
