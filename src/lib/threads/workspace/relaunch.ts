import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { OpenThread } from './openThread.svelte.ts';
import { pageDrafts } from './pageDrafts.ts';
import { startAgentRun } from './startAgentRun.ts';

/** Asks again what no agent has answered. */
export async function relaunch(
  thread: OpenThread,
  question: ThreadMessage | undefined,
): Promise<void> {
  if (!question) return;
  const { content, attachments = [] } = question;
  const takeBack = thread.showTurn(content, attachments);
  const { options } = pageDrafts.of(thread.id);
  if ((await startAgentRun(thread, content, { options, attachments })) === 'lost') takeBack();
}
