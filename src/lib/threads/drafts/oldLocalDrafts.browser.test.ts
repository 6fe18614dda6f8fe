/*
 * Runs readOldLocalDrafts against the browser's own IndexedDB, first with no database and then
 * with one that leaveDatabase builds under the same name. Deleting it after each test gives the
 * next one a clean start.
 */
import { afterEach, expect, it } from 'vitest';
import { readOldLocalDrafts } from './oldLocalDrafts.ts';

const DATABASE = 'dovrane-drafts';

afterEach(() => void indexedDB.deleteDatabase(DATABASE));

/** A database as an earlier version left it. */
function leaveDatabase(store: string): Promise<void> {
  return new Promise((resolve) => {
    // The database does not exist yet, so this open fires upgradeneeded, the one event in which a
    // store can be created.
    const request = indexedDB.open(DATABASE, 3);
    request.addEventListener('upgradeneeded', () => {
      request.result.createObjectStore(store, { keyPath: 'key' }).put({ key: 't', text: 'Hello' });
    });
    request.addEventListener('success', () => {
      // A connection left open would hold up the deletion after the test.
      request.result.close();
      resolve();
    });
  });
}

it('finds nothing in a new browser, and leaves nothing there', async () => {
  expect(await readOldLocalDrafts()).toEqual([]);
  expect((await indexedDB.databases()).map(({ name }) => name)).not.toContain(DATABASE);
});

it.each([
  { store: 'drafts', found: [{ key: 't', text: 'Hello' }] },
  { store: 'other', found: [] },
])('reads what an earlier version kept under "$store"', async ({ store, found }) => {
  await leaveDatabase(store);
  expect(await readOldLocalDrafts()).toEqual(found);
});
