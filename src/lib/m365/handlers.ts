import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { recordThreadFile, type UploadedAttachment } from '#lib/bridge/files/uploadAttachment.ts';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import {
  M365_REFUSAL_REASONS,
  type M365Attachment,
  type M365DriveItemRef,
  type M365RefusalReason,
} from './records.ts';
import { refusalWords } from './refusalWords.ts';

type Fetched = M365Attachment['attachment'];

/** A file there, or one that came before and found no place in the conversation. */
type Wanted = { threadId?: string } & (M365DriveItemRef | { held: Fetched });

export type MicrosoftAttachmentAnswer =
  | { ok: true; attachment: UploadedAttachment }
  | {
      ok: false;
      error: string;
      reason: M365RefusalReason | null;
      /** The organisations for which the person could sign in. */
      choices: readonly { id: string; name: string | null }[];
      /** Hand it back, and it is not fetched a second time. */
      held: Fetched | null;
    };

/** The channels of the area that the page answers itself. */
export const m365Handlers = { 'attachment:fromMicrosoft': pageChannel(attachFromMicrosoft) };

/** Fetches a file of OneDrive or SharePoint for a message. */
async function attachFromMicrosoft(
  { threadId, ...wanted }: Wanted,
  { client, invoke, signal }: PageTools,
): Promise<MicrosoftAttachmentAnswer> {
  let attachment: Fetched;
  try {
    attachment =
      'held' in wanted
        ? wanted.held
        : (await invoke('m365:fetchAttachment', wanted, signal && { signal })).attachment;
  } catch (failure) {
    const told = failureReason(failure);
    const reason = M365_REFUSAL_REASONS.find((known) => known === told) ?? null;
    const error = reason ? translate(refusalWords(reason)) : failureText(failure);
    return { ok: false, error, reason, choices: [], held: null };
  }
  if (!threadId) return { ok: true, attachment };
  const { name, sha256, size: sizeBytes, mimeType } = attachment;
  const relPath = uploadPlace(sha256, name);
  const file = { threadId, relPath, sha256, sizeBytes, mimeType };
  const recorded = await recordThreadFile(client, file, signal);
  if (recorded.ok) return { ok: true, attachment: { ...attachment, relPath } };
  return { ok: false, error: recorded.error, reason: null, choices: [], held: attachment };
}
