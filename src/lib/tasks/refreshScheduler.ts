import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { DEP_SCHEDULER } from '#lib/core/loadKeys.ts';
import { refreshScheduledUnread } from './scheduledUnread.ts';

/** After somebody has changed a task: its pages, and the number in the menu. */
export async function refreshScheduler(): Promise<void> {
  await Promise.all([pageReloads.invalidate(DEP_SCHEDULER), refreshScheduledUnread()]);
}
