import type { WireListedThread, WireThreadListPage } from '#lib/bridge/channels/listedThreads.ts';
import type { WireThreadMenu } from '#lib/bridge/channels/threadMenu.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { projects } from '../../projects/projects.ts';
import { lastWords } from '../messages.ts';
import { activityOf, CLOUD, threads } from '../threads.ts';
import { findPlacement, isPinnedFolded, listSections } from './arrangement.ts';
import {
  countThreads,
  findThreads,
  idsOfSection,
  pinnedIds,
  recentIds,
  waitingIds,
  type ThreadFilter,
} from './listedThreads.ts';
import { excerptOf } from './excerptOf.ts';

/** How many conversations a menu shows without being told to; the list page has them all. */
const RECENTS = 30;
const WAITING = 20;
/** What a person has put into a place by hand is shown there, within reason. */
const PLACED = 100;

export function readThreadMenu(service: Service, accountId: string): WireThreadMenu {
  const counts = countThreads(service, accountId);
  const write = (ids: readonly string[]) => writeThreads(service, accountId, ids);
  const pinned = pinnedIds(service, accountId);
  return {
    recents: { threads: write(recentIds(service, accountId, RECENTS)) },
    pinned: {
      threads: write(pinned.slice(0, PLACED)).map((thread) => ({
        ...thread,
        sectionId: findPlacement(service, accountId, thread.id)?.sectionId ?? null,
      })),
      total: pinned.length,
    },
    pinnedFolded: isPinnedFolded(service, accountId),
    sections: listSections(service, accountId).map((section) => {
      const ids = idsOfSection(service, accountId, section.id);
      return { ...section, threads: write(ids.slice(0, PLACED)), total: ids.length };
    }),
    waiting: { threads: write(waitingIds(service, accountId, WAITING)) },
    counts,
    cloud: counts.all,
    device: 0,
  };
}

export function readListPage(
  service: Service,
  accountId: string,
  { start, limit, ...filter }: ThreadFilter & { start: number; limit: number },
): WireThreadListPage {
  const { ids, total } = findThreads(service, accountId, filter, start, limit);
  return {
    threads: writeThreads(service, accountId, ids, filter.words),
    total,
    counts: countThreads(service, accountId, filter.projectId),
  };
}

const NATURES = { main: 'discussion', scheduled: 'tache', artifact_workshop: 'atelier' } as const;

/** Conversations as lists show them; `search` is what they were found by. */
function writeThreads(
  service: Service,
  accountId: string,
  ids: readonly string[],
  search?: string,
): WireListedThread[] {
  const project = projectNames(service, accountId);
  return ids.flatMap((id): WireListedThread[] => {
    const thread = threads.find(service, accountId, id);
    if (!thread) return [];
    const { title, kind, projectId, unread, archivedAt, lastWriter } = thread.data;
    const label = projectId === null ? undefined : project(projectId);
    const words = lastWords(service, accountId, id, search);
    return [
      {
        id,
        title,
        kind,
        nature: NATURES[kind],
        ...activityOf(thread.data),
        place: CLOUD,
        attachment: label === undefined ? null : { kind: 'project', label },
        lastMessageExcerpt: words === undefined ? null : excerptOf(words, search),
        unread,
        archivedAt: iso(archivedAt),
        pinned: findPlacement(service, accountId, id)?.pinned ?? false,
        lastWriter: lastWriter && { kind: lastWriter },
      },
    ];
  });
}

/** The names of projects, each looked up once. */
function projectNames(service: Service, accountId: string) {
  const names = new Map<string, string | undefined>();
  return (projectId: string): string | undefined => {
    if (!names.has(projectId)) {
      names.set(projectId, projects.find(service, accountId, projectId)?.data.name);
    }
    return names.get(projectId);
  };
}
