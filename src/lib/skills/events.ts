import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';

export const skillEvents = {
  /** The person has switched one on or off, here or elsewhere. */
  'skill.changed': liveEvent({ schema: v.object({ id: v.string(), enabled: v.boolean() }) }),
};
