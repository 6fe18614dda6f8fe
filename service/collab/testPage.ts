import { WebSocket } from 'ws';
import { isCopyOf } from '@dovrane/engines/together/copy.ts';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { freshPeer } from '@dovrane/engines/together/peers.ts';
import { createRelayJoin } from '@dovrane/engines/together/relayJoin.ts';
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
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import type { RunningService } from '../startService.ts';
import { signIn } from '../testService.ts';

/** The client's own socket, which tests hand in. */
type Socket = new (
  wsBase: string,
  doc: string,
  handlers: {
    onUpdate(piece: Uint8Array): void;
    onSnapshot(copy: Uint8Array): void;
    onAwareness(presence: Uint8Array): void;
    onDrop(): void;
    onGaveUp(reason: string): void;
  },
  ticket: () => Promise<string | null>,
  authentication: { wsCtor: never },
) => {
  sendUpdate(piece: Uint8Array): void;
  sendAwareness(presence: Uint8Array): void;
  storedAll(): boolean;
  close(): void;
};

export type TestPage = Awaited<ReturnType<typeof sitDown>>;

/** A person's page at the table, which comes back by itself. With `known`, it has seeded its own document. */
export async function sitDown(
  running: RunningService,
  RoomSocket: Socket,
  { email = 'ada@example.org', known = '' } = {},
) {
  const told: string[] = [];
  const seen: Seat[] = [];
  const person = await signIn(running, email);
  let document: SharedDocument | undefined = known ? seedTable(known) : undefined;
  const ticket = async () => {
    const path = `/v1/artifact/${SHARED_TABLE.id}/sync-token`;
    const answer = (await person.json('GET', path)) as { ticket?: string };
    return answer.ticket ?? null;
  };
  const listen = () => document?.onPiece((piece) => join.joined && socket.sendUpdate(piece));
  const join = createRelayJoin({
    maySeed: () => true,
    version: () => document?.version() ?? null,
    isAdoptable: (copy) => isCopyOf(TABLE, copy),
    adopt(copy) {
      const before = document;
      document = openTable(copy);
      listen();
      if (before && document) carryOver(before, document);
    },
    snapshot: () => document?.copy() ?? null,
    send: (bytes) => socket.sendUpdate(bytes),
    resend: (since) => document?.piecesSince(since).forEach((piece) => socket.sendUpdate(piece)),
    merge: (bytes) => void document?.take(bytes),
    onJoined: (how) => told.push(how),
    onUnreadable: () => told.push('unreadable'),
  });
  listen();
  const seats = openSeats({ peer: freshPeer(), send: (bytes) => socket.sendAwareness(bytes) });
  seats.onChange((others) => seen.push(...others.values()));
  const socket = new RoomSocket(
    running.address.replace('http', 'ws') + '/rooms',
    SHARED_TABLE.id,
    {
      onUpdate: join.take,
      onSnapshot: join.take,
      onAwareness: (presence) => void seats.take(presence),
      onDrop: join.dropped,
      onGaveUp: (reason) => told.push(reason),
    },
    ticket,
    { wsCtor: WebSocket as never },
  );
  return {
    /** How it joined, and why it gave up. */
    told,
    /** All that it was shown of others, one after the other. */
    seen,
    seats,
    socket,
    person,
    get table() {
      if (!document) throw new Error('The room has not answered yet');
      return document;
    },
    text: () => (document ? tableText(document) : undefined),
    write: (insert: string) => document && writeText(document, { at: 0, remove: 0, insert }),
    close() {
      seats.close();
      socket.close();
    },
  };
}
