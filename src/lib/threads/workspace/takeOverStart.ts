import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { takeFirstRequest, takeStartSettings, takeTyping } from '../start/handOvers.ts';
import { bringUploader } from '../uploads/bringUploader.ts';
import { addPending, pendingUploadsOf, removePending } from '../uploads/pendingUploads.svelte.ts';
import { UploadRefused } from '../uploads/uploadRefused.ts';
import { attachFiles } from './composerContext.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { pageDrafts } from './pageDrafts.ts';
import { startAgentRun } from './startAgentRun.ts';
import { noteInThread } from './threadNotices.ts';

/** Goes on with what somebody types and attaches while the start of the conversation is being sent. */
export function takeOverTyping({ id }: OpenThread): boolean {
  const typing = takeTyping(id);
  if (!typing) return false;
  const { key, text } = typing;
  typing.text = '';
  pageDrafts.of(id).putIn({ text });
  const added = pendingUploadsOf(key);
  removePending(added.map((upload) => upload.id));
  if (added.length > 0)
    void attachFiles(
      id,
      added.map(({ file }) => file),
    );
  return true;
}

/**
 * Takes over what the start of a conversation left for its page: the settings, and where the service
 * could not begin by itself, the first request.
 */
export async function takeOverStart(thread: OpenThread): Promise<void> {
  const draft = pageDrafts.of(thread.id);
  const settings = takeStartSettings(thread.id);
  if (settings) {
    draft.options = settings;
    thread.begunHere = true;
  }
  const first = takeFirstRequest(thread.id);
  if (!first) return;
  const { request, files = [], attach } = first;
  let attachments: MessageAttachment[] = [];
  try {
    if (files.length > 0) {
      const { uploadAll } = await bringUploader();
      attachments = await uploadAll(files, { threadId: thread.id });
    }
    const takeBack = thread.showTurn(request, attachments);
    const { options } = draft;
    const outcome = await startAgentRun(thread, request, {
      options,
      attachments,
      about: attach === undefined ? undefined : { id: attach, comesAlong: true },
    });
    if (outcome === 'started') return;
    takeBack();
  } catch (failure) {
    // The files stand in the composer, to be sent again with the words.
    addPending(thread.id, files, 'failed');
    noteInThread(
      thread.id,
      failure instanceof UploadRefused ? failure.message : failureText(failure),
    );
  }
  draft.putIn({ text: request, attachments });
}
