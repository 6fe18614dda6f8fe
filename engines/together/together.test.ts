import { beforeAll, expect, test } from 'vitest';
import { seedsDiffer } from './peers.ts';
import { copyVersion, packCopy, readCopy, unpackCopy } from './copy.ts';
import {
  caretAt,
  carryOver,
  findWords,
  historyOf,
  markWords,
  offsetOf,
  openTable,
  seedTable,
  tableText,
  writeText,
} from './table.ts';
import { startTogether } from './loroInNode.ts';
import { chance } from './samples/chance.ts';

beforeAll(startTogether);

const words = ['one ', 'zwei ', '😀', 'é', '\n', 'a longer piece of text '];

test('20 people write and undo while pieces come late, twice and in any order; all end equal', () => {
  const { below, pick } = chance(20);
  const people = Array.from({ length: 20 }, () => {
    const table = seedTable('Begin here.');
    const inbox: Uint8Array[] = [];
    const hear = () => inbox.splice(below(inbox.length), 1).forEach((piece) => table.take(piece));
    return { table, history: historyOf(table), inbox, hear };
  });
  for (const person of people) {
    person.table.onPiece((piece) => {
      for (const other of people) {
        if (other !== person) other.inbox.push(piece, ...(below(5) ? [] : [piece]));
      }
    });
  }
  for (let move = 0; move < 500; move++) {
    const { table, history, inbox, hear } = pick(people);
    const { length } = tableText(table);
    const at = below(length + 1);
    const does = below(7);
    if (does === 0) history.undo();
    else if (does === 1) history.redo();
    else writeText(table, { at, remove: below(Math.min(4, length - at + 1)), insert: pick(words) });
    while (inbox.length && below(4)) hear();
  }
  for (const { inbox, hear } of people) while (inbox.length) hear();
  const [first, ...others] = people.map(({ table }) => [tableText(table), table.version()]);
  expect(first?.[0]?.length).toBeGreaterThan(100);
  for (const other of others) expect(other).toEqual(first);
});

test('the same content seeds one document, and two contents never become one', () => {
  const [one, same, other] = [seedTable('Hello'), seedTable('Hello'), seedTable('Hello!')];
  expect(same.version()).toEqual(one.version());
  writeText(same, { at: 5, remove: 0, insert: ' you' });
  expect(one.take(same.copy())).toBe('changed');
  expect(tableText(one)).toBe('Hello you');

  expect(other.take(one.copy())).toBe('refused');
  expect(other.piecesSince().map((piece) => one.take(piece))).toEqual(['refused']);
  expect(seedsDiffer(one.version(), other.version())).toBe(true);
  expect(tableText(one)).toBe('Hello you');
});

test('what was written on other content is carried over in whole words, whatever begins alike', () => {
  const [room, own] = [seedTable('Garden\n- beans\n'), seedTable('My garden\n- beans\n')];
  const page = openTable(room.copy());
  if (!page) throw new Error('The copy opens');
  writeText(own, { at: 10, remove: 0, insert: '- beets 😀\n' });
  carryOver(own, page);
  expect(tableText(page)).toBe('Garden\n- beets 😀\n- beans\n');
  writeText(room, { at: 7, remove: 8, insert: '' });
  for (const piece of room.piecesSince()) page.take(piece);
  expect(tableText(page)).toBe('Garden\n- beets 😀\n');
});

test('a passage stays with its words, and a caret with the letter before it', () => {
  const table = seedTable('Plant 😀 beans.');
  const write = (at: number, remove: number, insert: string) =>
    writeText(table, { at, remove, insert });
  const words = markWords(table, 6, 8);
  if (!words) throw new Error('There are words');
  const [begin, caret] = [caretAt(table, 0), caretAt(table, 8)];
  write(8, 0, '!');
  write(6, 0, 'two ');
  write(0, 0, 'We ');
  expect(findWords(table, words)).toEqual({ from: 13, to: 15 });
  expect([offsetOf(table, begin), offsetOf(table, caret)]).toEqual([0, 15]);
  write(13, 2, '');
  expect(findWords(table, words)).toBeUndefined();
  expect(offsetOf(table, caret)).toBe(13);
  expect(offsetOf(table, 'anything')).toBeUndefined();
});

test('a copy opens what it was made of, and damage is refused without harm', async () => {
  const table = seedTable('Hello');
  const copy = table.copy();
  const again = openTable(copy);
  expect(again && tableText(again)).toBe('Hello');
  const long = seedTable('beans '.repeat(1000)).copy();
  const packed = await packCopy(long);
  expect(packed.length).toBeLessThan(long.length);
  expect([copyVersion(packed), readCopy(packed)]).toEqual([copyVersion(long), undefined]);
  expect(await unpackCopy(packed)).toEqual(long);
  const damaged = copy.with(copy.length - 3, (copy.at(-3) ?? 0) ^ 1);
  expect(openTable(damaged)).toBeUndefined();
  expect(openTable(copy.with(4, 2)), 'another major version').toBeUndefined();
  expect(table.take(damaged)).toBe('refused');
  expect(table.take(new Uint8Array([1, 2, 3]))).toBe('refused');
  expect(table.take(copy)).toBe('unchanged');
});
