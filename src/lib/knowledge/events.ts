import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_KNOWLEDGE, depProjectFiles } from '#lib/core/loadKeys.ts';

export const knowledgeEvents = {
  /** A file came, went, or is further on its way to be found. */
  'knowledge.changed': liveEvent({
    schema: v.object({ baseId: aboutSchema, projectId: v.nullable(v.string()) }),
    stale: ({ projectId }) => [DEP_KNOWLEDGE, ...(projectId ? [depProjectFiles(projectId)] : [])],
  }),
};
