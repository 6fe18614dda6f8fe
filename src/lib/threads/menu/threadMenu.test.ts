import { toasts } from '@dovrane/ui';
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import { BridgeEvents } from '#lib/bridge/access/bridgeEvents.ts';
import { cloudSessionSlot, signedInSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { createSection, placeThread } from './menuEdits.ts';
import { placeInMenu } from './placeInMenu.ts';
import { EMPTY_THREAD_MENU, parseThreadMenu, readThreadMenu } from './readThreadMenu.ts';
import { COUNTS, wireMenu, wireThread } from './testThreads.ts';
import {
  liveWaitingThreads,
  requestThreadMenuRefresh,
  threadMenu,
  threadMenuView,
  watchThreadMenu,
} from '../threadMenu.svelte.ts';
import { applyThreadUpdate } from '../threadMenuView.ts';

vi.mock('#lib/bridge/live/pageReloads.ts', () => ({
  pageReloads: { invalidate: vi.fn(async () => {}), isNavigating: () => false },
}));

const ids = (threads: readonly { id: string }[] = []) => threads.map(({ id }) => id);
const arrangement = () => threadMenu.get()?.arrangement ?? undefined;

/** A signed-in page that watches its menu, and the service behind it. */
async function openPage() {
  const events = new BridgeEvents();
  const invoke = vi.fn(async (channel: string): Promise<unknown> => {
    if (channel === 'cloud-session:status') return signedInSession();
    if (channel === 'threadMenu:createSection') return { id: 'C', name: 'C', folded: false };
    return {};
  });
  const page = new EventTarget();
  vi.stubGlobal('window', Object.assign(page, { dovrane: { invoke, on: events.on.bind(events) } }));
  cloudSessionSlot.set(signedInSession());
  const served = { menu: wireMenu() };
  const fetch = vi.fn(async () => Response.json(served.menu));
  vi.stubGlobal('fetch', fetch);
  const stop = watchThreadMenu();
  await vi.advanceTimersByTimeAsync(0);
  fetch.mockClear();
  return { served, fetch, invoke, events, page, stop };
}

let opened: Awaited<ReturnType<typeof openPage>>;

describe('the menu of a page', () => {
  beforeEach(async () => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    opened = await openPage();
    vi.mocked(pageReloads.invalidate).mockClear();
  });
  afterEach(() => {
    opened.stop();
    threadMenu.reset();
    liveWaitingThreads.reset();
    toasts.items = [];
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
    vi.useRealTimers();
  });

  it('is read once, 400 ms after the first of many news', async () => {
    const { fetch, events, page } = opened;
    dispatchLive({ type: 'thread.menu' });
    await vi.advanceTimersByTimeAsync(300);
    events.emit('account:changed', {});
    page.dispatchEvent(new Event('focus'));
    requestThreadMenuRefresh();
    expect(fetch).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(100);
    expect(fetch).toHaveBeenCalledOnce();
    await vi.advanceTimersByTimeAsync(2000);
    expect(fetch).toHaveBeenCalledOnce();
    // The same menu again is no news for pages that list threads.
    expect(pageReloads.invalidate).not.toHaveBeenCalled();
  });

  it('drops what was read before or during an edit', async () => {
    const { served, fetch, invoke } = opened;
    const answers: (() => void)[] = [];
    const held = <Answer>(answer: () => Answer) =>
      new Promise<Answer>((resolve) => answers.push(() => resolve(answer())));
    fetch.mockImplementationOnce(() => held(() => Response.json(served.menu)));
    dispatchLive({ type: 'thread.menu' });
    await vi.advanceTimersByTimeAsync(400);

    invoke.mockImplementationOnce(() => held(() => ({})));
    const placing = placeThread('r1', { sectionId: 'B', pinned: false });
    const inB = () => ids(arrangement()?.sections[1]?.threads);
    expect(inB()).toEqual(['r1']);
    answers[0]?.();
    await vi.advanceTimersByTimeAsync(0);
    expect(inB()).toEqual(['r1']);
    answers[1]?.();
    await placing;
    expect(inB()).toEqual(['r1']);

    // The reading after the edit counts, whatever the service made of it.
    await vi.advanceTimersByTimeAsync(400);
    expect(ids(threadMenu.get()?.recents)).toEqual(['r1', 'r2']);
  });

  it('keeps an edit that was refused until the next reading, and says so', async () => {
    opened.invoke.mockRejectedValueOnce(new Error('no luck'));
    await placeThread('r1', { sectionId: null, pinned: true });
    expect(toasts.items).toMatchObject([{ tone: 'bad' }]);
    expect(ids(arrangement()?.pinned.threads)).toEqual(['r1', 'p']);
    await vi.advanceTimersByTimeAsync(400);
    expect(ids(arrangement()?.pinned.threads)).toEqual(['p']);
  });

  it('gets a section once the service has made it', async () => {
    await createSection('C', 'r2');
    expect(arrangement()?.sections.at(-1)).toMatchObject({ id: 'C', total: 1 });
    expect(opened.invoke).toHaveBeenLastCalledWith('threadMenu:place', {
      threadId: 'r2',
      sectionId: 'C',
      pinned: false,
    });
    opened.invoke.mockRejectedValueOnce(new Error('no luck'));
    await createSection('D', 'r1');
    expect(arrangement()?.sections).toHaveLength(3);
  });

  it('shows at once which thread waits for the person', () => {
    const menu = threadMenu.get() ?? EMPTY_THREAD_MENU;
    const update = {
      threadId: 'a',
      state: 'waiting',
      lastActivityAt: '2030-01-02T00:00:00Z',
      awaitingSince: '2030-01-02T00:00:00Z',
    } as const;
    const waiting = applyThreadUpdate(menu, update);
    threadMenu.set(applyThreadUpdate(waiting, { ...update, threadId: 'unknown' }));
    expect(ids(threadMenuView(null).waiting)).toEqual(['a']);
    liveWaitingThreads.set(new Set(['r1', 'r2']));
    const view = threadMenuView('r1');
    expect([ids(view.waiting), view.awaiting]).toEqual([['r2', 'a'], 2]);
    expect(view.recents[0]).toMatchObject({ id: 'r1', state: 'waiting' });
    expect(view.latest[0]?.id).toBe('a');
    threadMenu.set(applyThreadUpdate(waiting, { ...update, state: 'resting' }));
    expect(ids(threadMenuView('r1').waiting)).toEqual(['r2']);
  });

  it('counts those that wait without being listed', () => {
    const waiting = ['w1', 'w2'].map((id) => wireThread(id, { state: 'waiting' }));
    const menu = { ...EMPTY_THREAD_MENU, ...parseThreadMenu(wireMenu()) };
    threadMenu.set({
      ...menu,
      waiting: waiting.map((thread) => ({ ...thread, archived: false })),
      counts: { ...COUNTS, waiting: 12 },
    });
    expect(threadMenuView(null).awaiting).toBe(12);
    expect(threadMenuView('w1').awaiting).toBe(11);
  });
});

