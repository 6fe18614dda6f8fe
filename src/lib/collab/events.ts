import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';

export const collabEvents = {
  /** Somebody has said something about an artefact, or taken it back. */
  'comments.changed': liveEvent({ schema: v.object({ artifactId: aboutSchema }) }),
};
