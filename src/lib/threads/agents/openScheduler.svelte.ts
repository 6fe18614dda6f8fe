import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { depThreadDetails } from '#lib/core/loadKeys.ts';

/** The conversation whose agents and tasks are open over its page. */
let openIn = $state<string>();

export const isSchedulerOpen = (threadId: string) => openIn === threadId;

export function openScheduler(threadId: string): void {
  openIn = threadId;
  // Its tasks are read while somebody sees them.
  queueLiveInvalidation([depThreadDetails(threadId)]);
}

export function closeScheduler(): void {
  openIn = undefined;
}
