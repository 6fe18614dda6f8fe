import type { Follower } from '#lib/area/atStart.ts';
import { ensureCloudSessionBus } from '#lib/bridge/live/cloudSession.svelte.ts';
import { areas } from '../../areas.ts';
import { watchArtifactChanges } from './artifactChanges.ts';
import { catchUp } from './catchUp.ts';
import { followDevice } from './followDevice.ts';
import { followPerson } from './followPerson.ts';
import { followPhone } from './followPhone.ts';

/** What starts with the page, in this order: what the shell follows, then what the areas do. */
export const STARTERS: readonly Follower[] = [
  ensureCloudSessionBus,
  followPerson,
  followDevice,
  followPhone,
  watchArtifactChanges,
  catchUp,
  ...areas.flatMap(({ follows = [] }) => follows),
];
