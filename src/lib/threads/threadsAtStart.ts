import { outcomeOf, type Outcome, type StartReading } from '#lib/area/atStart.ts';
import { THREAD_PAGE, threads, type ThreadRows } from './projectsAndThreads.svelte.ts';

export type ThreadPage = Omit<ThreadRows, 'error'>;

/** The latest conversations; the lists that show them say so when they could not be read. */
export const threadsAtStart: StartReading<Outcome<ThreadPage>, ThreadRows> = {
  slot: threads,
  read: (bridge) => outcomeOf(bridge.invoke('thread:list', { limit: THREAD_PAGE })),
  held: (first) =>
    'value' in first
      ? { ...first.value, error: null }
      : { rows: [], next: null, hasMore: false, error: first.error },
};
