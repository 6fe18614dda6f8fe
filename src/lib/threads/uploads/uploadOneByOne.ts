import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import {
  changePending,
  isPending,
  removePending,
  type ComposerContext,
  type PendingUpload,
} from './pendingUploads.svelte.ts';
import { refuseTooLarge, uploadFile, type UploadPlace } from './uploadFile.ts';
import { UploadRefused } from './uploadRefused.ts';

/** True when every file has arrived that was not taken out meanwhile. */
export async function uploadOneByOne(
  uploads: readonly PendingUpload[],
  projectId: string | null,
  composer: ComposerContext,
): Promise<boolean> {
  let isComplete = true;
  for (const { id, name, file, stop, replaces } of uploads) {
    if (!isPending(id)) continue;
    try {
      const place = { threadId: composer.threadId, projectId };
      const attachment = await uploadFile(file, place, stop.signal);
      if (isPending(id)) composer.attach(attachment, replaces);
      removePending([id]);
    } catch (failure) {
      if (!isPending(id)) continue;
      isComplete = false;
      changePending([id], 'failed');
      composer.note(refusalOf(name, failure));
    }
  }
  return isComplete;
}

/** Uploads files that go together; rejects with the first refusal. */
export async function uploadAll(
  files: readonly File[],
  place: UploadPlace = {},
): Promise<MessageAttachment[]> {
  // None has to travel in vain.
  for (const file of files) await namingIt(file, refuseTooLarge);
  const uploaded: MessageAttachment[] = [];
  for (const file of files) uploaded.push(await namingIt(file, () => uploadFile(file, place)));
  return uploaded;
}

/** A refusal says which file it is about. */
async function namingIt<Answer>(file: File, act: (file: File) => Answer): Promise<Awaited<Answer>> {
  try {
    return await act(file);
  } catch (failure) {
    throw new UploadRefused(refusalOf(file.name, failure), failureKind(failure));
  }
}

function refusalOf(file: string, failure: unknown): string {
  const why = failure instanceof UploadRefused ? failure.message : failureText(failure);
  return translate('chat.notice.uploadFailed', { file, why });
}
