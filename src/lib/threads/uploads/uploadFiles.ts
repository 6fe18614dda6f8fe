import { failureText } from '#lib/bridge/failures/failureText.ts';
import { bringUploader } from './bringUploader.ts';
import {
  addPending,
  changePending,
  pendingUploadsOf,
  type ComposerContext,
  type PendingUpload,
} from './pendingUploads.svelte.ts';

/** By the threads that files are on their way to; settles when all of them have ended. */
const running = new Map<string, Promise<unknown>>();

/**
 * Uploads files one after the other and attaches them in the composer that they were given to. Those
 * that fail stand there until somebody takes them out or tries again. True when every file has arrived.
 * `replaces` is where the file lies whose place they take.
 */
export function uploadFiles(
  threadId: string,
  projectId: string | null,
  files: readonly File[],
  composer: ComposerContext,
  replaces?: string,
): Promise<boolean> {
  return upload(addPending(threadId, files, 'uploading', replaces), projectId, composer);
}

/** Settles when no file is on its way to the thread any more, after another try for those that failed. */
export async function uploadsArrived(
  projectId: string | null,
  composer: ComposerContext,
): Promise<boolean> {
  const { threadId } = composer;
  const failed = pendingUploadsOf(threadId).filter(({ state }) => state === 'failed');
  if (failed.length > 0) void uploadAgain(failed, projectId, composer);
  while (running.has(threadId)) await running.get(threadId);
  return pendingUploadsOf(threadId).length === 0;
}

export function uploadAgain(
  failed: readonly PendingUpload[],
  projectId: string | null,
  composer: ComposerContext,
): Promise<boolean> {
  changePending(
    failed.map(({ id }) => id),
    'uploading',
  );
  return upload(failed, projectId, composer);
}

async function upload(
  uploads: readonly PendingUpload[],
  projectId: string | null,
  composer: ComposerContext,
): Promise<boolean> {
  const { threadId } = composer;
  const ending = uploadPending(uploads, projectId, composer);
  const all = Promise.all([running.get(threadId), ending]).finally(() => {
    if (running.get(threadId) === all) running.delete(threadId);
  });
  running.set(threadId, all);
  return ending;
}

async function uploadPending(
  uploads: readonly PendingUpload[],
  projectId: string | null,
  composer: ComposerContext,
): Promise<boolean> {
  try {
    const { uploadOneByOne } = await bringUploader();
    return await uploadOneByOne(uploads, projectId, composer);
  } catch (failure) {
    // The code for it could not be fetched.
    changePending(
      uploads.map(({ id }) => id),
      'failed',
    );
    composer.note(failureText(failure));
    return false;
  }
}
