import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { disposeCloudSessionBus } from '#lib/bridge/live/cloudSession.svelte.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import type { LiveEvent } from '#lib/bridge/live/liveEvents.ts';
import { EMPTY_THREAD_MENU } from './menu/readThreadMenu.ts';
import { wireThread } from './menu/testThreads.ts';
import { threadMenu } from './threadMenu.svelte.ts';
import {
  followProjectsAndThreads,
  hasMoreThreads,
  isLoadingMoreThreads,
  loadMoreThreads,
  projectRows,
  projects,
  refreshProjectsAndThreads,
  sharedListsFailed,
  storesKnown,
  threadRows,
  threads,
} from './projectsAndThreads.svelte.ts';
import { threadTitleOf } from './threadTitle.ts';

const row = (id: string) => ({ id, title: null, status: 'idle', updatedAt: 0 });
const FIRST = { rows: [row('t1')], next: 'c1', hasMore: true };
const SECOND = { rows: [row('t2')], next: null, hasMore: false };
const UPDATE = {
  type: 'thread.updated',
  threadId: 't2',
  state: 'running',
  lastActivityAt: '2030-01-01T00:00:00.000Z',
  awaitingSince: null,
} as const;

/** A service with one project and two pages of threads; `refuse` has it fail from then on. */
function openService({ signedIn = true } = {}) {
  const asked: string[] = [];
  let refusal: BridgeError | undefined;
  const invoke = async (channel: string, payload?: { after?: string }) => {
    if (channel === 'cloud-session:status') return { signedIn };
    asked.push(payload?.after ? `${channel} after ${payload.after}` : channel);
    if (refusal) throw refusal;
    if (channel === 'project:list') return [{ id: 'p1' }];
    return payload?.after ? SECOND : FIRST;
  };
  vi.stubGlobal('window', { dovrane: { invoke, on: () => () => {} } });
  const refuse = (kind: string) => (refusal = new BridgeError({ kind, message: 'no luck' }));
  return { asked, refuse };
}

const ids = () => threadRows().map(({ id }) => id);

describe('the projects and conversations that pages share', () => {
  beforeEach(() => vi.spyOn(console, 'error').mockReturnValue());
  afterEach(() => {
    disposeCloudSessionBus();
    projects.reset();
    threads.reset();
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  it('are read together, once for all who ask at the same time', async () => {
    const { asked } = openService();
    await Promise.all([refreshProjectsAndThreads(), refreshProjectsAndThreads()]);
    expect(asked).toEqual(['project:list', 'thread:list']);
    expect([projectRows().length, ids(), storesKnown()]).toEqual([1, ['t1'], true]);
  });

  it('are empty for a signed-out person, without a request', async () => {
    const { asked } = openService({ signedIn: false });
    await refreshProjectsAndThreads();
    expect([asked, ids(), storesKnown()]).toEqual([[], [], true]);
  });

  it('keep their rows when a later read fails, but not after a sign-out', async () => {
    const { refuse } = openService();
    await refreshProjectsAndThreads();
    refuse('server');
    await refreshProjectsAndThreads();
    expect([ids(), sharedListsFailed()]).toEqual([['t1'], true]);
    refuse('unauthorized');
    await refreshProjectsAndThreads();
    expect([ids(), sharedListsFailed()]).toEqual([[], false]);
  });

  it('grow by one page at a time, to the end', async () => {
    const { asked } = openService();
    await refreshProjectsAndThreads();
    const loading = [loadMoreThreads(), loadMoreThreads()];
    expect(isLoadingMoreThreads()).toBe(true);
    await Promise.all(loading);
    await loadMoreThreads();
    expect(asked.slice(2)).toEqual(['thread:list after c1']);
    expect([ids(), hasMoreThreads(), isLoadingMoreThreads()]).toEqual([['t1', 't2'], false, false]);
  });

  it('name a conversation before its page does, also when they say that it has no title', async () => {
    openService();
    const page = { threadId: 't1', threadTitle: 'Old' };
    expect([threadTitleOf('t1', page), threadTitleOf('t2', page)]).toEqual(['Old', undefined]);
    await refreshProjectsAndThreads();
    expect(threadTitleOf('t1', page)).toBeNull();
  });

  describe('while they are followed', () => {
    let stop: () => void;
    beforeEach(() => (stop = followProjectsAndThreads()));
    afterEach(() => {
      stop();
      threadMenu.reset();
    });
    const states = () => threadRows().map(({ id, status }) => `${id} ${status}`);

    it('take the activity of a conversation as it is told, and the menu with them', async () => {
      const { asked } = openService();
      await refreshProjectsAndThreads();
      await loadMoreThreads();
      threadMenu.set({ ...EMPTY_THREAD_MENU, recents: [{ ...wireThread('t2'), archived: false }] });
      dispatchLive(UPDATE);
      expect(states()).toEqual(['t2 running', 't1 idle']);
      expect(threadMenu.get()?.recents).toMatchObject([{ id: 't2', state: 'running' }]);
      dispatchLive({ ...UPDATE, state: 'resting' });
      expect(states()).toEqual(['t2 idle', 't1 idle']);
      expect(asked).toHaveLength(3);
    });

    it('lose nothing that is told during a read', async () => {
      const { asked } = openService();
      const reading = refreshProjectsAndThreads();
      await vi.waitFor(() => expect(asked).toHaveLength(2));
      dispatchLive({ ...UPDATE, threadId: 't1' });
      await reading;
      expect(states()).toEqual(['t1 running']);
    });

    it('are read anew when a conversation moves that lay further back', async () => {
      const { asked } = openService();
      await refreshProjectsAndThreads();
      dispatchLive(UPDATE);
      await vi.waitFor(() => expect(asked).toHaveLength(4));
    });

    it('are read anew when the page has been out of reach', async () => {
      const { asked } = openService();
      const ready: LiveEvent = { type: 'live.ready', tells: [], at: UPDATE.lastActivityAt };
      dispatchLive(ready);
      await refreshProjectsAndThreads();
      dispatchLive(ready);
      await vi.waitFor(() => expect(asked).toHaveLength(4));
    });

    it('are read once more when something changes during a read', async () => {
      const { asked } = openService();
      const reading = refreshProjectsAndThreads();
      await vi.waitFor(() => expect(asked).toHaveLength(2));
      dispatchLive({ type: 'project.changed' });
      await reading;
      await vi.waitFor(() => expect(asked).toHaveLength(4));
    });
  });

  it('drop a page that comes after the list was begun anew', async () => {
    openService();
    await refreshProjectsAndThreads();
    const loading = loadMoreThreads();
    threads.set({ rows: [], next: 'c9', hasMore: true, error: null });
    await loading;
    expect(ids()).toEqual([]);
  });
});
