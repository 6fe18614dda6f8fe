import { beforeEach, expect, test, vi } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LibraryRow } from '#lib/library/libraryRow.ts';
import type { SharedWithMe } from '../channels.ts';
import { goneShares } from './goneShares.ts';
import { loadSharedWithMe } from '../loadSharedWithMe.ts';
import { openOptionsOf } from './openOptions.ts';
import { rowsInFolder } from './sharedRow.ts';

const invoke = vi.hoisted(() => vi.fn());
vi.mock('#lib/bridge/loads/loadBridge.ts', () => ({ loadBridge: () => ({ invoke }) }));

const item = (n: number): SharedWithMe['items'][number] => ({
  artifactId: `a${n}`,
  title: `Plan ${n}`,
  kind: 'document',
  mainPath: null,
  updatedAt: null,
  grantee: { kind: 'person', name: 'Bob' },
  permission: 'viewer',
  sharedAt: '2031-05-08T10:00:00Z',
  ownerName: 'Ada',
});
const folder = { ...item(0), id: 'f1', name: 'Course' };
const FILES = 420;

/** As the service does: the cursor is the number of the next row. */
function answer(_: string, { limit, after }: { limit: number; after?: string }) {
  const from = Number(after ?? 0);
  const items = Array.from({ length: Math.min(limit, FILES - from) }, (_, n) => item(from + n));
  const end = from + items.length;
  const folders = after ? [] : [folder];
  return { ok: true, data: { items, folders, total: FILES, next: end < FILES ? `${end}` : null } };
}

const load = (query: string) =>
  loadSharedWithMe({
    url: new URL(`http://localhost/library/shared${query}`),
    fetch,
    depends: () => {},
  });

beforeEach(() => void invoke.mockReset().mockImplementation(answer));

test.each([
  ['', [50], 50, true],
  ['?start=150', [200], 200, true],
  ['?start=300', [200, 150], 350, true],
  ['?start=400', [200, 200, 50], 420, false],
])('%s asks for %j rows at a time', async (query, limits, shown, more) => {
  const data = await load(query);
  expect(invoke.mock.calls.map(([, { limit }]) => limit)).toEqual(limits);
  expect(data).toMatchObject({ folders: [folder], total: FILES, more, failed: false });
  expect(data.items.map(({ artifactId }) => artifactId)).toEqual(
    Array.from({ length: shown }, (_, n) => `a${n}`),
  );
});

test('sorts and narrows as the address says', async () => {
  await load('?sort=name&kind=image');
  expect(invoke.mock.lastCall?.[1]).toMatchObject({ sort: 'name', dir: 'asc', kind: 'image' });
});

test('a page that does not come fails the whole list', async () => {
  invoke
    .mockImplementationOnce(answer)
    .mockResolvedValueOnce({ ok: false, error: { kind: 'server', message: '' } });
  expect(await load('?start=300')).toMatchObject({ items: [], folders: [], failed: true });
});

test.each([
  ['what was taken back', [1, 2, 3], 3, [1, 3], 2, ['Plan 2']],
  ['nothing when something came', [1, 2], 2, [3, 1, 2], 3, []],
  ['nothing of what only moved behind the end', [1, 2], 9, [3, 1], 10, []],
])('tells %s', (_, before, total, now, newTotal, names) => {
  const listed = (numbers: number[], total: number) => ({
    items: numbers.map(item),
    folders: [],
    total,
    failed: false,
  });
  expect(goneShares(listed(before, total), listed(now, newTotal))).toEqual(names);
});

const t: Translate = (...[key]) => key;
const file: LibraryRow = { key: 'a1', kind: 'file', name: 'Plan', href: '/artifact/a1' };
const detailsHref = ({ key }: LibraryRow) => `?details=${key}`;

test.each([
  [true, 'open:_blank details:undefined'],
  [false, 'open:undefined details:undefined'],
])('a file opens in a new tab (%s), or in this one', (newTab, acts) => {
  const options = openOptionsOf([file], t, { newTab, detailsHref });
  expect(options.map(({ id, target }) => `${id}:${target}`).join(' ')).toBe(acts);
  const inFolder = openOptionsOf([{ ...file, kind: 'folder' }], t, { newTab, detailsHref });
  expect(inFolder.map(({ id, target }) => `${id}:${target}`)).toEqual(['open:undefined']);
  expect(openOptionsOf([file, { ...file, key: 'a2' }], t, { newTab, detailsHref })).toEqual([]);
});

test('a shared folder lists its folders first, and no age where none is known', () => {
  const artifacts = [
    { id: 'a1', title: 'Plan', kind: 'document', mainPath: 'plan.pdf', updatedAt: null },
  ];
  const folders = [{ id: 'f1', name: 'Photos' }];
  const rows = rowsInFolder({ folder: { name: 'Course', ownerName: 'Ada' }, folders, artifacts });
  expect(rows).toMatchObject([
    { key: 'folder:f1', href: '/library/shared/f1' },
    { key: 'a1', href: '/artifact/a1', glyph: 'pdf' },
  ]);
  expect(rows[1]).not.toHaveProperty('when');
});
