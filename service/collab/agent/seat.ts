import { randomUUID } from 'node:crypto';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { caretAt, openSeats, openTable } from '@dovrane/engines/together/table.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import { AGENT } from '../comments/comments.ts';
import { roomNameOf, type Rooms } from '../rooms/rooms.ts';

/** An agent at the table: it comes in as a page does, only without a socket. */
export interface AgentSeat {
  /** The table as everybody has it. What is written into it reaches the others. */
  table: SharedDocument;
  /** Shows the others where the agent writes; `of` is the document that the place counts in. */
  point(of: SharedDocument, place: number): void;
  /** The room has closed, or has sent the agent away. */
  isClosed(): boolean;
  leave(): void;
}

/** As the others see it, in a green of those that people have too. */
const ME = { name: AGENT, color: '#2f9e44', kind: 'agent' } as const;

/** Undefined when there is no such room, or no longer. `mayStay` says whether its person still may what it does. */
export function takeSeat(
  rooms: Rooms,
  { artifact, access }: Reachable,
  mayStay: () => boolean,
): AgentSeat | undefined {
  let table: SharedDocument | undefined;
  let closed = false;
  const visit = rooms.enter(roomNameOf(artifact), artifact.id, {
    ...access,
    page: randomUUID(),
    person: ME,
    tell(kind, _, bytes = new Uint8Array()) {
      // The first thing that anybody hears in a room is its copy.
      if (kind === FROM_RELAY.copy && !table) table = openTable(bytes);
      else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) table?.take(bytes);
    },
    end: () => void (closed = true),
  });
  if (!visit || !table) {
    visit?.leave();
    return undefined;
  }
  const own = table;
  let sent = 0;
  own.onPiece((piece) => visit.piece((sent += 1), piece));
  const seats = openSeats({ peer: own.peer, send: visit.presence });
  return {
    table: own,
    point(of, place) {
      const caret = caretAt(of, place);
      seats.set({ ...ME, caret: { anchor: caret, head: caret } });
    },
    isClosed: () => closed || !mayStay(),
    leave() {
      seats.close();
      visit.leave();
      own.free();
    },
  };
}
