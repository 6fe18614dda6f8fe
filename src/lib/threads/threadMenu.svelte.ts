import type { StartReading } from '#lib/area/atStart.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { cloudSessionAnswered, getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { DEP_THREAD_LISTS } from '#lib/core/loadKeys.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { threadOfRun } from '#lib/runs/runThreads.svelte.ts';
import { EMPTY_THREAD_MENU, readThreadMenu, type ThreadMenu } from './menu/readThreadMenu.ts';
import { jsonFetcher, readThreadsPageOverBridge } from './menu/threadReaders.ts';
import { viewOfMenu, type ThreadMenuView } from './threadMenuView.ts';

/** The person's conversations in their order; null until they were read. */
export const threadMenu = createStateSlot<ThreadMenu | null>('thread-menu', null);

/** Threads whose runs on this page wait for an answer, perhaps before the service lists them so. */
export const liveWaitingThreads = createStateSlot<ReadonlySet<string>>(
  'live-waiting-threads',
  new Set(),
);

/** A burst of news gives one reading. */
export const THREAD_MENU_DEBOUNCE_MS = 400;

/** Edits under way, which no reading may undo. */
let openEdits = 0;
/** Moves with the begin and the end of each edit: what was asked for before is out of date then. */
let generation = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

export function threadMenuView(activeThreadId: string | null): ThreadMenuView {
  return viewOfMenu(
    threadMenu.get() ?? EMPTY_THREAD_MENU,
    liveWaitingThreads.get(),
    activeThreadId,
  );
}

/** This computer's id where agents may run on it; null on the web and the phone. */
export function menuDeviceId(): string | null {
  return isWebOrMobile ? null : getCloudSession().deviceId || null;
}

export function beginMenuEdit(): void {
  openEdits += 1;
  generation += 1;
}

export function endMenuEdit(): void {
  openEdits -= 1;
  generation += 1;
}

/** Asks for a reading in a moment; further requests until then are one with this. */
export function requestThreadMenuRefresh(): void {
  timer ??= setTimeout(() => {
    timer = undefined;
    void loadThreadMenu();
  }, THREAD_MENU_DEBOUNCE_MS);
}

/** Runs the loads of pages that list threads again; whoever is on the way to another page arrives first. */
export function invalidateThreadLists(): void {
  if (pageReloads.isNavigating()) return queueLiveInvalidation([DEP_THREAD_LISTS]);
  pageReloads.invalidate(DEP_THREAD_LISTS).catch((failure: unknown) => {
    console.error('[threads] the lists were not reloaded', failure);
  });
}

/** Keeps the menu up to date until the returned function is called. */
export function watchThreadMenu(): () => void {
  if (!hasBridge()) return () => {};
  const bridge = getBridge();
  const refresh = () => requestThreadMenuRefresh();
  const stops = [
    bridge.on('agent:interrupt', ({ runId }) => {
      noteWaiting(runId, true);
      refresh();
    }),
    bridge.on('agent:done', ({ runId }) => {
      noteWaiting(runId, false);
      refresh();
    }),
    bridge.on('agent:event', ({ runId, event }) => {
      if (event.eventType === 'interrupt.closed') noteWaiting(runId, false);
      if (MENU_EVENTS.has(event.eventType)) refresh();
    }),
    bridge.on('account:changed', refresh),
    onLive('thread.menu', refresh),
    // `followProjectsAndThreads` takes the update itself into the menu, and into the lists beside it.
    onLive('thread.updated', () => {
      invalidateThreadLists();
      refresh();
    }),
  ];
  window.addEventListener('focus', refresh);
  if (!threadMenu.known) void loadThreadMenu();
  return () => {
    for (const stop of stops) stop();
    window.removeEventListener('focus', refresh);
    clearTimeout(timer);
    timer = undefined;
  };
}

const MENU_EVENTS = new Set([
  'channel.run_suspended',
  'channel.run_resumed',
  'channel.answer_refused',
]);

function noteWaiting(runId: string, waits: boolean): void {
  const threadId = threadOfRun(runId);
  const waiting = liveWaitingThreads.get();
  if (threadId === undefined || waiting.has(threadId) === waits) return;
  const others = [...waiting].filter((id) => id !== threadId);
  liveWaitingThreads.set(new Set(waits ? [...others, threadId] : others));
}

async function loadThreadMenu(): Promise<void> {
  if (!hasBridge()) return;
  await cloudSessionAnswered();
  if (getCloudSession().signedIn) await reloadThreadMenu();
}

/** It stands with the first page: what comes later would push away what is beside it. */
export const threadMenuAtStart: StartReading<ThreadMenu | null> = {
  slot: threadMenu,
  read: readMenu,
};

function readMenu(): Promise<ThreadMenu | null> {
  const read = isWebOrMobile ? jsonFetcher(fetch) : readThreadsPageOverBridge;
  return readThreadMenu(read, menuDeviceId(), isWebOrMobile);
}

const reloadThreadMenu = coalesce(async () => {
  const asked = generation;
  const menu = await readMenu();
  const isOutdated = generation !== asked || openEdits > 0;
  if (!menu || isOutdated || JSON.stringify(menu) === JSON.stringify(threadMenu.get())) return;
  threadMenu.set(menu);
  invalidateThreadLists();
});
