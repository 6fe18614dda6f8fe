import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_MEMORY } from '#lib/core/loadKeys.ts';

export const memoryEvents = {
  /** Something is remembered, changed, closed, proposed or forgotten. */
  'memory.changed': liveEvent({ schema: v.object({}), stale: () => [DEP_MEMORY] }),
};
