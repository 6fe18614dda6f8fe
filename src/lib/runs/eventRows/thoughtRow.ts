import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, numberAt, payloadOf, textAt } from '../events/payload.ts';
import type { ReasoningRow } from '../rules/feedRow.ts';
import { reasoningRow } from '../rules/writtenRow.ts';

/**
 * What a step thought, once it is thought through. The event is the stored form of the row that the
 * page saw being written, and has its key. `begun` is when the step began, where that is known.
 */
export function thoughtRowOf(event: RunEvent, begun: number | undefined): ReasoningRow | undefined {
  const payload = payloadOf(event);
  const isThought =
    event.eventType === 'thought.emitted' ||
    (event.eventType === 'step.update' && payload['titleKind'] === 'thinking');
  const stepId = textAt(payload, 'stepId');
  const text = textAt(payload, 'content');
  if (!isThought || stepId === undefined || text === undefined) return undefined;
  const at = eventTimeOf(event) ?? Date.now();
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
  return { ...row, durationMs: Math.max(0, at - timestamp) };
}
