import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_GOALS } from '#lib/core/loadKeys.ts';

export const goalEvents = {
  /** A goal was made, changed or removed, or something was logged for it. */
  'goal.changed': liveEvent({
    schema: v.object({ goalId: aboutSchema }),
    stale: () => [DEP_GOALS],
  }),
};
