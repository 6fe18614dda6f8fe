import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';

export const artifactEvents = {
  /** Something was written into it. */
  'artifact.changed': liveEvent({
    schema: v.object({ artifactId: aboutSchema, version: v.number() }),
    stale: ({ artifactId }) => [depArtifact(artifactId)],
  }),
};
