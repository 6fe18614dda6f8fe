import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_GROUPS } from '#lib/core/loadKeys.ts';

export const groupEvents = {
  /** One of the person's groups, or who is in it. */
  'groups.changed': liveEvent({ schema: v.object({}), stale: () => [DEP_GROUPS] }),
};
