import type { WireListedThread } from '#lib/bridge/channels/listedThreads.ts';
import type { WireThreadMenu } from '#lib/bridge/channels/threadMenu.ts';

/** A thread as the service lists it. */
export function wireThread(
  id: string,
  members: Partial<WireListedThread> = {},
): WireListedThread & { sectionId: null } {
  return {
    id,
    title: id,
    kind: 'main',
    nature: 'discussion',
    state: 'resting',
    place: { kind: 'cloud', deviceId: null, deviceLabel: null, asleep: false },
    attachment: null,
    lastActivityAt: '2030-01-01T00:00:00Z',
    lastMessageExcerpt: null,
    awaitingSince: null,
    unread: false,
    archivedAt: null,
    pinned: false,
    lastWriter: null,
    sectionId: null,
    ...members,
  };
}

export const COUNTS = { all: 4, unread: 0, waiting: 0, running: 0, scheduled: 0, archived: 0 };

/** Two recent threads, a pinned one that belongs to a section, and one in that section. */
export function wireMenu(): WireThreadMenu {
  return {
    recents: { threads: [wireThread('r1'), wireThread('r2')] },
    pinned: { threads: [{ ...wireThread('p'), sectionId: 'A' }], total: 1 },
    pinnedFolded: false,
    sections: [
      { id: 'A', name: 'A', folded: false, threads: [wireThread('a')], total: 1 },
      { id: 'B', name: 'B', folded: false, threads: [], total: 0 },
    ],
    waiting: { threads: [] },
    counts: COUNTS,
    cloud: 4,
    device: 0,
  };
}
