import { eventTimeOf, isRecord, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind, ReadEvent } from '../kind.ts';

/** What an agent proposed or asked, and what the person decided. */
export interface DecisionRow extends RowBase {
  kind: 'decision';
  /** What was asked, as it came. */
  asked: unknown;
  /** Missing for as long as the question is open: until then its card shows it. */
  response?: unknown;
}

const keyOf = (interruptId: string | undefined) => `decision:${interruptId}`;

const ask: ReadEvent = (feed, event) => {
  const { interruptId: id, payload: asked } = payloadOf(event);
  // Answers to questions are told as the call of a tool.
  if (typeof id !== 'string' || !isRecord(asked) || asked['type'] === 'clarification') return;
  const { runId = null } = event;
  const timestamp = eventTimeOf(event) ?? Date.now();
  feed.upsert({ kind: 'decision', id, timestamp, runId, asked });
};

const answer: ReadEvent = (feed, event) => {
  const payload = payloadOf(event);
  const row = feed.get(keyOf(textAt(payload, 'interruptId')));
  if (row?.kind === 'decision') feed.upsert({ ...row, response: payload['response'] });
};

export const decisionKind: Kind<DecisionRow> = {
  look: 'line',
  key: ({ id }) => keyOf(id),
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: ({ response }) => (response === undefined ? 'hidden' : 'apart'),
  events: { 'interrupt.requested': ask, 'interrupt.resolved': answer },
};
