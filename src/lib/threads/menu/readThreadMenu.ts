import * as v from 'valibot';
import {
  parseThread,
  threadCountsSchema,
  type Thread,
  type ThreadCounts,
} from '#lib/bridge/channels/listedThreads.ts';
import { count, trueOnly } from '#lib/bridge/channels/members.ts';
import { parseThreads, readThreadListPage, type ThreadListQuery } from './threadListPage.ts';
import type { ThreadReader } from './threadReaders.ts';

/** A thread that is pinned, with the section that it returns to. */
export type PinnedThread = Thread & { sectionId: string | null };

export interface ThreadSection {
  id: string;
  name: string;
  folded: boolean;
  threads: Thread[];
  /** How many the section holds; the list may be shorter. */
  total: number;
}

/** The person's own order. */
export interface ThreadArrangement {
  pinnedFolded: boolean;
  pinned: { threads: PinnedThread[]; total: number };
  sections: ThreadSection[];
}

/** A person's conversations as the sidebar shows them. */
export interface ThreadMenu {
  /** Those that are neither pinned nor in a section. */
  recents: Thread[];
  /** Null where the menu was read from plain lists. */
  arrangement: ThreadArrangement | null;
  /** Those that wait for the person's answer, wherever else they stand. */
  waiting: Thread[];
  counts: ThreadCounts;
  /** How many run in the cloud, and how many on a computer. */
  cloud: number;
  device: number;
}

export const EMPTY_THREAD_MENU: ThreadMenu = {
  recents: [],
  arrangement: null,
  waiting: [],
  counts: { all: 0, unread: 0, waiting: 0, running: 0, scheduled: 0, archived: 0 },
  cloud: 0,
  device: 0,
};

const MENU_PATH = '/v1/thread-menu';

/** How many threads the menu shows where plain lists have to do. */
const RECENTS = 30;
const WAITING = 20;

/** Null when the menu cannot be read. `web` says that the service itself answers. */
export async function readThreadMenu(
  read: ThreadReader,
  deviceId: string | null,
  web: boolean,
): Promise<ThreadMenu | null> {
  const answer = web ? await read(MENU_PATH) : null;
  const body = answer?.status === 200 ? answer.body : null;
  const arranged = parseThreadMenu(body);
  const rest = v.safeParse(restSchema, body);
  if (arranged && rest.success) {
    const { waiting, ...counts } = rest.output;
    return { ...arranged, ...counts, waiting: parseThreads(waiting.threads) };
  }
  return readFromLists(read, deviceId, arranged);
}

/** The threads and their order; null when the body holds no menu. */
export function parseThreadMenu(body: unknown): Pick<ThreadMenu, 'recents' | 'arrangement'> | null {
  const menu = v.safeParse(arrangedSchema, body);
  if (!menu.success) return null;
  const { recents, pinned, pinnedFolded, sections } = menu.output;
  return {
    recents: parseThreads(recents.threads),
    arrangement: {
      pinnedFolded,
      pinned: { ...pinned, threads: pinned.threads.flatMap((record) => parsePinned(record) ?? []) },
      sections: sections.map((section) => ({
        ...section,
        threads: parseThreads(section.threads),
      })),
    },
  };
}

function parsePinned(record: unknown): PinnedThread | null {
  const thread = parseThread(record);
  const place = v.safeParse(v.object({ sectionId: v.string() }), record);
  return thread && { ...thread, sectionId: place.success ? place.output.sectionId : null };
}

async function readFromLists(
  read: ThreadReader,
  deviceId: string | null,
  arranged: ReturnType<typeof parseThreadMenu>,
): Promise<ThreadMenu | null> {
  const page = (filter: Partial<ThreadListQuery>, limit: number) =>
    readThreadListPage(read, filter, { start: 0, limit }, deviceId);
  const [all, waiting, cloud, device] = await Promise.all([
    page({}, RECENTS),
    page({ state: 'waiting' }, WAITING),
    page({ place: 'cloud' }, 1),
    page({ place: 'device' }, 1),
  ]);
  if (!all.ok || !waiting.ok || !cloud.ok || !device.ok) return null;
  return {
    recents: arranged?.recents ?? all.page.threads,
    arrangement: arranged?.arrangement ?? null,
    waiting: waiting.page.threads,
    counts: all.page.counts,
    cloud: cloud.page.total,
    device: device.page.total,
  };
}

const listOf = { threads: v.array(v.unknown()) };

const arrangedSchema = v.object({
  recents: v.object(listOf),
  pinned: v.object({ ...listOf, total: count }),
  pinnedFolded: trueOnly,
  sections: v.array(
    v.object({ id: v.string(), name: v.string(), folded: trueOnly, ...listOf, total: count }),
  ),
});

const restSchema = v.object({
  waiting: v.object(listOf),
  counts: threadCountsSchema,
  cloud: v.number(),
  device: v.number(),
});
