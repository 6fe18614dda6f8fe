import type { StartReading } from '#lib/area/atStart.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { UnreadResults } from './unreadRoute.ts';

/** What tasks have left and nobody has read, for the menu. */
export const scheduledUnread = createStateSlot<UnreadResults | null>('scheduled-unread', null);

export const scheduledUnreadCount = (): number => scheduledUnread.get()?.count ?? 0;

export const scheduledUnreadAtStart: StartReading<UnreadResults, UnreadResults | null> = {
  slot: scheduledUnread,
  read: (bridge) => bridge.invoke('scheduler:unread', {}),
};

const read = singleFlight(async () => {
  try {
    scheduledUnread.set(await getBridge().invoke('scheduler:unread', {}));
  } catch {
    // The last number stays until the next change.
  }
});

export async function refreshScheduledUnread(): Promise<void> {
  if (hasBridge()) await read();
}

export async function ensureScheduledUnread(): Promise<void> {
  if (!scheduledUnread.known) await refreshScheduledUnread();
}

/** Changes are told with the number. */
export const followScheduledUnread = (): (() => void) =>
  onLive(['schedule.changed', 'resync'], (event) => {
    if (event.type === 'schedule.changed') scheduledUnread.set({ count: event.unread });
    else void refreshScheduledUnread();
  });
