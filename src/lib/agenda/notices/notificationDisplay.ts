import { toast } from '@dovrane/ui/toasts/index.ts';
import { goto } from '$app/navigation';
import type { NoticePayload } from '#lib/bridge/notices/notificationsContract.ts';
import { readHere } from '#lib/bridge/notices/readHere.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { markNotificationsRead } from '../notificationsClient.ts';

interface Surroundings {
  /** The page itself shows system notifications; a desktop shell does that for its page. */
  web: boolean;
  /** The page is in sight and in use. */
  looking: boolean;
  permission: NotificationPermission | 'unsupported';
}

/** Where a notice is shown so that it is seen once: in the page, or outside it. */
export function notificationDisplay({ web, looking, permission }: Surroundings): {
  system: boolean;
  toast: boolean;
  /** The toast waits until the person is back. */
  sticky: boolean;
} {
  const reachesOutside = !web || permission === 'granted';
  return {
    system: web && !looking && reachesOutside,
    toast: looking || !reachesOutside,
    sticky: !looking && !reachesOutside,
  };
}

/** Shows a notice that has just come. */
export function showAppNotification(notice: NoticePayload): void {
  const looking = document.visibilityState === 'visible' && document.hasFocus();
  // Whoever sees it here needs no push any more.
  if (looking) void markRead(notice);
  // The query only says how the page shows it, and what follows the path stands beside it.
  const path = notice.url?.split('?')[0];
  const isHere = path && (readHere.has(path) || `${location.pathname}/`.startsWith(`${path}/`));
  if (looking && isHere) return;
  const permission = 'Notification' in window ? Notification.permission : 'unsupported';
  const display = notificationDisplay({ web: isWebOrMobile, looking, permission });
  if (display.system) showOutside(notice);
  if (display.toast) {
    const open = notice.url
      ? { label: translate('notifications.open'), run: () => openNotification(notice) }
      : undefined;
    toast(notice.title, 'info', open, { detail: notice.body ?? undefined, sticky: display.sticky });
  }
}

/** Goes to what a notice is about. */
export function openNotification(notice: NoticePayload): void {
  void markRead(notice);
  if (notice.url) void goto(notice.url);
}

function showOutside(notice: NoticePayload): void {
  const { id, title, body } = notice;
  try {
    const shown = new Notification(title, {
      ...(body !== null && { body }),
      // A push of the same notice takes its place instead of standing beside it.
      tag: id,
      icon: '/apple-touch-icon.png',
    });
    shown.addEventListener('click', () => {
      window.focus();
      shown.close();
      openNotification(notice);
    });
  } catch {
    // Phones show notifications of their workers only: there the push does it.
  }
}

async function markRead({ id }: NoticePayload): Promise<void> {
  try {
    await markNotificationsRead([id]);
  } catch {
    // It stays among the unread ones.
  }
}
