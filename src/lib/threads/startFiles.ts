import { START_FILES_MAX } from '#lib/core/routes/threads.ts';
import { bringTexts, translate } from '#lib/core/translate.svelte.ts';
import { addPending, pendingUploadsOf } from './uploads/pendingUploads.svelte.ts';
import { uploadTexts } from './uploadTexts.ts';
import { noteInThread } from './workspace/threadNotices.ts';

/**
 * Keeps files for the start of a conversation, which uploads them. The person is told which are too many,
 * and which were `unreadable`.
 */
export async function addStartFiles(
  draftKey: string,
  files: readonly File[],
  unreadable: readonly string[] = [],
): Promise<void> {
  // Those that are leaving with their message take no room.
  const waiting = pendingUploadsOf(draftKey).filter(({ state }) => state === 'picked');
  const room = Math.max(0, START_FILES_MAX - waiting.length);
  addPending(draftKey, files.slice(0, room), 'picked');
  noteInThread(draftKey, null);
  const leftOut = files.slice(room).map(({ name }) => name);
  if (leftOut.length + unreadable.length === 0) return;
  await bringTexts(uploadTexts);
  const why = translate('chat.uploads.unreadable');
  const notices = unreadable.map((file) => translate('chat.notice.uploadFailed', { file, why }));
  if (leftOut.length > 0) {
    const notice = { max: START_FILES_MAX, files: leftOut.join(', ') };
    notices.push(translate('chat.uploads.leftOut', notice));
  }
  noteInThread(draftKey, notices.join(' '));
}
