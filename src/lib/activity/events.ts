import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_ACTIVITY, DEP_APPROVALS } from '#lib/core/loadKeys.ts';
import { activityUnread } from './records.ts';

export const activityEvents = {
  /** Carries how much is unread: only whoever shows the list reads it anew. */
  'activity.changed': liveEvent({
    schema: v.object({ unread: activityUnread }),
    stale: () => [DEP_ACTIVITY],
  }),
  /** Somebody was asked for a yes, or has answered. */
  'approvals.changed': liveEvent({ schema: v.object({}), stale: () => [DEP_APPROVALS] }),
};
