import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';

/**
 * Where a stored message stands in the feed, in epoch milliseconds. It is stored when it is complete;
 * its metadata tell when it was begun, so that it stays where it was written.
 */
export function messageTimeOf({ createdAt, metadata }: ThreadMessage): number {
  const begun = metadata?.['startedAt'];
  if (typeof begun === 'number' && Number.isFinite(begun)) return begun;
  const created = Date.parse(createdAt);
  return Number.isNaN(created) ? Date.now() : created;
}
