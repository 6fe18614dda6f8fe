import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { payloadOf } from '#lib/bridge/runEvents/payload.ts';
import { canRelaunch, runFailureOf } from '#lib/runs/runFailure.ts';
import { opensTurn } from '../history/historyRows.ts';
import type { HistoryWindow } from '../history/historyWindow.ts';

const ENDED_EARLY: ReadonlySet<string> = new Set(['run.failed', 'run.canceled']);

/**
 * What the person asked last, when the agent broke off, be it in its answer, or never began. A failed
 * run whose own card offers to start it again needs no second offer.
 */
export function unansweredQuestion({
  messages,
  events,
}: Pick<HistoryWindow, 'messages' | 'events'>): ThreadMessage | undefined {
  const at = messages.findIndex(opensTurn);
  const question = messages[at];
  if (!question) return undefined;
  const { runId } = question;
  if (!runId) {
    return messages.slice(0, at).some(({ role }) => role === 'assistant') ? undefined : question;
  }
  const end = events.findLast((one) => one.runId === runId && ENDED_EARLY.has(one.eventType));
  return end && !canRelaunch(runFailureOf(payloadOf(end))) ? question : undefined;
}
