/**
 * The person's projects and latest conversations, which pickers, filters and the frame share. The
 * page's start fills both lists, and live events keep them as the service has them.
 */
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce, singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import type { Project } from '#lib/bridge/channels/projects.ts';
import type { ThreadListRow } from '#lib/bridge/channels/threads.ts';
import { failureKind, failureMessage } from '#lib/bridge/failures/failure.ts';
import { cloudSessionAnswered, getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import type { LiveEventOf } from '#lib/bridge/live/liveEvents.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { requestThreadMenuRefresh, threadMenu } from './threadMenu.svelte.ts';
import { applyThreadUpdate } from './threadMenuView.ts';

/** How many conversations come with one request. */
export const THREAD_PAGE = 100;

export interface ProjectRows {
  rows: Project[];
  /** Why the rows are missing, or older than they should be. */
  error: string | null;
}

export interface ThreadRows {
  rows: ThreadListRow[];
  /** The cursor of the next page. */
  next: string | null;
  hasMore: boolean;
  error: string | null;
}

const NO_PROJECTS: ProjectRows = { rows: [], error: null };
const NO_THREADS: ThreadRows = { rows: [], next: null, hasMore: false, error: null };

export const projects = createStateSlot('projects', NO_PROJECTS);
export const threads = createStateSlot('threads', NO_THREADS);

type ThreadUpdate = LiveEventOf<'thread.updated'>;

let loadingMore = $state(false);
/** What is told while the lists are being read: the answer may not know of it yet. */
let toldMeanwhile: ThreadUpdate[] | null = null;

export function storesKnown(): boolean {
  return projects.known && threads.known;
}

/** Whether the last read of one of the lists failed; the rows of an earlier one are still there. */
export function sharedListsFailed(): boolean {
  return projects.get().error !== null || threads.get().error !== null;
}

export function projectRows(): Project[] {
  return projects.get().rows;
}

export function threadRows(): ThreadListRow[] {
  return threads.get().rows;
}

export function hasMoreThreads(): boolean {
  return threads.get().hasMore;
}

export function isLoadingMoreThreads(): boolean {
  return loadingMore;
}

/** Reads both lists anew, the conversations from their first page. Never rejects. */
export const refreshProjectsAndThreads = singleFlight(async () => {
  if (!hasBridge()) return;
  await cloudSessionAnswered();
  if (getCloudSession().signedIn) await refresh();
  else empty();
});

/** Keeps both lists, and the menu of conversations, up to date until the returned function is called. */
export function followProjectsAndThreads(): () => void {
  const stops = [
    onLive(['project.changed', 'resync'], readNews),
    // What could not be read while the service was out of reach is told no second time.
    onLive('live.ready', (event) => isReconnectReady(event) && void readNews()),
    onLive('thread.updated', takeThreadUpdate),
    hasBridge() ? getBridge().on('account:changed', readNews) : () => {},
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

export async function ensureProjectsAndThreads(): Promise<void> {
  if (!storesKnown()) await refreshProjectsAndThreads();
}

export async function loadMoreThreads(): Promise<void> {
  const { next, hasMore } = threads.get();
  if (loadingMore || !hasMore || next === null || !hasBridge()) return;
  loadingMore = true;
  try {
    const page = await getBridge().invoke('thread:list', { limit: THREAD_PAGE, after: next });
    const now = threads.get();
    // A refresh has begun the list anew; this page no longer follows what it holds.
    if (now.next === next) threads.set({ ...page, rows: [...now.rows, ...page.rows], error: null });
  } catch (failure) {
    if (failureKind(failure) !== 'unauthorized') {
      console.error('[library] load more failed', failure);
    }
  } finally {
    loadingMore = false;
  }
}

/** Reads both lists for what has just been told. */
const readNews = coalesce(async () => {
  // The answer to a read that is under way may not know of it yet.
  if (toldMeanwhile) await refreshProjectsAndThreads();
  await refreshProjectsAndThreads();
});

/** A conversation has moved on: all that lists it takes what is told, and mostly needs no request. */
function takeThreadUpdate(update: ThreadUpdate): void {
  const menu = threadMenu.get();
  if (menu) threadMenu.set(applyThreadUpdate(menu, update));
  toldMeanwhile?.push(update);
  const held = threads.get();
  if (holds(update.threadId)) threads.set({ ...held, rows: withUpdate(held.rows, update) });
  else if (held.hasMore || !threads.known) void bring(update.threadId);
}

/** A conversation that lay further back is among the latest now. */
async function bring(threadId: string): Promise<void> {
  const isUnderWay = toldMeanwhile !== null;
  await refreshProjectsAndThreads();
  if (isUnderWay && !holds(threadId)) await refreshProjectsAndThreads();
}

function holds(threadId: string): boolean {
  return threadRows().some(({ id }) => id === threadId);
}

/** As the service would list them now: the latest activity first. */
function withUpdate(rows: ThreadListRow[], update: ThreadUpdate): ThreadListRow[] {
  const { threadId, state, status = state === 'resting' ? 'idle' : 'running' } = update;
  const moved = {
    status,
    updatedAt: Date.parse(update.lastActivityAt),
    awaitingAnswer: state === 'waiting',
    awaitingSince: update.awaitingSince === null ? null : Date.parse(update.awaitingSince),
  };
  return rows
    .map((row) => (row.id === threadId ? { ...row, ...moved } : row))
    .toSorted((one, other) => other.updatedAt - one.updatedAt);
}

async function refresh(): Promise<void> {
  const wereKnown = storesKnown();
  toldMeanwhile = [];
  try {
    const [projectList, threadPage] = await Promise.all([
      getBridge().invoke('project:list', {}),
      getBridge().invoke('thread:list', { limit: THREAD_PAGE }),
    ]);
    projects.set({ rows: projectList, error: null });
    const rows = toldMeanwhile.reduce(withUpdate, threadPage.rows);
    threads.set({ ...threadPage, rows, error: null });
    if (wereKnown) requestThreadMenuRefresh();
  } catch (failure) {
    if (failureKind(failure) === 'unauthorized') {
      empty();
      return;
    }
    console.error('[library] refresh failed', failure);
    const error = failureMessage(failure) || String(failure);
    projects.set({ ...projects.get(), error });
    threads.set({ ...threads.get(), error });
  } finally {
    toldMeanwhile = null;
  }
}

function empty(): void {
  projects.set(NO_PROJECTS);
  threads.set(NO_THREADS);
}
