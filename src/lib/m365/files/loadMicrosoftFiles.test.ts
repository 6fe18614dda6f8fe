/*
 * Checks what an address asks for and how pages are joined, replaced or dropped as somebody reads
 * on. The bridge is faked by one `invoke`, which serves three overlapping pages unless a test
 * makes it refuse. `load` runs the real loader and shortens its result to the item ids followed by
 * any marks. The listing read last is kept in module state between calls, so the order of loads
 * within a test matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { M365ListingAnswer, MicrosoftListingAsk } from '../records.ts';
import { holdListing } from './heldListing.ts';
import { listingAskOf } from './listingAsk.ts';
import { loadMicrosoftFiles } from './loadMicrosoftFiles.ts';

vi.mock('$app/state', () => ({ page: { url: new URL('http://client/'), route: { id: '/' } } }));
/**
 * `vi.mock` is moved above the imports, so the function its factory uses must be hoisted too.
 */
const invoke = vi.hoisted(() => vi.fn());
vi.mock('#lib/bridge/loads/loadBridge.ts', () => ({ loadBridge: () => ({ invoke }) }));

const LIBRARY = { siteId: 's', driveId: 'd' };

// A `+` in a query is a space, so `+oak+` is trimmed to `oak` and `+` alone is no search. A search
// drops the sorting, and inside a OneDrive folder it is dropped itself. In a library `q` is
// ignored and the sorting counts. Unknown values are left out.
test.each([
  ['q=+oak+&sort=size', null, null, { q: 'oak' }],
  ['q=oak&sort=size', 'f', null, { folder: 'f' }],
  ['q=oak&sort=size&order=desc', 'f', LIBRARY, { folder: 'f', sort: 'size', dir: 'desc' }],
  ['q=+&kind=image', null, null, { kind: 'image' }],
  ['sort=colour&order=up&kind=repo', null, null, {}],
])('%s in %s of %j asks for %j', (query, folder, library, ask) => {
  expect(listingAskOf(new URLSearchParams(query), folder, library)).toEqual(ask);
});

const item = (n: number) => ({
  driveId: 'd',
  itemId: `i${n}`,
  name: `Photo ${n}`,
  kind: 'file' as const,
  webUrl: null,
  eTag: 'e',
  shared: false,
  folderPath: '',
  lastModified: null,
  modifiedBy: null,
  childCount: null,
  size: 1,
});

/** Three pages of two files; the first of a page stood on the one before already. */
function answer(_: string, { after, kind }: MicrosoftListingAsk): M365ListingAnswer {
  // `c1` is page 1, and no cursor is page 0.
  const page = Number(after?.slice(1) ?? 0);
  // Pages 0 and 1 lead on; page 2 is the last.
  const next = page < 2 ? `c${page + 1}` : null;
  // Page 0 has i0 and i1, page 1 has i1 and i2: joined without doubles they give `i0 i1 i2`. With
  // a filter, page 0 is empty but still has a next cursor.
  const items = kind && page === 0 ? [] : [item(page), item(page + 1)];
  const more = next !== null;
  return { ok: true, data: { driveId: 'd', items, next, more, folder: null, truncated: false } };
}
const refused = (reason: 'cursor_gone' | 'throttled' | 'forbidden' | 'not_found') => async () => ({
  ok: false,
  reason,
  retryAfterSeconds: null,
});

/**
 * The answer starts with the ids, an empty string if there are no rows. A mark that is true adds
 * its name, a refusal adds its reason.
 */
async function load(query: string, folder: string | null = null) {
  const url = new URL(`http://client/library/onedrive?${query}`);
  const { files } = await loadMicrosoftFiles(fetch, folder, url, null);
  const { rows = [], continued, restarted, refusal } = files ?? {};
  const marks = { continued, restarted, refusal: refusal?.reason };
  const told = Object.entries(marks).flatMap(([name, mark]) =>
    mark ? [mark === true ? name : mark] : [],
  );
  return [rows.map(({ itemId }) => itemId).join(' '), ...told];
}

beforeEach(() => {
  // Otherwise the listing held by one test would be continued by the next.
  holdListing(null);
  // The reset also drops one-time refusals that a test has not used up.
  invoke
    .mockReset()
    .mockImplementation(async (...call: Parameters<typeof answer>) => answer(...call));
});

test('pages join as somebody reads on, and all of them are read anew with the page', async () => {
  expect(await load('')).toEqual(['i0 i1']);
  // Continues the held `i0 i1`, since its cursor is the one asked for.
  expect(await load('after=c1')).toEqual(['i0 i1 i2']);
  expect(await load('after=c2')).toEqual(['i0 i1 i2 i3']);
  // Opening the cursor already reached reads all its pages again from the first, so three calls
  // are expected, not one.
  invoke.mockClear();
  expect(await load('after=c2')).toEqual(['i0 i1 i2 i3']);
  expect(invoke.mock.calls.map(([, { after }]) => after)).toEqual([undefined, 'c1', 'c2']);
  // Another order is another listing.
  expect(await load('after=c2&sort=size')).toEqual(['i2 i3', 'continued']);
});

test('a cursor that is opened afresh shows its page, and one that is too old the first', async () => {
  // Nothing is held here, so the page before is unknown and the row list starts at page 1.
  expect(await load('after=c1')).toEqual(['i1 i2', 'continued']);
  invoke.mockImplementationOnce(refused('cursor_gone'));
  expect(await load('after=c2')).toEqual(['i0 i1', 'restarted']);
});

test('whoever reads on keeps what is there while Microsoft is busy, and no longer than they may', async () => {
  await load('');
  // Refuses one call; the same address then succeeds and joins its page to the rows that were
  // kept.
  invoke.mockImplementationOnce(refused('throttled'));
  expect(await load('after=c1')).toEqual(['i0 i1', 'throttled']);
  expect(await load('after=c1')).toEqual(['i0 i1 i2']);
  // Unlike `throttled`, this also gives up what was held. That is why the next load of `c2` shows
  // its own page alone, marked `continued`.
  invoke.mockImplementationOnce(refused('forbidden'));
  expect(await load('after=c2')).toEqual(['', 'forbidden']);
  expect(await load('after=c2')).toEqual(['i2 i3', 'continued']);
});

test('a filter that leaves a page empty shows the next one', async () => {
  expect(await load('kind=image')).toEqual(['i1 i2']);
});

test('a folder that is gone is a missing page', async () => {
  // Refuses each call from here on. The same refusal is a 404 for an open folder, but at the top
  // it is told beside an empty list.
  invoke.mockImplementation(refused('not_found'));
  await expect(load('', 'f')).rejects.toMatchObject({ status: 404 });
  expect(await load('')).toEqual(['', 'not_found']);
});
