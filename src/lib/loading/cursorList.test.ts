import { expect, test, vi } from 'vitest';
import { createCursorList, type CursorPage } from './cursorList.svelte.ts';

const page = (ids: string, next: string | null = null): CursorPage<{ id: string }> => ({
  rows: [...ids].map((id) => ({ id })),
  next,
  hasMore: next !== null,
});
const idsOf = (list: { rows: readonly { id: string }[] }) => list.rows.map(({ id }) => id).join('');

test('a list grows by a page at a time, and a fresh head keeps what was loaded', async () => {
  const load = vi.fn(async (cursor: string) => (cursor === '1' ? page('cd', '2') : page('ef')));
  const list = createCursorList(page('ab', '1'), load);

  await Promise.all([list.loadMore(), list.loadMore()]);
  expect([idsOf(list), load.mock.calls.length]).toEqual(['abcd', 1]);
  await list.loadMore();
  await list.loadMore();
  expect([idsOf(list), list.hasMore, load.mock.calls.length]).toEqual(['abcdef', false, 2]);

  list.refreshHead(page('xda', '9'));
  expect([idsOf(list), list.cursor]).toEqual(['xdacef', null]);

  list.patch('a', () => null);
  list.patch('c', () => ({ id: 'C' }));
  list.prepend({ id: 'e' });
  expect(idsOf(list)).toBe('exdCf');

  list.reset(page('ab', '1'));
  list.refreshHead(page('yz', '7'));
  expect([idsOf(list), list.cursor, list.hasMore]).toEqual(['yz', '7', true]);
});

test('a page that fails leaves the list as it was', async () => {
  const load = vi.fn().mockRejectedValueOnce('offline').mockResolvedValueOnce(page('c'));
  const list = createCursorList(page('ab', '1'), load);
  await list.loadMore();
  expect([idsOf(list), list.error?.message, list.pending]).toEqual(['ab', 'offline', false]);
  await list.loadMore();
  expect([idsOf(list), list.error]).toEqual(['abc', null]);
});

test('a page that arrives after the list was begun anew is dropped', async () => {
  const answer = Promise.withResolvers<CursorPage<{ id: string }>>();
  const list = createCursorList(page('ab', '1'), () => answer.promise);
  const more = list.loadMore();
  list.reset(page('xy', '5'));
  answer.resolve(page('cd'));
  await more;
  expect([idsOf(list), list.cursor]).toEqual(['xy', '5']);
});
