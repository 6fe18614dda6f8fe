import { get } from 'svelte/store';
import { configReady } from '#lib/bridge/settings/configStore.ts';
import { getCloudSession, refreshCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { DEP_VERTICALS } from '#lib/core/loadKeys.ts';
import { pollWhileVisible } from '#lib/loading/polling.ts';
import { requestThreadMenuRefresh, threadMenu } from '#lib/threads/threadMenu.svelte.ts';
import {
  refreshProjectsAndThreads,
  sharedListsFailed,
} from '#lib/threads/projectsAndThreads.svelte.ts';
import { isSignedIn } from '../load/isSignedIn.ts';
import { isShellKnown } from '../load/shellData.ts';

const RETRY_MS = 15_000;

/** Reads again what the service did not answer, until the page has all that it needs. */
export function catchUp(): () => void {
  const stopPolling = pollWhileVisible(retry, RETRY_MS);
  const stopListening = onLive('live.ready', retry);
  return () => {
    stopPolling();
    stopListening();
  };

  async function retry() {
    if (!(await isSignedIn())) return;
    if (!getCloudSession().signedIn) await refreshCloudSession();
    if (!threadMenu.known) requestThreadMenuRefresh();
    if (sharedListsFailed()) void refreshProjectsAndThreads();
    if (!isShellKnown() || !get(configReady)) queueLiveInvalidation([DEP_VERTICALS]);
  }
}
