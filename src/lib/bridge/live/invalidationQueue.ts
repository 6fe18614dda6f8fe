import type { LoadKey } from '#lib/core/loadKeys.ts';
import type { InvalidationScheduler } from './scheduler.ts';

const held = new Set<LoadKey>();
let running: InvalidationScheduler | undefined;

/** Reloads the pages that show the keys soon; before live updates have started, once they do. */
export function queueLiveInvalidation(keys: readonly LoadKey[]): void {
  if (running) running.add(keys);
  else for (const key of keys) held.add(key);
}

/** Hands the keys to a scheduler from now on; gives the stop, after which they are held again. */
export function startInvalidationQueue(scheduler: InvalidationScheduler): () => void {
  running = scheduler;
  scheduler.add([...held]);
  held.clear();
  return () => {
    running = undefined;
  };
}
