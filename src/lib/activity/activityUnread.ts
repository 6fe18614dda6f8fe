import type { StartReading } from '#lib/area/atStart.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { ActivityUnread } from './records.ts';

/** How much of the inbox is unread, for the menu and the tabs; null before anybody knows. */
export const activityUnread = createStateSlot<ActivityUnread | null>('activity-unread', null);

export const activityUnreadCount = (): number => activityUnread.get()?.count ?? 0;

export const activityUnreadAtStart: StartReading<ActivityUnread | null> = {
  slot: activityUnread,
  read: (bridge) => bridge.invoke('cadence:unread', {}),
};

/** The event says how much there is: nobody has to ask. */
export const followActivity = (): (() => void) =>
  onLive('activity.changed', ({ unread }) => activityUnread.set(unread));
