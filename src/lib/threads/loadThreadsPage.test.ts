import { afterEach, expect, test, vi } from 'vitest';
import { LONGEST_SEARCH } from '#lib/bridge/channels/listedThreads.ts';
import { PATIENCE_MS } from '#lib/core/within.ts';
import { COUNTS, wireThread } from './menu/testThreads.ts';
import { loadThreadsPage } from './loadThreadsPage.ts';

vi.mock('#lib/bridge/live/pageReloads.ts', () => ({ pageReloads: {} }));
/** The page that is open. */
const page = vi.hoisted(() => ({ url: new URL('http://client/'), route: { id: '/' } }));
vi.mock('$app/state', () => ({ page }));

let threads: string[] = [];
let fails = false;
let answers: Promise<void> | undefined;
let asked: string[] = [];
let longest = 0;

const fetch: typeof globalThis.fetch = async (path) => {
  const { searchParams: query } = new URL(String(path), 'http://service');
  const [start, limit] = [Number(query.get('start')), Number(query.get('limit'))];
  asked.push(`${start}+${limit}`);
  longest = query.get('q')?.length ?? 0;
  await answers;
  if (fails) return new Response('', { status: 500 });
  return Response.json({
    threads: threads.slice(start, start + limit).map((id) => wireThread(id)),
    total: threads.length,
    counts: COUNTS,
  });
};

async function load(search: string) {
  asked = [];
  const url = new URL(`http://client/threads?${search}`);
  const data = await loadThreadsPage({ url, fetch, depends: () => {} });
  return { ...data, ids: data.rows.map(({ id }) => id), asked };
}

const named = (count: number) => Array.from({ length: count }, (_, index) => `t${index}`);

afterEach(() => {
  fails = false;
});

test('showing more reads only what is missing, and a reload all that is shown', async () => {
  threads = named(60);
  expect((await load('')).asked).toEqual(['0+50']);
  // One has moved up meanwhile: what comes twice is still one.
  threads = ['new', ...threads];
  const more = await load('start=50');
  expect([more.asked, more.rows.length]).toEqual([['50+50'], 60]);

  threads = threads.filter((id) => id !== 't3');
  const reloaded = await load('start=50');
  expect(reloaded.asked).toEqual(['0+100']);
  expect(reloaded.ids).toEqual(threads);
});

test('another list begins anew, and a failure is told and forgets nothing', async () => {
  threads = named(200);
  await load('sort=name');
  expect((await load('sort=name&state=running&start=50')).asked).toEqual(['0+100']);
  fails = true;
  const failed = await load('sort=name&state=running&start=100');
  expect([failed.asked, failed.failed, failed.rows]).toEqual([['100+50', '0+150'], true, []]);
  fails = false;
  expect((await load('sort=name&state=running&start=100')).asked).toEqual(['100+50']);
});

test('the page opens without a list that is late, and once open waits for the next', async () => {
  vi.useFakeTimers();
  threads = named(2);
  const { promise, resolve } = Promise.withResolvers<void>();
  answers = promise;
  const opening = load('state=running');
  await vi.advanceTimersByTimeAsync(PATIENCE_MS);
  const { rows, failed, late } = await opening;
  expect([rows, failed]).toEqual([[], false]);

  page.url = new URL('http://client/threads');
  const reloading = load('state=running');
  await vi.advanceTimersByTimeAsync(2 * PATIENCE_MS);
  vi.useRealTimers();
  resolve();
  expect(await late).toMatchObject({ total: 2, failed: false });
  expect(await reloading).toMatchObject({ total: 2, late: null });
});

test('a text too long to be searched for is cut, and not refused', async () => {
  await load(`q=${'word '.repeat(100)}`);
  expect(longest).toBe(LONGEST_SEARCH);
});

test.each([
  ['', { sort: 'activity', order: 'desc', state: '' }, { open: false, focus: false }],
  ['q=', { q: '' }, { open: true, focus: true }],
  ['q= a &state=odd&place=cloud&device=d', { q: 'a', state: '', device: '' }, { focus: false }],
  ['sort=name', { sort: 'name', order: 'asc' }, {}],
  ['sort=odd&order=asc&start=-3', { sort: 'activity', order: 'asc', start: 0 }, {}],
])('the address "%s"', async (search, query, asks) => {
  expect(await load(search)).toMatchObject({ query, search: asks });
});
