import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { mailAttachment, type MailDraftContent, type SendFailure } from '#lib/mail/records.ts';
import { updateItem } from '../../activity/changes.ts';
import { findItem, type PlacedItem } from '../../activity/items.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { changeDraft } from '../drafts/drafts.ts';
import type { OutgoingMail } from '../mailServer.ts';

const recipients = v.array(v.string());
const sendRow = v.object({
  id: v.string(),
  itemId: v.string(),
  accountId: v.string(),
  mailboxId: v.string(),
  /**
   * Held until its time has come; leaving from the moment in which the mail server may have it; left once that is sure; and kept when
   * its copy lies among the sent mails.
   */
  state: v.picklist(['held', 'leaving', 'left', 'kept']),
  dueAt: v.number(),
  mail: v.pipe(
    v.string(),
    v.parseJson(),
    v.object({
      messageId: v.string(),
      from: v.object({ name: v.string(), address: v.string() }),
      to: recipients,
      cc: recipients,
      bcc: recipients,
      subject: v.string(),
      text: v.string(),
      html: v.string(),
      inReplyTo: v.exactOptional(v.string()),
      references: v.exactOptional(v.array(v.string())),
      attachments: v.array(mailAttachment),
      at: v.number(),
    }),
  ),
});
/** One attempt to send the mail of an item. */
export type Send = v.InferOutput<typeof sendRow>;

export interface ToHold {
  /** Still without what only its sending gives it. */
  mail: Omit<OutgoingMail, 'messageId' | 'at' | 'headers'>;
  /** The same as people write it, to go on with when they think better of it. */
  draft: Partial<MailDraftContent> & Pick<MailDraftContent, 'accountId'>;
}

export interface Held {
  ok: true;
  itemId: string;
  /** In epoch milliseconds. */
  sendAt: number;
}

/** Has a draft of the person leave after so long. When it was held before, this takes the place of that. */
export function holdSend(
  service: Service,
  item: PlacedItem,
  { mail, draft }: ToHold,
  holdMs: number,
): Held {
  const { sql, transaction } = service.database;
  const { id: itemId, ownerId } = item;
  const id = randomUUID();
  const at = service.clock.now() + holdMs;
  const messageId = `<${id}@${mail.from.address.split('@').at(-1)}>`;
  transaction(() => {
    sql.run`DELETE FROM mail_sends WHERE item_id = ${itemId}`;
    sql.run`INSERT INTO mail_sends VALUES (${id}, ${itemId}, ${ownerId}, ${draft.accountId}, 'held',
      ${at}, ${JSON.stringify({ ...mail, messageId, at })})`;
    const state = { scheduledSendAt: iso(at), sendFailure: undefined };
    changeDraft(service, ownerId, item, { ...draft, unresolved: [] }, state);
  });
  return { ok: true, itemId, sendAt: at };
}

/** Or it has left. */
export const isLeaving = (service: Service, itemId: string): boolean =>
  (sendOf(service, itemId)?.state ?? 'held') !== 'held';

/** Undefined for an item whose mail was never sent from here, or came back. */
export const sendOf = ({ database: { sql } }: Service, itemId: string): Send | undefined =>
  v.parse(
    v.optional(sendRow),
    sql.get`SELECT id, item_id AS itemId, account_id AS accountId, mailbox_id AS mailboxId, state,
      due_at AS dueAt, mail FROM mail_sends WHERE item_id = ${itemId}`,
  );

/** The items whose mails are to be taken further now. */
export const dueItems = ({ database: { sql }, clock }: Service): string[] =>
  sql.all`SELECT item_id AS id FROM mail_sends WHERE state <> 'kept' AND due_at <= ${clock.now()}
    ORDER BY due_at`.map(({ id }) => String(id));

/** False when the mail may have left already. */
export function cancelSend(service: Service, accountId: string, itemId: string): boolean {
  const { sql, transaction } = service.database;
  return transaction(() => {
    const send = sendOf(service, itemId);
    if (send?.state !== 'held') return send === undefined;
    sql.run`DELETE FROM mail_sends WHERE item_id = ${itemId}`;
    updateItem(service, accountId, itemId, { payload: { scheduledSendAt: undefined } });
    return true;
  });
}

/**
 * Stores that the mail leaves, fixed as it is. False when it must not: somebody has cancelled it meanwhile, sent another version of
 * it, or thrown the draft away.
 */
export function beginLeaving(
  service: Service,
  { id, itemId, accountId }: Send,
  mail: OutgoingMail,
) {
  const { sql, transaction, clearLog } = service.database;
  const mayLeave = transaction(() => {
    const isThrownAway = findItem(service, accountId, itemId)?.deletedAt !== null;
    if (isThrownAway && sendOf(service, itemId)?.id === id) cancelSend(service, accountId, itemId);
    const { changes } =
      sql.run`UPDATE mail_sends SET state = 'leaving', mail = ${JSON.stringify(mail)}
      WHERE id = ${id} AND state = 'held'`;
    return changes > 0;
  });
  // On the disk, not only on its way there: after a power cut, the mail would leave once more.
  if (mayLeave) clearLog();
  return mayLeave;
}

export function noteLeft(service: Service, { id, itemId, accountId }: Send, mail: OutgoingMail) {
  const { sql, transaction } = service.database;
  const { messageId, inReplyTo } = mail;
  transaction(() => {
    sql.run`UPDATE mail_sends SET state = 'left' WHERE id = ${id}`;
    const payload = { sentAt: iso(mail.at), messageId, inReplyTo };
    updateItem(service, accountId, itemId, { payload: { ...payload, scheduledSendAt: undefined } });
  });
}

/** The mail is a draft again, which says why. Nothing happens when somebody has cancelled it meanwhile. */
export function noteFailure(
  service: Service,
  { id, itemId, accountId }: Send,
  sendFailure: SendFailure,
): void {
  const { sql, transaction } = service.database;
  transaction(() => {
    const { changes } = sql.run`DELETE FROM mail_sends WHERE id = ${id}`;
    if (changes === 0) return;
    const payload = { scheduledSendAt: undefined, sendFailure };
    updateItem(service, accountId, itemId, { payload, isUnread: true });
  });
}

export function noteKept({ database: { sql } }: Service, { id }: Send): void {
  sql.run`UPDATE mail_sends SET state = 'kept' WHERE id = ${id}`;
}

export function postpone({ database: { sql } }: Service, { id }: Send, at: number): void {
  sql.run`UPDATE mail_sends SET due_at = ${at} WHERE id = ${id}`;
}
