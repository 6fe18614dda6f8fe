import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { NotificationPrefs } from './channels.ts';
import type { NotificationChannel } from '#lib/bridge/notices/notificationsContract.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { unsubscribePushWithin } from './webPush.ts';

export function listNotifications(limit = 30) {
  return getBridge().invoke('notifications:list', { limit });
}

/** Answers how many of them were unread. */
export async function markNotificationsRead(ids: string[]): Promise<number> {
  return (await getBridge().invoke('notifications:read', { ids })).read;
}

/** Sends a notice through one channel, so that the person sees whether it arrives. */
export function testNotificationChannel(channel: NotificationChannel) {
  return getBridge().invoke('notifications:test', { channel, locale: currentLocale() });
}

export function saveNotificationPrefs(prefs: NotificationPrefs) {
  return getBridge().invoke('notificationPrefs:set', prefs);
}

/** Called before signing out: this browser must not show the notices of somebody who has left. */
export async function leavePushOnSignOut(): Promise<void> {
  if (!hasBridge() || !isChannelAvailable('push:unsubscribe')) return;
  await unsubscribePushWithin((endpoint) => getBridge().invoke('push:unsubscribe', { endpoint }));
}
