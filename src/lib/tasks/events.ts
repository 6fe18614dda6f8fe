import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_SCHEDULER } from '#lib/core/loadKeys.ts';

export const taskEvents = {
  /** A task or one of its runs; carries how many results are unread. */
  'schedule.changed': liveEvent({
    schema: v.object({ unread: v.number() }),
    stale: () => [DEP_SCHEDULER],
  }),
};
