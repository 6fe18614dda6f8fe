import { beforeAll, expect, test } from 'vitest';
import type { SharedDocument } from './document.ts';
import { startTogether } from './loroInNode.ts';
import { openRelayDocument } from './relayDocument.ts';
import { createRelayJoin } from './relayJoin.ts';
import { chance } from './samples/chance.ts';
import { carryOver, openTable, seedTable, TABLE, tableText, writeText } from './table.ts';

beforeAll(startTogether);

interface Frame {
  bytes: Uint8Array;
  number: number;
}

/** A relay as the service runs it, with connections that can break at any moment. */
function openRoom() {
  const relay = openRelayDocument({ form: TABLE });
  if (!relay) throw new Error('An empty room opens');
  const connections = new Set<Frame[]>();
  return {
    relay,
    connect(heard: number | undefined) {
      const frames: Frame[] = [];
      const answer = (bytes: Uint8Array) => frames.push({ bytes, number: relay.number });
      answer(heard === undefined ? relay.copy() : relay.since(heard));
      connections.add(frames);
      return {
        frames,
        leave: () => connections.delete(frames),
        send(bytes: Uint8Array) {
          const taken = relay.take(bytes);
          if ('number' in taken) {
            for (const other of connections)
              if (other !== frames) other.push({ bytes, number: taken.number });
          } else if ('refused' in taken) {
            answer(taken.refused === 'foreign' ? relay.copy() : relay.since(relay.number));
          }
        },
      };
    },
  };
}

/** A page that writes, on and off the room. */
function openPage(room: ReturnType<typeof openRoom>, text: string) {
  let table: SharedDocument;
  let connection: ReturnType<typeof room.connect> | undefined;
  let heard: number | undefined;
  let outbox: Uint8Array[] = [];

  const hold = (next: SharedDocument) => {
    table = next;
    table.onPiece((piece) => void (join.joined && outbox.push(piece)));
  };
  const join = createRelayJoin({
    maySeed: () => true,
    version: () => table.version(),
    isAdoptable: (copy) => !!openTable(copy),
    adopt(copy) {
      const [before, next] = [table, openTable(copy)];
      if (!next) throw new Error('The copy opens');
      carryOver(before, next);
      hold(next);
    },
    snapshot: () => table.copy(),
    send: (bytes) => outbox.push(bytes),
    resend: (version) => outbox.push(...table.piecesSince(version)),
    merge: (bytes) => expect(table.take(bytes)).not.toBe('refused'),
    onJoined: () => undefined,
    onUnreadable: () => expect.unreachable(),
  });
  hold(seedTable(text));

  return {
    text: () => tableText(table),
    write: (at: number, word: string) => writeText(table, { at, remove: 0, insert: word }),
    connect: () => void (connection ??= room.connect(heard)),
    lose() {
      connection?.leave();
      connection = undefined;
      outbox = [];
      join.dropped();
    },
    hear() {
      const frame = connection?.frames.shift();
      if (!frame) return false;
      heard = frame.number;
      join.take(frame.bytes);
      return true;
    },
    send() {
      const piece = connection && outbox.shift();
      if (piece) connection?.send(piece);
      return !!piece;
    },
  };
}

test('rooms whose connections break at any moment, some begun from two contents, end equal without a lost word', () => {
  for (let seed = 0; seed < 150; seed++) {
    const { below, pick } = chance(seed);
    const room = openRoom();
    const pages = Array.from({ length: 4 }, (_, at) =>
      openPage(room, seed % 3 || at % 2 ? 'Begin.' : 'Start.'),
    );
    const words: string[] = [];
    for (let move = 0; move < 120; move++) {
      const page = pick(pages);
      const does = below(10);
      if (does < 2) {
        words.push(`<${move}>`);
        page.write(below(2) ? 0 : page.text().length, `<${move}>`);
      } else if (does === 2) page.lose();
      else if (does === 3) page.connect();
      else if (does < 7) page.hear();
      else page.send();
    }
    for (const page of pages) page.connect();
    while (pages.map((page) => page.hear() || page.send()).some(Boolean));
    const [first = '', ...others] = pages.map((page) => page.text());
    for (const other of others) expect(other, `room ${seed}`).toBe(first);
    expect(first.match(/<\d+>/g)?.toSorted(), `room ${seed}`).toEqual(words.toSorted());
    expect(first.match(/Begin|Start/g), `room ${seed}`).toHaveLength(1);
  }
});
