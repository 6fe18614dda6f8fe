import * as v from 'valibot';
import {
  LIST_PAGE_PATH,
  LONGEST_SEARCH,
  parseThread,
  threadCountsSchema,
  type Thread,
  type ThreadCounts,
} from '#lib/bridge/channels/listedThreads.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import type { ThreadReader } from './threadReaders.ts';

/** How many threads a list begins with, and each "show more" adds. */
export const LIST_PAGE = 50;
/** The most that are read at once. */
export const LARGEST_LIST_PAGE = 2000;

/** What the service is asked for; empty members do not matter. */
export interface ThreadListQuery {
  q: string;
  state: string;
  place: string;
  /** The computer that the threads are on. */
  device: string;
  attachedTo: string;
  sort: string;
  order: string;
  projectId?: string;
  pinned?: 'true' | 'false';
}

const DEFAULT_LIST_QUERY: ThreadListQuery = {
  q: '',
  state: '',
  place: '',
  device: '',
  attachedTo: '',
  sort: 'activity',
  order: 'desc',
};

/** What a page with a list reads from its address. */
export interface ThreadListView {
  q: string;
  state: string;
  /** How many rows the person has seen already. */
  start: number;
}

export interface ThreadListPage {
  threads: Thread[];
  total: number;
  counts: ThreadCounts;
}

const pageSchema = v.object({
  threads: v.array(v.unknown()),
  total: v.number(),
  counts: threadCountsSchema,
});

/** Reads a window of the list. `deviceId` is this computer, when it is one that runs agents. */
export async function readThreadListPage(
  read: ThreadReader,
  filter: Partial<ThreadListQuery>,
  window: { start: number; limit: number },
  deviceId: string | null,
): Promise<{ ok: true; page: ThreadListPage } | { ok: false }> {
  const q = filter.q?.slice(0, LONGEST_SEARCH) ?? '';
  const query = { ...DEFAULT_LIST_QUERY, ...filter, q, ...window, from: deviceId };
  const answer = await read(withQuery(LIST_PAGE_PATH, query));
  const page = v.safeParse(pageSchema, answer?.status === 200 ? answer.body : null);
  if (!page.success) return { ok: false };
  return { ok: true, page: { ...page.output, threads: parseThreads(page.output.threads) } };
}

/** Leaves out what is no thread. */
export function parseThreads(records: readonly unknown[]): Thread[] {
  return records.flatMap((record) => parseThread(record) ?? []);
}
