import { failureFromProblem } from '#lib/bridge/failures/failure.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { StartedConversation } from './start/startConversation.ts';
import { runRefusalText } from './workspace/runRefusalText.ts';
import { noteInThread } from './workspace/threadNotices.ts';

/** The thread and its message are there, only nobody answers: that is told beside them. */
export function tellRefusedRun(started: StartedConversation | undefined): void {
  if (!started?.runRefused) return;
  const why = runRefusalText(failureFromProblem(started.runRefused));
  noteInThread(started.threadId, translate('chat.notice.runStartFailed', { why }));
}
