import { PAGE_CLOCK, type Clock, type Timer } from './clock.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';

const FLUSH_DELAY_MS = 250;
const LONGEST_WAIT_MS = 1_000;
const ABANDON_MS = 15_000;
const NAVIGATION_RETRY_MS = 100;

/** How the page's loads are run again. */
export interface PageReloads {
  /** Runs the loads that declared the key; settles when the page shows the result. */
  invalidate: (key: LoadKey) => Promise<void>;
  /** Runs every load that declared any key. */
  invalidateAll: () => Promise<void>;
  isNavigating: () => boolean;
}

export interface SchedulerOptions extends PageReloads {
  /** Called for every key that was reloaded, or with null when all were. */
  settled?: (key: LoadKey | null) => void;
  clock?: Clock;
}

export interface InvalidationScheduler {
  add: (keys: readonly LoadKey[] | 'all') => void;
  dispose: () => void;
}

interface Batch {
  keys: readonly LoadKey[];
  all: boolean;
}

/**
 * Gathers stale keys and reloads them in batches, one at a time. A reload that never settles is
 * given up and repeated; its generation then has passed, so its late end changes nothing.
 */
export function createInvalidationScheduler({
  clock = PAGE_CLOCK,
  settled,
  ...reloads
}: SchedulerOptions): InvalidationScheduler {
  let pending = new Set<LoadKey>();
  let pendingAll = false;
  let firstAt: number | undefined;
  let timer: Timer | undefined;
  let generation = 0;
  let running = false;

  return {
    add(keys) {
      if (keys.length === 0) return;
      put(keys === 'all' ? { keys: [], all: true } : { keys, all: false });
      const now = clock.now();
      firstAt ??= now;
      flushIn(Math.max(0, Math.min(FLUSH_DELAY_MS, firstAt + LONGEST_WAIT_MS - now)));
    },
    dispose() {
      clock.clearTimeout(timer);
      timer = undefined;
      take();
      generation += 1;
      running = false;
    },
  };

  function flushIn(ms: number) {
    clock.clearTimeout(timer);
    timer = clock.setTimeout(flush, ms);
  }

  function flush() {
    timer = undefined;
    if (running) return;
    if (reloads.isNavigating()) {
      flushIn(NAVIGATION_RETRY_MS);
      return;
    }
    void run(take());
  }

  async function run(batch: Batch) {
    generation += 1;
    running = true;
    const own = generation;
    const abandon = clock.setTimeout(() => {
      if (own !== generation) return;
      generation += 1;
      running = false;
      put(batch);
      flushPending();
    }, ABANDON_MS);

    const keys = batch.all ? [null] : batch.keys;
    const reloaded = await Promise.allSettled(keys.map(reload));
    if (own !== generation) return;
    clock.clearTimeout(abandon);
    running = false;
    for (const [index, key] of keys.entries()) {
      // A failed reload shows on the page; the next event with its key tries again.
      if (reloaded[index]?.status === 'fulfilled') settled?.(key);
    }
    flushPending();
  }

  async function reload(key: LoadKey | null) {
    await (key === null ? reloads.invalidateAll() : reloads.invalidate(key));
  }

  /** What came in meanwhile has waited long enough. */
  function flushPending() {
    if ((pendingAll || pending.size > 0) && timer === undefined) flush();
  }

  function put(batch: Batch) {
    pendingAll ||= batch.all;
    for (const key of batch.keys) pending.add(key);
  }

  function take(): Batch {
    const batch = { keys: [...pending], all: pendingAll };
    pending = new Set();
    pendingAll = false;
    firstAt = undefined;
    return batch;
  }
}
