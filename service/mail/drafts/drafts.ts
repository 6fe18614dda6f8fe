import * as v from 'valibot';
import { draftContent, type MailDraftContent } from '#lib/mail/records.ts';
import { updateItem } from '../../activity/changes.ts';
import { fileItem, findItem, type PlacedItem } from '../../activity/items.ts';
import type { FiledItem } from '../../area/filedItem.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';

export const readDraft = ({ payload }: Pick<PlacedItem, 'payload'>): MailDraftContent =>
  v.parse(draftContent, payload);

const NOTHING_WRITTEN = readDraft({ payload: {} });

/** Leaves a mail in the inbox that waits for a word of the person, and answers its id. */
export function createDraft(
  service: Service,
  accountId: string,
  written: Partial<MailDraftContent>,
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
  written: Partial<MailDraftContent>,
  more: Readonly<Record<string, unknown>> = {},
): void {
  const lines = linesOf({ ...readDraft(item), ...written });
  updateItem(service, accountId, item.id, { ...lines, payload: { ...written, ...more } });
}

/** What lists show of it. */
const linesOf = ({ subject, text }: MailDraftContent) => ({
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
