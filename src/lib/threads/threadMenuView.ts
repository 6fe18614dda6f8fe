import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import type { LiveEventOf } from '#lib/bridge/live/liveEvents.ts';
import { byActivity, changeInMenu, findInMenu, threadsOfMenu } from './menu/placeInMenu.ts';
import type { ThreadMenu } from './menu/readThreadMenu.ts';

/** The menu as the sidebar shows it. */
export interface ThreadMenuView extends ThreadMenu {
  /** All threads of the menu, the latest activity first. */
  latest: Thread[];
  /** How many wait for the person, with those that the service did not list. */
  awaiting: number;
}

/**
 * `liveWaiting` are threads whose runs have just asked something, before the service lists them so.
 * The open thread does not call for the person who is looking at it.
 */
export function viewOfMenu(
  served: ThreadMenu,
  liveWaiting: Iterable<string>,
  activeThreadId: string | null,
): ThreadMenuView {
  const live = new Set(liveWaiting);
  const menu = changeInMenu(served, (thread) =>
    live.has(thread.id) && thread.state !== 'waiting' ? { ...thread, state: 'waiting' } : thread,
  );
  for (const { id } of menu.waiting) live.delete(id);
  const justAsked = [...live].flatMap((id) => findInMenu(menu, id) ?? []).toReversed();
  const waiting = [...justAsked, ...menu.waiting].filter(({ id }) => id !== activeThreadId);
  const unlisted = Math.max(0, served.counts.waiting - served.waiting.length);
  return {
    ...menu,
    waiting,
    awaiting: waiting.length + unlisted,
    latest: byActivity(threadsOfMenu(menu)),
  };
}

/** The menu after a thread has moved on; its counts wait for the next reading. */
export function applyThreadUpdate(
  menu: ThreadMenu,
  { threadId, ...told }: Omit<LiveEventOf<'thread.updated'>, 'type'>,
): ThreadMenu {
  const { state, lastActivityAt, awaitingSince } = told;
  const changed = changeInMenu(menu, (thread) =>
    thread.id === threadId ? { ...thread, state, lastActivityAt, awaitingSince } : thread,
  );
  const others = changed.waiting.filter(({ id }) => id !== threadId);
  const thread = findInMenu(changed, threadId) ?? changed.waiting.find(({ id }) => id === threadId);
  return { ...changed, waiting: state === 'waiting' && thread ? [thread, ...others] : others };
}
