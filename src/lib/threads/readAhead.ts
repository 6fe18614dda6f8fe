import { threadIdOf } from '#lib/core/routes/threads.ts';
import { prepareWindow } from './workspace/preparedWindow.ts';
import { turnsOf } from './workspace/turnsInAddress.ts';

/** Begins to read the conversation of an address. */
export function readAhead(url: URL): void {
  const threadId = threadIdOf(url);
  if (threadId) prepareWindow(threadId, turnsOf(url));
}
