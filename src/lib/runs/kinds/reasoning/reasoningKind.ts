import { eventTimeOf, numberAt, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import { segmentIdOf, stepKey } from '#lib/bridge/runEvents/steps.ts';
import type { Kind, ReadEvent } from '../kind.ts';
import { shownTextOf } from '../stream/shownText.ts';
import type { Written, WrittenRow } from '../stream/streamKind.ts';

/** What an agent thinks aloud. */
export interface ReasoningRow extends WrittenRow {
  kind: 'reasoning';
  durationMs?: number;
}

/**
 * What a step thought, once it is thought through. The event is the stored form of the row that the
 * page saw being written, and has its key.
 */
const tell: ReadEvent = (feed, event) => {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const text = textAt(payload, 'content');
  if (stepId === undefined || text === undefined) return;
  const at = eventTimeOf(event) ?? Date.now();
  const step = feed.get(stepKey(stepId));
  const begun = step?.kind === 'flow' ? (step.startedAt ?? step.timestamp) : undefined;
  const timestamp = numberAt(payload, 'startedAt') ?? begun ?? at;
  const row = reasoningRow({
    stepId,
    segment: numberAt(payload, 'segment') ?? 0,
    fallbackId: stepId,
    timestamp,
    text,
    runId: event.runId ?? null,
    streaming: false,
    durable: true,
  });
  feed.upsert({ ...row, durationMs: Math.max(0, at - timestamp) });
};

export const reasoningKind: Kind<ReasoningRow> = {
  look: 'line',
  key: ({ id }) => `reasoning:${id}`,
  isRunning: ({ streaming }) => streaming,
  atRunEnd: (row) => (row.streaming ? { ...row, streaming: false } : row),
  standing: () => 'between',
  events: {
    'thought.emitted': tell,
    'step.update'(feed, event, context) {
      if (payloadOf(event)['titleKind'] === 'thinking') tell(feed, event, context);
    },
  },
  thought: (row) => ({
    text: shownTextOf(row),
    stepId: row.stepId,
    live: row.streaming,
    startedAt: row.timestamp,
    durationMs: row.streaming ? null : (row.durationMs ?? null),
  }),
};

export function reasoningRow({ fallbackId, ...written }: Written): ReasoningRow {
  const id = segmentIdOf(written.stepId, written.segment, fallbackId);
  return { kind: 'reasoning', id, ...written };
}
