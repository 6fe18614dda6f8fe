import type { InfoRow } from './feedRow.ts';

/** Something that a run delivers to the person. */
export interface Effect {
  id?: string;
  runId?: string;
  nodeId: string;
  content: string;
  timestamp: number;
  alreadyStreamed: boolean;
}

/** The node whose effects are words to the person. */
const MESSAGE_NODE = 'message.info';

/** The row of a delivered effect; other effects than words are told by their own events. */
export function effectRow({ id, runId, ...effect }: Effect): InfoRow | undefined {
  if (effect.nodeId !== MESSAGE_NODE || effect.content.trim() === '') return undefined;
  return {
    kind: 'info',
    // Words without an id come once a moment, so that the stored event gives the same row.
    id: id ?? `${runId ?? 'thread'}@${effect.timestamp}`,
    ...(runId !== undefined && { runId }),
    ...effect,
  };
}
