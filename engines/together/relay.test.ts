import { beforeAll, describe, expect, test } from 'vitest';
import { copyHolds, copyIsLight, readCopy } from './copy.ts';
import { LoroDoc } from './loro.ts';
import { startTogether } from './loroInNode.ts';
import { openRelayDocument, type NumberedPiece, type RelayOptions } from './relayDocument.ts';
import { chance } from './samples/chance.ts';
import { carryOver, openTable, seedTable, TABLE, tableText, writeText } from './table.ts';

beforeAll(startTogether);

const seeded = () => seedTable('Once upon a time');

function relayOf(table = seeded(), options: Partial<RelayOptions> = {}) {
  const relay = openRelayDocument({ form: TABLE, copy: table.copy(), ...options });
  if (!relay) throw new Error('The copy opens');
  const stored: NumberedPiece[] = [];
  const heard: Uint8Array[] = [];
  table.onPiece((bytes) => {
    const taken = relay.take(bytes);
    if ('number' in taken) stored.push({ number: taken.number, bytes });
    heard.push(bytes);
  });
  return { relay, table, stored, heard };
}

const type = (table: ReturnType<typeof seeded>, text: string) =>
  writeText(table, { at: tableText(table).length, remove: 0, insert: text });

test('20,000 keys typed in turns by two people are few pieces, none too large, which build on each other', () => {
  const [ada, bo] = [seeded(), seeded()];
  const since = ada.version();
  ada.onPiece((piece) => bo.take(piece));
  bo.onPiece((piece) => ada.take(piece));
  const begin = tableText(ada).length;
  for (let key = 0; key < 20_000; key++) {
    writeText(key % 2 ? ada : bo, {
      at: begin + key,
      remove: 0,
      insert: 'etaoin '.charAt(key % 7),
    });
  }
  const pieces = ada.piecesSince(since);
  expect(pieces.length).toBeLessThanOrEqual(6);
  expect(Math.max(...pieces.map(({ length }) => length))).toBeLessThanOrEqual(16_384);
  const late = seeded();
  expect(pieces.map((piece) => late.take(piece))).toEqual(pieces.map(() => 'changed'));
  expect(late.version()).toEqual(bo.version());
  expect(late.piecesSince(bo.version())).toEqual([]);

  type(late, 'x'.repeat(50_000));
  const long = late.piecesSince(bo.version());
  expect(Math.max(...long.map(({ length }) => length))).toBeLessThanOrEqual(16_384);
  for (const piece of long) bo.take(piece);
  expect(tableText(bo)).toBe(tableText(late));
});

test('who comes back hears all that was missed in one short update, and sends what the room lacks', () => {
  const { relay, table } = relayOf();
  const away = seeded();
  for (let move = 0; move < 100; move++) type(table, 'before ');
  away.take(relay.copy());
  const heard = relay.number;
  type(away, '[written on the train]');
  const { below } = chance(1);
  for (let move = 0; move < 500; move++) {
    writeText(table, { at: below(700), remove: below(3), insert: `word${move} ` });
  }
  const missed = relay.since(heard);
  expect(missed.length).toBeLessThan(20_000);
  expect(away.take(missed)).toBe('changed');
  expect(copyHolds(missed, away.version())).toBe(false);
  for (const piece of away.piecesSince(readCopy(missed)?.version)) relay.take(piece);
  expect(relay.version()).toEqual(away.version());
  expect(readCopy(relay.since(relay.number))?.content).toHaveLength(0);
});

test('a relay goes on from what is stored', () => {
  const { relay, table, stored } = relayOf();
  type(table, ' there');
  const copy = relay.copy();
  const { number } = relay;
  type(table, ' was');
  type(table, ' a relay');
  const pieces = stored.filter((piece) => piece.number > number);
  const again = openRelayDocument({ form: TABLE, copy, number, pieces });
  expect(again?.number).toBe(3);
  const opened = openTable(again?.copy() ?? new Uint8Array());
  expect(opened && tableText(opened)).toBe('Once upon a time there was a relay');
  expect(openRelayDocument({ form: TABLE, copy: copy.with(copy.length - 5, 1) })).toBeUndefined();
});

describe('what a relay refuses', () => {
  test('a document grown from other content, a piece without its past, and too much', () => {
    const { relay, table, heard } = relayOf(seeded(), { maxPiece: 2000, maxRoom: 4000 });
    const other = seedTable('Another beginning');
    expect(relay.take(other.copy())).toEqual({ refused: 'foreign' });
    expect(relay.take(new Uint8Array(30))).toEqual({ refused: 'import-refused' });
    const late = openTable(table.copy());
    if (!late) throw new Error('The copy opens');
    const since = late.version();
    const lost: Uint8Array[] = [];
    late.onPiece((piece) => lost.push(piece));
    type(late, 'one');
    type(late, 'two');
    expect(relay.take(lost[1] ?? new Uint8Array())).toEqual({ refused: 'gap' });
    expect(late.piecesSince(since).map((piece) => relay.take(piece))).toEqual([{ number: 1 }]);
    expect(relay.take(lost[1] ?? new Uint8Array())).toEqual({ known: true });

    const noise = () =>
      Array.from({ length: 1500 }, () => Math.random().toString(36).at(3)).join('');
    type(table, noise() + noise());
    expect(relay.take(heard.at(-1) ?? new Uint8Array())).toEqual({ refused: 'over-budget' });
  });

  test('a damaged piece, which shows only when a copy is made, without losing the others', () => {
    const { relay, table } = relayOf();
    type(table, ' there');
    // Two pages with one id: the second builds on operations that the relay knows as others.
    const [one, two] = [new LoroDoc(), new LoroDoc()];
    one.setPeerId(2n ** 60n);
    two.setPeerId(2n ** 60n);
    for (let key = 0; key < 10; key++) one.getMap('other').set(`${key}`, key);
    two.getText('text').insert(0, '0123456789');
    two.commit();
    const from = two.oplogVersion();
    two.getText('text').insert(9, 'damage');
    relay.take(one.export({ mode: 'update' }));
    expect(relay.take(two.export({ mode: 'update', from }))).toEqual({ number: 3 });
    type(table, ' was');
    const opened = openTable(relay.copy());
    expect(opened && tableText(opened)).toBe('Once upon a time there was');
    expect(relay.damaged).toEqual([3]);
  });
});

test('readers get copies without the old history, and can merge what comes', () => {
  const { relay, table, heard } = relayOf();
  const away = seeded();
  for (let move = 0; move < 300; move++)
    writeText(table, { at: 0, remove: 4, insert: `${move} words` });
  const copy = relay.lightCopy([table.version()]);
  expect(copyIsLight(copy)).toBe(true);
  expect(copy.length).toBeLessThan(relay.copy().length / 2);
  const reader = openTable(copy);
  if (!reader) throw new Error('The copy opens');
  type(table, ' and more');
  const piece = heard.at(-1) ?? new Uint8Array();
  expect(relay.fits(piece, copy)).toBe(true);
  expect(reader.take(piece)).toBe('changed');
  expect(tableText(reader)).toBe(tableText(table));

  let old = new Uint8Array();
  away.onPiece((piece) => (old = new Uint8Array(piece)));
  type(away, 'from long ago');
  expect(relay.take(old)).toHaveProperty('number');
  expect(relay.fits(old, copy)).toBe(false);
  expect(reader.take(old)).toBe('refused');
  expect(reader.take(relay.lightCopy([]))).toBe('refused');
  const next = openTable(relay.lightCopy([]));
  if (next) carryOver(reader, next);
  expect(next && tableText(next)).toMatch(/from long ago/);
});
