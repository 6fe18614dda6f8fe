import * as v from 'valibot';
import { textToHtml } from '#lib/bridge/wire/mailReplies.ts';
import type { MailDraft } from '../mailDraft.ts';
import { draftContent, type MailDraftContent } from '../records.ts';
import type { DraftPayload } from './draftSendState.ts';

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
