import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { openRelayDocument, type RelayDocument } from '@dovrane/engines/together/relayDocument.ts';
import {
  carryOver,
  openSeats,
  openTable,
  seedTable,
  TABLE,
  tableText,
  writeText,
  type Seat,
} from '@dovrane/engines/together/table.ts';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import type { HeldState } from './relayCopies.ts';
import type { Road, RoadHost } from './relayRoad.ts';
import { Room } from './room.svelte.ts';
import type { RoomContent, RoomDocument } from './roomContent.ts';
import { broadcastTransport, type RoomHandlers } from './roomTransport.ts';

beforeAll(startTogether);

let rooms: Room<RoomDocument, Seat>[] = [];
afterEach(() => {
  for (const room of rooms) room.leave();
  rooms = [];
});

const asDocument = (document: SharedDocument | undefined): RoomDocument | undefined =>
  document && { document, free: document.free };

const relayOf = (text: string | SharedDocument): RelayDocument => {
  const copy = (typeof text === 'string' ? seedTable(text) : text).copy();
  const relay = openRelayDocument({ form: TABLE, copy });
  if (!relay) throw new Error('The copy opens');
  return relay;
};

/** A page in a room whose roads the test holds in its hands. */
function open(stored: string | undefined, content: Partial<RoomContent<RoomDocument, Seat>> = {}) {
  let host: RoadHost | undefined;
  let handlers: RoomHandlers | undefined;
  let expire = () => {};
  const confirm: (() => void)[] = [];
  const refused = vi.fn();
  const states: string[] = [];
  const room: Room<RoomDocument, Seat> = new Room('a', {
    form: TABLE,
    open: (copy) => asDocument(openTable(copy)),
    carryOver: (from, into, since) => carryOver(from.document, into.document, since),
    seats: openSeats,
    stored: () => (stored === undefined ? undefined : asDocument(seedTable(stored))),
    connect(given) {
      host = given;
      return { refused, recheck: async () => false, close() {} };
    },
    onChange: () => void (states.at(-1) === room.state || states.push(room.state)),
    after: (_, act) => ((expire = act), () => (expire = () => {})),
    ...content,
  });
  rooms.push(room);
  const text = () => (room.held ? tableText(room.held.document) : undefined);
  return {
    room,
    refused,
    states,
    text,
    expire: () => expire(),
    write: (insert: string) =>
      room.held && writeText(room.held.document, { at: text()?.length ?? 0, remove: 0, insert }),
    heard: () => handlers,
    /** What was sent since the last time is stored now. */
    confirm() {
      for (const store of confirm.splice(0)) store();
      handlers?.onStored?.();
    },
    take: (road: Road) => host?.enter(road),
    /** Without a relay, nobody answers yet. */
    enter(relay?: RelayDocument, { doc = 'a', canWrite = true } = {}) {
      host?.enter({
        isRelay: true,
        doc,
        grant: { canWrite, canComment: true },
        transport(given) {
          handlers = given;
          return {
            sendUpdate: (piece) => void confirm.push(() => relay?.take(piece)),
            storedAll: () => confirm.length === 0,
            close() {},
          };
        },
      });
      if (!relay) return;
      handlers?.onReady?.();
      handlers?.onSnapshot?.(canWrite ? relay.copy() : relay.lightCopy([relay.version()]));
    },
  };
}

const textIn = (relay: RelayDocument) => {
  const table = openTable(relay.copy());
  return table && tableText(table);
};

test('one writes before the room answers and while it is away', async () => {
  const relay = relayOf('Milk');
  const bo = openTable(relay.copy());
  bo?.onPiece((piece) => relay.take(piece));
  if (bo) writeText(bo, { at: 0, remove: 0, insert: 'Oat ' });
  const ada = open('Milk');
  ada.write(', tea');
  expect([ada.text(), ada.room.state]).toEqual(['Milk, tea', 'joining']);
  ada.enter(relay);
  await vi.waitFor(() => expect(ada.text()).toBe('Oat Milk, tea'));
  ada.confirm();
  ada.heard()?.onDrop?.();
  ada.write(', jam');
  expect([ada.room.state, textIn(relay)]).toEqual(['rejoining', 'Oat Milk, tea']);
  ada.heard()?.onSnapshot?.(relay.copy());
  ada.confirm();
  expect([ada.room.state, textIn(relay)]).toEqual(['live', 'Oat Milk, tea, jam']);
});

test('it tells the pieces that are not stored, and another visit can bring them', () => {
  const relay = relayOf('Milk');
  const ada = open('Milk');
  ada.enter(relay);
  ada.write(', tea');
  ada.confirm();
  expect(ada.room.unstored).toEqual([]);
  ada.write(', jam');
  ada.write(', figs');
  const kept = ada.room.unstored;
  expect(kept).toHaveLength(2);
  const again = open(undefined);
  again.enter(relay);
  for (const piece of kept) again.room.held?.document.add(piece);
  expect(again.room.unstored).toEqual(kept);
  again.confirm();
  expect([textIn(relay), again.room.unstored]).toEqual(['Milk, tea, jam, figs', []]);
});

test('an empty room is filled with what is stored now, and with what was written here meanwhile', async () => {
  const empty = openRelayDocument({ form: TABLE });
  if (!empty) throw new Error('It opens');
  const ada = open('Milk', { reread: async () => asDocument(seedTable('Bread')) ?? null });
  ada.write(', tea');
  ada.enter(empty);
  await vi.waitFor(() => expect(ada.room.state).toBe('live'));
  ada.confirm();
  expect(textIn(empty)).toBe('Bread, tea');
});

