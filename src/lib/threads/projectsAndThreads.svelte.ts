/**
 * The person's projects and latest conversations, which pickers, filters and the frame share. The
 * page's start fills both lists; live events and whoever changes them call `refreshProjectsAndThreads`.
 */
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import type { Project } from '#lib/bridge/channels/projects.ts';
import type { ThreadListRow } from '#lib/bridge/channels/threads.ts';
import { failureKind, failureMessage } from '#lib/bridge/failures/failure.ts';
import { cloudSessionAnswered, getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { requestThreadMenuRefresh } from './menu/threadMenu.svelte.ts';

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

let loadingMore = $state(false);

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

async function refresh(): Promise<void> {
  const wereKnown = storesKnown();
  try {
    const [projectList, threadPage] = await Promise.all([
      getBridge().invoke('project:list', {}),
      getBridge().invoke('thread:list', { limit: THREAD_PAGE }),
    ]);
    projects.set({ rows: projectList, error: null });
    threads.set({ ...threadPage, error: null });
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
  }
}

function empty(): void {
  projects.set(NO_PROJECTS);
  threads.set(NO_THREADS);
}
