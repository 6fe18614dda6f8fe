import { threadIdOf } from '#lib/core/routes/threads.ts';
import { bringConversationTexts } from './conversationTexts.ts';
import { prepareWindow } from './workspace/preparedWindow.ts';
import { turnsOf } from './workspace/turnsInAddress.ts';

/** Begins to read the conversation of an address. */
export function readAhead(url: URL): void {
  const threadId = threadIdOf(url);
  if (!threadId) return;
  prepareWindow(threadId, turnsOf(url));
  // The page asks again for what fails here.
  bringConversationTexts().catch(() => {});
}
