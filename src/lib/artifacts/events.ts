import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';
import { isNews } from './newsOfFiles.ts';

export const artifactEvents = {
  /** Something was written into it. */
  'artifact.changed': liveEvent({
    schema: v.object({
      artifactId: aboutSchema,
      version: v.number(),
      /** Of the files that were written; none when something else has changed. */
      paths: v.optional(v.array(v.string()), []),
    }),
    stale: (change) => (isNews(change) ? [depArtifact(change.artifactId)] : []),
  }),
};
