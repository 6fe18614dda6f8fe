import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { onLive, serverClock } from '#lib/bridge/live/hub.ts';
import { parseNotice, shouldTell, ToldOnce } from '#lib/bridge/notices/notificationsContract.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { openNotification, showAppNotification } from './notificationDisplay.ts';
import { markNotificationsRead } from './notificationsClient.ts';
import { startNotificationStatus } from './notificationStatus.svelte.ts';

const TOLD_KEY = 'dovrane.notices.told';

/** Tells notices as they come, for as long as the page lives. */
export function wireNotifications(): () => void {
  if (!hasBridge()) return () => {};
  const told = new ToldOnce({
    load: () => JSON.parse(sessionStorage.getItem(TOLD_KEY) ?? '[]'),
    save: (ids) => sessionStorage.setItem(TOLD_KEY, JSON.stringify(ids)),
  });
  const tell = (payload: unknown) => {
    const notice = parseNotice(payload);
    const now = serverClock.now(Date.now());
    if (notice && shouldTell(notice, { joined: true, now, told })) showAppNotification(notice);
  };
  const open = (payload: unknown) => {
    const notice = parseNotice(payload);
    if (notice) openNotification(notice);
  };

  takeOpenedNotice();
  startNotificationStatus();
  const stops = [
    getBridge().on('notification:received', tell),
    getBridge().on('notification:open', open),
    isWebOrMobile ? onLive('notification.created', tell) : () => {},
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** A click on a push opens the page with the notice's id in the address. */
function takeOpenedNotice(): void {
  const address = new URL(location.href);
  const id = address.searchParams.get('notified');
  if (id === null || !/^[\da-f-]{36}$/i.test(id)) return;
  // A notice that stays unread does no harm.
  markNotificationsRead([id]).catch(() => {});
  address.searchParams.delete('notified');
  history.replaceState(history.state, '', address);
}
