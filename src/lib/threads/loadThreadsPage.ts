import type { LoadEvent } from '@sveltejs/kit';
import { hrefWith } from '@dovrane/ui/address/query.ts';
import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { Thread, ThreadCounts } from '#lib/bridge/channels/listedThreads.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_THREAD_LISTS } from '#lib/core/loadKeys.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { inTimeToOpen } from '#lib/loading/opensInTime.svelte.ts';
import { menuDeviceId } from './threadMenu.svelte.ts';
import { readThreadListPage } from './menu/threadListPage.ts';
import { jsonFetcher, readThreadsPageOverBridge } from './menu/threadReaders.ts';
import { listKeyOf, readThreadsQuery, wantedRows, type ThreadsQuery } from './list/threadsQuery.ts';

interface ThreadRows {
  rows: Thread[];
  total: number;
  /** Null when they are not known. */
  counts: ThreadCounts | null;
}

interface ReadList extends ThreadRows {
  failed: boolean;
}

export interface ThreadsPageData extends ReadList {
  query: ThreadsQuery;
  /** The web and the phone, which are no computer that threads could be on. */
  web: boolean;
  /** Whether the address asks for the search, also with the focus, and the one that does. */
  search: { open: boolean; focus: boolean; href: string };
  /** The list, where it comes after the page has opened. */
  late: Promise<ReadList> | null;
}

const NO_ROWS: ReadList = { rows: [], total: 0, counts: null, failed: false };

/** The list as it was read last, and how far the person had read it then. */
let cache: (ThreadRows & { key: string; start: number }) | null = null;

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends'>;

export async function loadThreadsPage({ url, fetch, depends }: Load): Promise<ThreadsPageData> {
  depends(DEP_THREAD_LISTS);
  await bridgeReady;
  const query = readThreadsQuery(url);
  const asked = url.searchParams.get('q');
  const page = {
    query,
    web: isWebOrMobile,
    search: { open: asked !== null, focus: asked === '', href: hrefWith(url, { q: '' }) },
  };
  if (!isWebOrMobile && !hasBridge()) return { ...page, ...NO_ROWS, late: null };
  const { read, late } = await inTimeToOpen(url.pathname, readList(query, fetch));
  return { ...page, ...(read ?? NO_ROWS), late };
}

async function readList(query: ThreadsQuery, fetch: Load['fetch']): Promise<ReadList> {
  const read = await readRows(query, fetch);
  return { ...(read ?? NO_ROWS), failed: read === null };
}

async function readRows(query: ThreadsQuery, fetch: Load['fetch']): Promise<ThreadRows | null> {
  const { start, ...filter } = query;
  const key = listKeyOf(query);
  const wanted = wantedRows(query);
  const read = async (from: number, limit: number) => {
    const reader = isWebOrMobile ? jsonFetcher(fetch) : readThreadsPageOverBridge;
    const window = { start: from, limit };
    const answer = await readThreadListPage(reader, filter, window, menuDeviceId());
    return answer.ok ? answer.page : null;
  };
  const keep = ({ rows, total, counts }: ThreadRows) => {
    cache = { key, start, rows, total, counts };
    return { rows, total, counts };
  };

  const held = cache?.key === key ? cache.rows : [];
  // Only when the person asks for more: a reload of the same address must show what has changed above.
  const asksForMore = cache !== null && start > cache.start;
  if (asksForMore && held.length >= start && held.length < wanted) {
    const more = await read(held.length, wanted - held.length);
    if (more) {
      const ids = new Set(held.map(({ id }) => id));
      return keep({ ...more, rows: [...held, ...more.threads.filter(({ id }) => !ids.has(id))] });
    }
  }
  const all = await read(0, wanted);
  return all && keep({ ...all, rows: all.threads });
}
