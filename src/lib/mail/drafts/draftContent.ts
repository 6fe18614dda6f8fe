import * as v from 'valibot';
import { text, textOrNull, texts, trueOnly } from '#lib/bridge/channels/members.ts';
import { textToHtml } from '#lib/bridge/wire/mailReplies.ts';
import type { MailDraft } from '../mailDraft.ts';
import { mailAttachment } from '../records.ts';
import type { DraftPayload } from './draftSendState.ts';

const draftContent = v.object({
  /** The mailbox that it leaves from; empty while nobody has chosen one. */
  accountId: text,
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
export type MailDraftContent = v.InferOutput<typeof draftContent>;

export const readDraftContent = (payload: DraftPayload): MailDraftContent =>
  v.parse(draftContent, payload);

/** The same as the composer takes it. */
export function mailOfDraft({
  inReplyTo: _answered,
  unresolved,
  quote: includeQuote,
  ...content
}: MailDraftContent): MailDraft {
  return {
    ...content,
    layout: 'inline',
    to: content.to.length > 0 ? content.to : unresolved,
    html: content.html || textToHtml(content.text),
    includeQuote,
  };
}
