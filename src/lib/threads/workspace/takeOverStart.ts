import type { StartedFile } from '#lib/bridge/channels/threadStart.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { takeFirstRequest, takeStartSettings, takeTyping } from '../start/handOvers.ts';
import { uploadFiles } from '../start/uploadFiles.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { pageDrafts } from './pageDrafts.ts';
import { startAgentRun } from './startAgentRun.ts';
import { noteInThread } from './threadNotices.ts';

/** Goes on with what somebody types while the start of the conversation is being sent. */
export function takeOverTyping({ id }: OpenThread): boolean {
  const typing = takeTyping(id);
  if (!typing) return false;
  const { text } = typing;
  typing.text = '';
  pageDrafts.of(id).putIn({ text });
  return true;
}

/**
 * Takes over what the start of a conversation left for its page: the settings, and where the service
 * could not begin by itself, the first request.
 */
export async function takeOverStart(thread: OpenThread): Promise<void> {
  const draft = pageDrafts.of(thread.id);
  const settings = takeStartSettings(thread.id);
  if (settings) draft.options = settings;
  const first = takeFirstRequest(thread.id);
  if (!first) return;
  const { request, files = [], attach } = first;
  try {
    const attachments = (await uploadFiles(files)).map(attachmentOf);
    const takeBack = thread.showTurn(request, attachments);
    const { options } = draft;
    const outcome = await startAgentRun(thread, request, { options, attachments, attach });
    if (outcome === 'started') return;
    takeBack();
  } catch (failure) {
    noteInThread(thread.id, failureText(failure));
  }
  draft.putIn({ text: request });
}

function attachmentOf({ name, sha256, sizeBytes: size, mimeType }: StartedFile) {
  return { name, sha256, size, mimeType };
}
