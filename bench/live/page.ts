import { joinEvents } from '#lib/bridge/live/areaEvents.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import { signedInSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { startLive } from '#lib/bridge/live/startLive.ts';
import { projectEvents } from '#lib/projects/events.ts';
import { threadEvents } from '#lib/threads/events.ts';
import { watchTasks } from './watchTasks.ts';

export interface Burst {
  /** From the first event that a listener got to the last one. */
  receivedInMs: number;
  longestTaskMs: number;
  /** How often the page's loads of one key were run, at most. */
  reloadsPerKey: number;
}

/** Follows live events on a page without anything else, and measures the next burst of them. */
export async function measureBurst(events: number, begin: () => Promise<void>): Promise<Burst> {
  const invoke = () => Promise.resolve(signedInSession());
  Object.assign(window, { dovrane: { on: () => () => {}, invoke } });
  const reloads = new Map<LoadKey, number>();
  const heard: number[] = [];
  const ready = Promise.withResolvers<void>();
  const received = Promise.withResolvers<void>();
  onLive('live.ready', () => ready.resolve());
  onLive(['thread.message', 'project.changed'], () => {
    heard.push(performance.now());
    if (heard.length === events) received.resolve();
  });
  joinEvents([threadEvents, projectEvents]);
  startLive({
    from: null,
    reloads: {
      invalidate: async (key) => void reloads.set(key, (reloads.get(key) ?? 0) + 1),
      invalidateAll: () => Promise.resolve(),
      isNavigating: () => false,
    },
  });
  await ready.promise;

  const longestTask = watchTasks();
  await begin();
  await received.promise;
  // The last reload comes a second after the first event at the latest.
  await new Promise((resolve) => setTimeout(resolve, 1_500));
  return {
    receivedInMs: (heard.at(-1) ?? 0) - (heard[0] ?? 0),
    longestTaskMs: longestTask(),
    reloadsPerKey: Math.max(...reloads.values()),
  };
}
