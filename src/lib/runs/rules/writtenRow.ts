import type { ReasoningRow, StreamRow } from './feedRow.ts';
import { segmentIdOf } from './segmentId.ts';

type Written = Omit<StreamRow, 'kind' | 'id'> & { fallbackId: string };

/** The row of a text that an agent writes; the same step and segment always give the same row. */
export function streamRow({ fallbackId, ...written }: Written): StreamRow {
  return {
    kind: 'stream',
    id: segmentIdOf(written.stepId, written.segment, fallbackId),
    ...written,
  };
}

/** The same for a text that an agent thinks. */
export function reasoningRow({ fallbackId, ...written }: Written): ReasoningRow {
  return {
    kind: 'reasoning',
    id: segmentIdOf(written.stepId, written.segment, fallbackId),
    ...written,
  };
}
