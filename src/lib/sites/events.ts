import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_SITES, depSite, depThreadSites } from '#lib/core/loadKeys.ts';

export const siteEvents = {
  /** Names the conversation in which the site is made, if there is one. */
  'site.changed': liveEvent({
    schema: v.object({ siteId: aboutSchema, threadId: v.optional(aboutSchema) }),
    stale: ({ siteId, threadId }) =>
      threadId
        ? [DEP_SITES, depSite(siteId), depThreadSites(threadId)]
        : [DEP_SITES, depSite(siteId)],
  }),
};
