import { readNotificationStatus } from '#lib/bridge/access/accountReads.ts';
import { onLive } from '#lib/bridge/live/hub.ts';

interface NotificationStatus {
  /** Notices on their way. */
  pending: number;
  /** Notices that could not be delivered. */
  failed: number;
}

let status = $state.raw<NotificationStatus>({ pending: 0, failed: 0 });
let started = false;

export function notificationStatus(): NotificationStatus {
  return status;
}

/** Reads the status and follows it for as long as the page lives. */
export function startNotificationStatus(): void {
  if (started) return;
  started = true;
  onLive('notification.status', ({ pending = 0, failed = 0 }) => {
    status = { pending, failed };
  });
  // Live events come to signed-in people alone, and some may have been missed before they do.
  onLive('live.ready', () => void reloadNotificationStatus());
}

/** A failed reading leaves the counts as they were. */
export async function reloadNotificationStatus(): Promise<void> {
  const { res } = await readNotificationStatus();
  if (res) status = res;
}
