import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { StreamRow } from '../rules/feedRow.ts';
import { messageTimeOf } from '../rules/messageTime.ts';
import { streamRow } from '../rules/writtenRow.ts';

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
