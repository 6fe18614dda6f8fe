import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_LIBRARY, DEP_SHARED_UNSEEN, DEP_SHARED_WITH_ME } from '#lib/core/loadKeys.ts';

export const libraryEvents = {
  /** Something came, went or changed its place; what only changed inside is told by "artifact.changed". */
  'library.changed': liveEvent({ schema: v.object({}), stale: () => [DEP_LIBRARY] }),
  /** The folders are others, or lie elsewhere. */
  'folder.changed': liveEvent({ schema: v.object({}), stale: () => [DEP_LIBRARY] }),
  /** Somebody has given the person something, or taken it back. */
  'library.shared': liveEvent({
    schema: v.object({}),
    stale: () => [DEP_LIBRARY, DEP_SHARED_WITH_ME, DEP_SHARED_UNSEEN],
  }),
};
