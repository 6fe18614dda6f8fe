import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_CONNECTIONS, DEP_M365_FILES } from '#lib/core/loadKeys.ts';

export const m365Events = {
  /** An agent has changed files there, or the account was connected or withdrawn. */
  'm365.changed': liveEvent({
    schema: v.object({ about: v.fallback(v.picklist(['files', 'connection']), 'files') }),
    stale: ({ about }) =>
      about === 'files' ? [DEP_M365_FILES] : [DEP_M365_FILES, DEP_CONNECTIONS],
  }),
};
