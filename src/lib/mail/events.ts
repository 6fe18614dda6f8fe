import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_CONTACTS, DEP_MAILBOXES } from '#lib/core/loadKeys.ts';

export const mailEvents = {
  /** A mailbox was connected, changed or removed, or cannot be reached. */
  'mailbox.changed': liveEvent({
    schema: v.object({}),
    stale: () => [DEP_MAILBOXES, DEP_CONTACTS],
  }),
};
