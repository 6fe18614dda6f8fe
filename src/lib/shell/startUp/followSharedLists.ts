import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { onLive, onRefresh } from '#lib/bridge/live/hub.ts';
import { DEP_THREAD_LISTS } from '#lib/core/loadKeys.ts';
import { refreshProjectsAndThreads } from '#lib/threads/projectsAndThreads.svelte.ts';

/** Keeps the projects and the latest conversations as the service has them. */
export function followSharedLists(): () => void {
  // What is told during a read may be missing in its answer: one more read follows then.
  const refresh = coalesce(refreshProjectsAndThreads);
  const stops = [
    onLive(['project.changed', 'resync'], refresh),
    onRefresh(DEP_THREAD_LISTS, refresh),
    hasBridge() ? getBridge().on('account:changed', refresh) : () => {},
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