test.each([
  // thread, placement, recents, pinned, A, B
  ['p', { sectionId: 'A', pinned: false }, 'r1,r2', ':0', 'p,a:2', ':0'],
  ['p', { sectionId: 'B', pinned: false }, 'r1,r2', ':0', 'a:1', 'p:1'],
  ['a', { sectionId: 'A', pinned: true }, 'r1,r2', 'a,p:2', ':0', ':0'],
  ['a', { sectionId: null, pinned: false }, 'a,r1,r2', 'p:1', ':0', ':0'],
  ['a', { sectionId: 'A', pinned: false }, 'r1,r2', 'p:1', 'a:1', ':0'],
  ['unknown', { sectionId: 'A', pinned: true }, 'r1,r2', 'p:1', 'a:1', ':0'],
])('%s goes to %o', (threadId, placement, ...lists) => {
  const served = { ...EMPTY_THREAD_MENU, ...parseThreadMenu(wireMenu()) };
  const { recents, arrangement } = placeInMenu(served, threadId, placement);
  const written = [arrangement?.pinned, ...(arrangement?.sections ?? [])].map(
    (list) => `${ids(list?.threads)}:${list?.total}`,
  );
  expect([String(ids(recents)), ...written]).toEqual(lists);
});

test('without a readable menu, plain lists have to do', async () => {
  const page = { threads: [wireThread('r1'), { id: 'no thread' }], total: 7, counts: COUNTS };
  const read =
    (menu: unknown, list: unknown = page) =>
    async (path: string) =>
      path.startsWith('/v1/threads/page')
        ? { status: 200, body: list }
        : { status: menu ? 200 : 404, body: menu };
  const plain = { recents: [{ id: 'r1' }], arrangement: null, cloud: 7, counts: COUNTS };
  expect(await readThreadMenu(read(null), null, true)).toMatchObject(plain);
  expect(await readThreadMenu(read(wireMenu()), 'd1', false)).toMatchObject(plain);
  expect(await readThreadMenu(read({ ...wireMenu(), waiting: 3 }), null, true)).toMatchObject({
    arrangement: { sections: [{ id: 'A' }, { id: 'B' }] },
    cloud: 7,
  });
  expect(await readThreadMenu(read(null, {}), null, true)).toBeNull();
});
