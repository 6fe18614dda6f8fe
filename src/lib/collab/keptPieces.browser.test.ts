import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import {
  carryOver,
  openTable,
  seedTable,
  tableText,
  writeText,
} from '@dovrane/engines/together/table.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { profile } from '#lib/bridge/account/accountStores.ts';
import { forgetKeptWork, keptPlaces } from '#lib/bridge/saving/keptWork.ts';
import { KeptPieces } from './keptPieces.ts';
import type { RoomDocument } from './roomContent.ts';

const signIn = (userId: string) =>
  profile.set({ userId, email: `${userId}@example.org`, firstName: userId, lastName: '' });

beforeAll(async () => {
  await loadTogether();
  signIn('ada');
});

const asDocument = (document: SharedDocument): RoomDocument => ({ document, free: document.free });

const open = (thing: string) =>
  new KeptPieces<RoomDocument>(thing, {
    open(copy) {
      const table = openTable(copy);
      return table && asDocument(table);
    },
    carryOver: (from, into, since) => carryOver(from.document, into.document, since),
  });

/** Somebody writes while nobody can be reached; then their tab is gone. */
async function writeAndGo(thing: string): Promise<SharedDocument> {
  const kept = open(thing);
  const table = seedTable('Milk');
  let unstored: Uint8Array[] = [];
  table.onPiece((piece) => kept.follow((unstored = [...unstored, piece])));
  for (const letter of ', tea') {
    writeText(table, { at: tableText(table).length, remove: 0, insert: letter });
    kept.keepBase(table.copy);
  }
  // The base comes a moment later.
  await new Promise((resolve) => setTimeout(resolve, 50));
  await kept.leave();
  return table;
}

test.each([
  ['as it was', () => seedTable('Milk'), 'Milk, tea'],
  ['with all of it', (own: SharedDocument) => own.branch(), 'Milk, tea'],
  ['begun anew from something else', () => seedTable('Oat Milk'), 'Oat Milk, tea'],
])('what a tab left comes once into a room %s', async (_, room, expected) => {
  const thing = crypto.randomUUID();
  const held = asDocument(room(await writeAndGo(thing)));
  const tabs = [open(thing), open(thing)];
  await Promise.all(tabs.map((kept) => kept.bringBack(() => held, true)));
  expect(tableText(held.document)).toBe(expected);
  await vi.waitFor(async () => expect(await keptPlaces()).not.toContainEqual({ thing, file: '' }));
});

test('it waits for an editor that takes it', async () => {
  const thing = crypto.randomUUID();
  await writeAndGo(thing);
  const { document, free } = asDocument(seedTable('Milk'));
  await open(thing).bringBack(() => ({ document, free, takeBack() {} }), true);
  expect(tableText(document)).toBe('Milk');
  await open(thing).bringBack(() => ({ document, free }), true);
  expect(tableText(document)).toBe('Milk, tea');
});

test('it comes as soon as what it goes on from has arrived', async () => {
  const thing = crypto.randomUUID();
  const [room, gone] = [seedTable('Milk'), seedTable('Milk')];
  const kept = open(thing);
  writeText(gone, { at: 4, remove: 0, insert: ', honey' });
  const ofOthers = gone.piecesSince(room.version());
  gone.onPiece((piece) => kept.follow([piece]));
  writeText(gone, { at: 11, remove: 0, insert: ', tea' });
  await kept.leave();
  await open(thing).bringBack(() => asDocument(room), true);
  expect(tableText(room)).toBe('Milk');
  room.take(...ofOthers);
  await expect.poll(() => tableText(room)).toBe('Milk, honey, tea');
});

test('a page that opens a thing anew has at once what it left there', async () => {
  const thing = crypto.randomUUID();
  const kept = open(thing);
  const table = seedTable('Milk');
  table.onPiece((piece) => kept.follow([piece]));
  writeText(table, { at: 4, remove: 0, insert: ', tea' });
  void kept.leave();
  const { document, free } = asDocument(seedTable('Milk'));
  await open(thing).bringBack(() => ({ document, free }), true);
  expect(tableText(document)).toBe('Milk, tea');
});

test('it waits for a place to stand in, and for its own writer, until that one forgets it', async () => {
  const thing = crypto.randomUUID();
  await writeAndGo(thing);
  const held = asDocument(seedTable('Milk'));
  await open(thing).bringBack(() => undefined, true);
  await open(thing).bringBack(() => held, false);
  signIn('bo');
  await open(thing).bringBack(() => held, true);
  await forgetKeptWork();
  signIn('ada');
  expect(tableText(held.document)).toBe('Milk');
  expect(await keptPlaces()).toContainEqual({ thing, file: '' });
  await forgetKeptWork();
  expect(await keptPlaces()).toEqual([]);
});
