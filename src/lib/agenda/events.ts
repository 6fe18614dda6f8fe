import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';

export const noticeEvents = {
  /** Carries the notice itself. */
  'notification.created': liveEvent({ schema: v.looseObject({}) }),
  /** How many notices are on their way, and how many could not be delivered. */
  'notification.status': liveEvent({
    schema: v.object({ pending: v.optional(v.number()), failed: v.optional(v.number()) }),
  }),
};
