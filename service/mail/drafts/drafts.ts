import * as v from 'valibot';
import { text, textOrNull, texts, trueOnly } from '#lib/bridge/channels/members.ts';
import { mailAttachment } from '#lib/mail/records.ts';
import { updateItem } from '../../activity/changes.ts';
import { fileItem, findItem, type PlacedItem } from '../../activity/items.ts';
import type { FiledItem } from '../../area/filedItem.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';

const draftSchema = v.object({
  /** The mailbox that it leaves from; empty while nobody has chosen one. */
  accountId: text,
  /** Each an address, or "Name <address>". */
  to: texts,
  cc: texts,
  bcc: texts,
  /** Those for whom an agent found no address. */
  unresolved: texts,
  subject: text,
  text,
  html: text,
  attachments: v.fallback(v.array(mailAttachment), () => []),
  /** The answered mail goes along below. */
  quote: trueOnly,
  /** The id of the answered mail. */
  inReplyTo: textOrNull,
});
/** A mail that is being written, as the payload of its item has it. */
export type Draft = v.InferOutput<typeof draftSchema>;

export const readDraft = ({ payload }: Pick<PlacedItem, 'payload'>): Draft =>
  v.parse(draftSchema, payload);

const NOTHING_WRITTEN = readDraft({ payload: {} });

/** Leaves a mail in the inbox that waits for a word of the person, and answers its id. */
export function createDraft(
  service: Service,
  accountId: string,
  written: Partial<Draft>,
  source?: FiledItem['source'],
): string {
  const draft = { ...NOTHING_WRITTEN, ...written };
  return fileItem(service, accountId, {
    kind: 'mail_draft',
    ...linesOf(draft),
    payload: draft,
    ...(source && { source }),
  });
}

/** What is left out of `written` stays as it is; `more` is what its payload says beside the draft. */
export function changeDraft(
  service: Service,
  accountId: string,
  item: PlacedItem,
  written: Partial<Draft>,
  more: Readonly<Record<string, unknown>> = {},
): void {
  const lines = linesOf({ ...readDraft(item), ...written });
  updateItem(service, accountId, item.id, { ...lines, payload: { ...written, ...more } });
}

/** What lists show of it. */
const linesOf = ({ subject, text }: Draft) => ({
  title: subject,
  summary: text.slice(0, 300).replace(/\s+/g, ' ').trim(),
});

/** A draft that can still be changed or sent. */
export function openDraft(
  service: Service,
  accountId: string,
  id: string,
): (PlacedItem & { ok: true }) | Refusal {
  const item = findItem(service, accountId, id);
  if (item?.kind !== 'mail_draft') return notFound('draft');
  const { sentAt, supersededAt } = item.payload;
  if (sentAt || supersededAt) return refuse(409, 'The mail has left.', { reason: 'mail_left' });
  if (item.deletedAt !== null) {
    return refuse(409, 'The draft was put away.', { reason: 'put_away' });
  }
  return { ...item, ok: true };
}