test.each([
  ['other content', () => relayOf('Bread')],
  ['an older state', () => relayOf('Milk')],
])('in a room that begins anew from %s stands what was not stored, and nothing else', (_, anew) => {
  const relay = relayOf('Milk');
  const ada = open('Milk');
  ada.enter(relay);
  ada.write(', stored');
  ada.confirm();
  ada.heard()?.onDrop?.();
  ada.write(', new');
  const next = anew();
  const before = textIn(next);
  ada.enter(next, { doc: 'a-2' });
  ada.confirm();
  expect([ada.text(), ada.room.unstored]).toEqual([`${before}, new`, []]);
  expect(textIn(next)).toBe(`${before}, new`);
});

test('what the format has stored by itself is not there twice when the room has it as new words', () => {
  const ada = open('Milk', { storesWords: true });
  ada.expire();
  expect([ada.room.state, ada.room.stores]).toEqual(['local', false]);
  ada.write(', tea');
  const sent = ada.room.unstored;
  ada.write(', jam');
  ada.room.wasStored(sent);
  expect(ada.room.unstored).toHaveLength(1);
  const table = seedTable('Milk');
  writeText(table, { at: 4, remove: 0, insert: ', tea' });
  ada.enter(relayOf(table));
  expect([ada.text(), ada.room.stores]).toEqual(['Milk, tea, jam', true]);
});

test.each([
  ['already has it', 'Milk, tea'],
  ['gets it only then', 'Milk'],
])('what the format is storing stands there once when the room %s', async (_, copied) => {
  const ada = open('Milk', { storesWords: true });
  const table = seedTable('Milk');
  const add = () => writeText(table, { at: 4, remove: 0, insert: ', tea' });
  if (copied !== 'Milk') add();
  const relay = relayOf(table);
  table.onPiece((piece) => {
    relay.take(piece);
    ada.heard()?.onUpdate(piece);
  });
  ada.write(', tea');
  const answer = Promise.withResolvers<{ ok: boolean }>();
  const stored = ada.room.storeAlone(() => answer.promise);
  ada.enter(relay);
  if (copied === 'Milk') add();
  answer.resolve({ ok: true });
  await stored;
  ada.confirm();
  await vi.waitFor(() => expect([ada.text(), textIn(relay)]).toEqual(['Milk, tea', 'Milk, tea']));
});

test('tabs without a relay meet, and one that is left brings the words of all to the room', async () => {
  const channel = crypto.randomUUID();
  const tabs = { isRelay: false, transport: broadcastTransport(channel) };
  const [ada, late] = [open('Milk'), open('Milk')];
  ada.take(tabs);
  ada.write(', tea');
  ada.room.seats.set({ name: 'Ada', color: '#1971c2' });
  late.take(tabs);
  late.room.seats.set({ name: 'Late', color: '#e8590c' });
  await vi.waitFor(() => expect(late.text()).toBe('Milk, tea'));
  await vi.waitFor(() => expect(late.room.others).toMatchObject([{ name: 'Ada' }]));
  expect(late.room.stores).toBe(false);
  const relay = relayOf('Milk');
  late.enter(relay);
  late.confirm();
  expect(textIn(relay)).toBe('Milk, tea');
});

test.each([
  ['over-budget', 'over-budget'],
  ['refused-unknown', 'local'],
])('before it has joined, "%s" makes it %s, until another road makes it live', (reason, state) => {
  const ada = open('Milk');
  ada.enter();
  ada.heard()?.onGaveUp?.(reason);
  expect([ada.room.state, ada.room.refusal]).toEqual([state, reason]);
  expect(ada.refused.mock.calls).toEqual([[reason]]);
  ada.enter(relayOf('Milk'));
  expect([ada.room.state, ada.room.refusal]).toEqual(['live', undefined]);
});

test('what cannot be read here ends it, and one that was left says nothing any more', () => {
  const ada = open('Milk');
  ada.enter();
  ada.heard()?.onSnapshot?.(relayOf('Bread').copy().with(0, 66));
  expect([ada.text(), ada.room.state, ada.room.isAlone]).toEqual(['Milk', 'unreadable', true]);
  ada.room.leave();
  ada.heard()?.onGaveUp?.('over-budget');
  expect(ada.states).toEqual(['unreadable']);
});

test('who only comments gets copies once they have all that was written here, or takes one as it is', () => {
  const held: HeldState[] = [];
  const relay = relayOf('Milk');
  const ada = open('Milk', { hold: (state) => void held.push(state) });
  ada.enter(relay, { canWrite: false });
  ada.write(' (why?)');
  ada.heard()?.onDrop?.();
  ada.heard()?.onSnapshot?.(relay.lightCopy([relay.version()]));
  expect([ada.text(), held]).toEqual(['Milk (why?)', ['updating']]);
  ada.expire();
  ada.room.takeHeldCopy();
  expect([ada.text(), held]).toEqual(['Milk', ['updating', 'unsent', null]]);
});

test('what others write waits while something is dragged here', async () => {
  let isBusy = true;
  const ada = open('Milk', { isBusy: () => isBusy });
  const relay = relayOf('Milk');
  ada.enter(relay);
  const bo = seedTable('Milk');
  bo.onPiece((piece) => ada.heard()?.onUpdate(piece));
  writeText(bo, { at: 0, remove: 0, insert: 'Oat ' });
  await new Promise((resolve) => setTimeout(resolve, 80));
  expect(ada.text()).toBe('Milk');
  isBusy = false;
  await vi.waitFor(() => expect(ada.text()).toBe('Oat Milk'));
});
