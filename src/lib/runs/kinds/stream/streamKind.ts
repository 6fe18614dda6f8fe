import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { segmentIdOf } from '#lib/bridge/runEvents/steps.ts';
import { visibleTextOf } from '#lib/bridge/runEvents/visibleText.ts';
import type { FeedGroups } from '../../groupFeedRows.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** A text that grows while an agent writes it. */
export interface WrittenRow extends RowBase {
  stepId: string | null;
  /** Which text of the step, counted from 0. */
  segment?: number;
  text: string;
  streaming: boolean;
  /** It comes from the stored history. */
  durable: boolean;
}

/** What an agent writes between and after its steps. */
export interface StreamRow extends WrittenRow {
  kind: 'stream';
}

export const streamKind: Kind<StreamRow> = {
  look: 'words',
  key: ({ id }) => `stream:${id}`,
  isRunning: ({ streaming }) => streaming,
  // Whoever puts the text together closes it too.
  atRunEnd: (row) => row,
  standing: ({ streaming, text }) =>
    !streaming && visibleTextOf(text).trim() === '' ? 'hidden' : 'apart',
  events: {},
  extras: madeThings,
};

/** The links that an agent's words hold. */
export function madeThings({ id }: RowBase, { chips, sites }: FeedGroups) {
  const held = chips.byAnswer.get(id) ?? [];
  return { heldChips: held.filter((chip) => !sites.standsFor(chip)) };
}

/** What a text that an agent writes is known by; the same step and segment give the same row. */
export type Written = Omit<WrittenRow, 'id'> & { fallbackId: string };

export function streamRow({ fallbackId, ...written }: Written): StreamRow {
  const id = segmentIdOf(written.stepId, written.segment, fallbackId);
  return { kind: 'stream', id, ...written };
}

/** The row of prose that is stored; it has the key under which it was written. */
export function proseRowOf(message: ThreadMessage): StreamRow {
  const { proseStepId, nodeIds, proseSegment } = message.metadata ?? {};
  const firstNode: unknown = Array.isArray(nodeIds) ? nodeIds[0] : undefined;
  const stepId = [proseStepId || undefined, firstNode].find((id) => typeof id === 'string');
  return streamRow({
    stepId: stepId ?? null,
    ...(typeof proseSegment === 'number' && { segment: proseSegment }),
    fallbackId: message.messageId,
    timestamp: messageTimeOf(message),
    text: message.content,
    runId: message.runId ?? null,
    streaming: false,
    durable: true,
  });
}
