import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { eventTimeOf } from '#lib/bridge/runEvents/payload.ts';
import { runtimeKindOf } from '#lib/bridge/runEvents/visibleText.ts';

/**
 * Whether a message of the person opens a turn. Words said into a running agent belong to the turn
 * in which they were said, and the runtime's own messages are nobody's.
 */
export function opensTurn(message: ThreadMessage): boolean {
  return message.role === 'user' && !message.said && runtimeKindOf(message) === undefined;
}

/** When an event was told; one that does not say counts as new. */
export function toldAt(event: RunEvent): number {
  return eventTimeOf(event) ?? Date.now();
}

export function eventIdOf({ eventId, id }: RunEvent): string | null {
  return eventId ?? id ?? null;
}
