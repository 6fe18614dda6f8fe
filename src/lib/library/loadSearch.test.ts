import { afterEach, expect, test, vi } from 'vitest';
import type { LibrarySource } from '#lib/area/librarySource.ts';
import { joinLibrarySources } from './librarySources.ts';
import { loadSearch } from './loadSearch.ts';

vi.mock('$app/state', () => ({ page: { url: new URL('http://client/'), route: { id: '/' } } }));
afterEach(() => vi.unstubAllGlobals());

const source = (name: string, search: LibrarySource['search']): LibrarySource => ({
  name,
  labelKey: 'common.files',
  search,
});
const plan = { key: 'p', name: 'Plan', href: '/p', glyph: 'pdf', facts: '' } as const;

/** What each place says to a search, by its name. */
async function search(query: string) {
  joinLibrarySources([
    {
      librarySources: async () => [
        source('cloud', async () => ({ places: [{ key: 'all', files: [plan] }] })),
        source('away', async () => Promise.reject(new Error('The line is dead.'))),
      ],
    },
  ]);
  const invoke = vi.fn(async () => ({ rows: ['own'], hasMore: true }));
  vi.stubGlobal('window', { dovrane: { invoke } });
  const url = new URL(`http://client/library/search?${query}`);
  const { opening } = await loadSearch({ url, fetch, depends: () => {} });
  const { dovrane = null, elsewhere = [] } = opening.read ?? {};
  const others = elsewhere.map(async ({ source: { name }, answers }) => [name, (await answers).ok]);
  return { own: dovrane?.ok ?? null, ...Object.fromEntries(await Promise.all(others)) };
}

test.each([
  ['q=plan', { own: true, cloud: true, away: false }],
  ['q=plan&in=mine', { own: true }],
  ['q=plan&in=cloud', { own: null, cloud: true }],
  ['q=+', { own: null }],
])('%s is answered by %o', async (query, answers) => {
  expect(await search(query)).toEqual(answers);
});
