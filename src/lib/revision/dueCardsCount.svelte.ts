import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { onLive } from '#lib/bridge/live/hub.ts';

let counts = $state.raw({ count: 0, checkpoints: 0 });
let refreshing: Promise<void> | undefined;

/** What the tabs of the revision pages count. A reading that fails leaves it as it was. */
export const dueCardsCount = {
  get dueCount(): number {
    return counts.count;
  },
  get dueCheckpoints(): number {
    return counts.checkpoints;
  },
  /** Whoever calls it while it is under way waits for the same answer. */
  refreshDueCount(): Promise<void> {
    if (!hasBridge()) return Promise.resolve();
    refreshing ??= refresh().finally(() => (refreshing = undefined));
    return refreshing;
  },
  /** Every answer to a card tells what is left, so nobody asks for it meanwhile. */
  follow(): () => void {
    void dueCardsCount.refreshDueCount();
    return onLive('revision.changed', ({ count, checkpoints }) => {
      counts = { count, checkpoints };
    });
  },
};

async function refresh(): Promise<void> {
  const before = counts;
  try {
    const { count, checkpoints } = await getBridge().invoke('decks:dueCount', {});
    // What was told meanwhile is newer.
    if (counts === before) counts = { count, checkpoints };
  } catch (failure) {
    console.warn('[revision] decks:dueCount failed', failure);
  }
}
