import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { allowedHostSchema } from '#lib/bridge/wire/outsideHosts.ts';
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
  /** The web page may load from these hosts. */
  'page.hosts': liveEvent({
    schema: v.object({ artifactId: aboutSchema, hosts: v.array(allowedHostSchema) }),
  }),
};
