import { expect, test, vi } from 'vitest';
import { gatherPages, pageEndOf, startOf } from './paging.ts';

test.each([
  ['12', 12],
  ['-3', 0],
  ['1.5', 0],
  ['abc', 0],
  ['', 0],
  [null, 0],
  ['9007199254740993', 0],
])('a list that starts at "%s" starts at %d', (value, start) => {
  expect(startOf(value)).toBe(start);
});

test('a list shows one more page than was read, up to its maximum', () => {
  expect(pageEndOf(new URL('https://a.example/?start=50'), 50, 2000)).toBe(100);
  expect(pageEndOf(new URL('https://a.example/?start=1990'), 50, 2000)).toBe(2000);
});

test('pages are gathered until enough rows are there or the list ends', async () => {
  const load = (total: number) =>
    vi.fn(async (limit: number, cursor?: string) => {
      const from = Number(cursor ?? 0);
      const to = Math.min(total, from + limit);
      const rows = Array.from({ length: to - from }, (_, index) => from + index);
      return { rows, next: to < total ? String(to) : null, total };
    });

  const long = load(500);
  const { rows, last } = await gatherPages(long, 120, 50);
  expect(long.mock.calls).toEqual([
    [50, undefined],
    [50, '50'],
    [20, '100'],
  ]);
  expect([rows.length, rows.at(-1), last.total]).toEqual([120, 119, 500]);

  const short = load(60);
  expect((await gatherPages(short, 120, 50)).rows).toHaveLength(60);
  expect(short).toHaveBeenCalledTimes(2);

  const none = load(0);
  await gatherPages(none, 0, 50);
  expect(none.mock.calls).toEqual([[1, undefined]]);
});
