import type { OpenThread } from './openThread.svelte.ts';
import { pageDrafts } from './pageDrafts.ts';
import { startAgentRun } from './startAgentRun.ts';

/** Asks again what a run could not answer. */
export async function relaunchRun(thread: OpenThread, runId: string): Promise<void> {
  const question = thread.questionOf(runId);
  if (!question) return;
  const { content, attachments = [] } = question;
  const takeBack = thread.showTurn(content, attachments);
  const { options } = pageDrafts.of(thread.id);
  if ((await startAgentRun(thread, content, { options, attachments })) === 'lost') takeBack();
}
