import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import type { MenuPlacement } from '#lib/bridge/channels/threadMenu.ts';
import type { ThreadArrangement, ThreadMenu, ThreadSection } from './readThreadMenu.ts';

const UNPLACED: MenuPlacement = { sectionId: null, pinned: false };

/** Where the arrangement has a thread; undefined when it is in none of its lists. */
export function placementIn(
  arrangement: ThreadArrangement,
  threadId: string,
): MenuPlacement | undefined {
  const pinned = arrangement.pinned.threads.find(({ id }) => id === threadId);
  if (pinned) return { sectionId: pinned.sectionId, pinned: true };
  const section = arrangement.sections.find(({ threads }) => holds(threads, threadId));
  return section && { sectionId: section.id, pinned: false };
}

/** The menu with a thread moved. Where the thread stands in its new list is for the service to say. */
export function placeInMenu(menu: ThreadMenu, threadId: string, next: MenuPlacement): ThreadMenu {
  const { arrangement, recents } = menu;
  const thread = findInMenu(menu, threadId);
  if (!arrangement || !thread) return menu;
  const old = placementIn(arrangement, threadId) ?? UNPLACED;
  const moved = { ...thread, pinned: next.pinned };
  const put = <Member extends Thread>(list: readonly Member[], member: Member, here: boolean) => [
    ...(here ? [member] : []),
    ...list.filter(({ id }) => id !== threadId),
  ];
  const isIn = ({ sectionId, pinned }: MenuPlacement, section: ThreadSection) =>
    !pinned && sectionId === section.id;
  return {
    ...menu,
    recents: put(recents, moved, !next.pinned && next.sectionId === null),
    arrangement: {
      ...arrangement,
      pinned: {
        threads: put(
          arrangement.pinned.threads,
          { ...moved, sectionId: next.sectionId },
          next.pinned,
        ),
        total: arrangement.pinned.total + Number(next.pinned) - Number(old.pinned),
      },
      sections: arrangement.sections.map((section) => ({
        ...section,
        threads: put(section.threads, moved, isIn(next, section)),
        total: section.total + Number(isIn(next, section)) - Number(isIn(old, section)),
      })),
    },
  };
}

/** The menu without a section; its threads are among the recent ones until the service sorts them. */
export function removeSectionFromMenu(menu: ThreadMenu, sectionId: string): ThreadMenu {
  const { arrangement, recents } = menu;
  const section = arrangement?.sections.find(({ id }) => id === sectionId);
  if (!arrangement || !section) return menu;
  return {
    ...menu,
    recents: byActivity([...recents, ...section.threads]),
    arrangement: {
      ...arrangement,
      pinned: {
        ...arrangement.pinned,
        threads: arrangement.pinned.threads.map((thread) =>
          thread.sectionId === sectionId ? { ...thread, sectionId: null } : thread,
        ),
      },
      sections: arrangement.sections.filter((one) => one !== section),
    },
  };
}

/** The menu without a thread that was archived or deleted. */
export function removeThreadFromMenu(menu: ThreadMenu, threadId: string): ThreadMenu {
  const unplaced = placeInMenu(menu, threadId, UNPLACED);
  const without = (threads: readonly Thread[]) => threads.filter(({ id }) => id !== threadId);
  return { ...unplaced, recents: without(unplaced.recents), waiting: without(unplaced.waiting) };
}

/** The same change to every copy of a thread. */
export function changeInMenu(
  menu: ThreadMenu,
  change: <Member extends Thread>(thread: Member) => Member,
): ThreadMenu {
  const { arrangement } = menu;
  return {
    ...menu,
    recents: menu.recents.map(change),
    waiting: menu.waiting.map(change),
    arrangement: arrangement && {
      ...arrangement,
      pinned: { ...arrangement.pinned, threads: arrangement.pinned.threads.map(change) },
      sections: arrangement.sections.map((section) => ({
        ...section,
        threads: section.threads.map(change),
      })),
    },
  };
}

/** All threads of the menu, each once; what only waits may be missing. */
export function threadsOfMenu({ recents, arrangement }: ThreadMenu): Thread[] {
  if (!arrangement) return recents;
  const { pinned, sections } = arrangement;
  return [...recents, ...pinned.threads, ...sections.flatMap(({ threads }) => threads)];
}

export function findInMenu(menu: ThreadMenu, threadId: string): Thread | undefined {
  return threadsOfMenu(menu).find(({ id }) => id === threadId);
}

/** The latest activity first. */
export function byActivity(threads: readonly Thread[]): Thread[] {
  return threads.toSorted(
    (one, other) => Date.parse(other.lastActivityAt) - Date.parse(one.lastActivityAt),
  );
}

function holds(threads: readonly Thread[], threadId: string): boolean {
  return threads.some(({ id }) => id === threadId);
}
