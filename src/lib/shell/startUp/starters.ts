import { wireNotifications } from '#lib/agenda/notices/wireNotifications.ts';
import { ensureCloudSessionBus } from '#lib/bridge/live/cloudSession.svelte.ts';
import { watchArtifactChanges } from './artifactChanges.ts';
import { catchUp } from './catchUp.ts';
import { followPerson } from './followPerson.ts';
import { followSharedLists } from './followSharedLists.ts';

/** Starts something that goes on for as long as the page lives; may answer how to stop it. */
type Starter = () => (() => void) | void;

/** What the shell starts with the page, in this order. An area adds its starter here. */
export const STARTERS: readonly Starter[] = [
  ensureCloudSessionBus,
  followPerson,
  watchArtifactChanges,
  followSharedLists,
  catchUp,
  wireNotifications,
];
