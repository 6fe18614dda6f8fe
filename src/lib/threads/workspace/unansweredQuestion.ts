import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { opensTurn } from '../history/historyRows.ts';
import type { HistoryWindow } from '../history/historyWindow.ts';

const ENDED_EARLY: ReadonlySet<string> = new Set(['run.failed', 'run.canceled']);

/** What the person asked last, when the agent ended without an answer, or never began. */
export function unansweredQuestion({
  messages,
  events,
}: Pick<HistoryWindow, 'messages' | 'events'>): ThreadMessage | undefined {
  const at = messages.findIndex(opensTurn);
  const question = messages[at];
  if (!question || messages.slice(0, at).some(({ role }) => role === 'assistant')) return undefined;
  const { runId } = question;
  const hasEnded = events.some((one) => one.runId === runId && ENDED_EARLY.has(one.eventType));
  return !runId || hasEnded ? question : undefined;
}
