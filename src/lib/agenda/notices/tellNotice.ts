import { serverClock } from '#lib/bridge/live/hub.ts';
import { parseNotice, shouldTell, ToldOnce } from '#lib/bridge/notices/notificationsContract.ts';
import { openNotification, showAppNotification } from './notificationDisplay.ts';

const TOLD_KEY = 'dovrane.notices.told';

const told = new ToldOnce({
  load: () => JSON.parse(sessionStorage.getItem(TOLD_KEY) ?? '[]'),
  save: (ids) => sessionStorage.setItem(TOLD_KEY, JSON.stringify(ids)),
});

/** Tells the person a notice that has just come, unless they know it. */
export function tellNotice(payload: unknown): void {
  const notice = parseNotice(payload);
  const now = serverClock.now(Date.now());
  if (notice && shouldTell(notice, { joined: true, now, told })) showAppNotification(notice);
}

/** Goes to what a notice is about that was opened outside the page. */
export function openNotice(payload: unknown): void {
  const notice = parseNotice(payload);
  if (notice) openNotification(notice);
}
