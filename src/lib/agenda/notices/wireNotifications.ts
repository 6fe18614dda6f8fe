import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { startNotificationStatus } from './notificationStatus.svelte.ts';

/** Tells notices as they come, for as long as the page lives. What tells them is loaded for the first. */
export function wireNotifications(): () => void {
  if (!hasBridge()) return () => {};
  const tell = async (payload: unknown) => (await import('./tellNotice.ts')).tellNotice(payload);
  const open = async (payload: unknown) => (await import('./tellNotice.ts')).openNotice(payload);

  void takeOpenedNotice();
  startNotificationStatus();
  const stops = [
    getBridge().on('notification:received', (payload) => void tell(payload)),
    getBridge().on('notification:open', (payload) => void open(payload)),
    isWebOrMobile ? onLive('notification.created', (payload) => void tell(payload)) : () => {},
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** A click on a push opens the page with the notice's id in the address. */
async function takeOpenedNotice(): Promise<void> {
  const address = new URL(location.href);
  const id = address.searchParams.get('notified');
  if (id === null || !/^[\da-f-]{36}$/i.test(id)) return;
  address.searchParams.delete('notified');
  history.replaceState(history.state, '', address);
  try {
    await (await import('../notificationsClient.ts')).markNotificationsRead([id]);
  } catch {
    // A notice that stays unread does no harm.
  }
}
