import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { startOf } from '#lib/loading/paging.ts';
import {
  LARGEST_LIST_PAGE,
  LIST_PAGE,
  readThreadListPage,
  type ThreadListView,
} from './menu/threadListPage.ts';
import { jsonFetcher, readThreadsPageOverBridge } from './menu/threadReaders.ts';
import { menuDeviceId } from './threadMenu.svelte.ts';

export type { ThreadListView };

export interface ProjectThreads {
  /** Those that the person has pinned. */
  favourites: Thread[];
  others: Thread[];
  /** How many others there are, also beyond those that are shown. */
  total: number;
  /** The project has conversations, whatever the filters leave. */
  any: boolean;
}

const STATES = ['waiting', 'archived'];

/** A state that the list does not know counts as none. */
export function readListView({ searchParams }: URL): ThreadListView {
  return {
    q: searchParams.get('q')?.trim() ?? '',
    state: STATES.find((state) => state === searchParams.get('state')) ?? '',
    start: startOf(searchParams.get('start')),
  };
}

/** Null when they cannot be read. */
export async function readThreadsOfProject(
  fetch: typeof globalThis.fetch,
  projectId: string,
  { q, state, start }: ThreadListView,
): Promise<ProjectThreads | null> {
  if (!isWebOrMobile && !hasBridge()) return null;
  const reader = isWebOrMobile ? jsonFetcher(fetch) : readThreadsPageOverBridge;
  const read = (pinned: 'true' | 'false', limit: number) =>
    readThreadListPage(
      reader,
      { q, state, projectId, pinned },
      { start: 0, limit },
      menuDeviceId(),
    );
  const [favourites, others] = await Promise.all([
    read('true', LARGEST_LIST_PAGE),
    read('false', Math.min(LARGEST_LIST_PAGE, start + LIST_PAGE)),
  ]);
  if (!favourites.ok || !others.ok) return null;
  return {
    favourites: favourites.page.threads,
    others: others.page.threads,
    total: others.page.total,
    any: [favourites, others].some(({ page: { counts } }) => counts.all + counts.archived > 0),
  };
}
