import {
  carryOver,
  openSeats,
  openTable,
  TABLE,
  type Seat,
} from '@dovrane/engines/together/table.ts';
import type { PresencePeer } from '../presence.ts';
import { Room } from '../room.svelte.ts';
import { readRoomCopy } from '../roomCopy.ts';
import { openDesk, type Desk } from './desk.ts';

/** The table as this page has it, with all who sit at it. */
export class TableRoom extends Room<Desk, Seat> {
  constructor(id: string, me: Seat) {
    const open = (copy: Uint8Array) => {
      const table = openTable(copy);
      return table && openDesk(table, this.seats, me);
    };
    super(id, {
      form: TABLE,
      open,
      stored: async () => open(await readRoomCopy(id)),
      carryOver: (from, into, since) => carryOver(from.document, into.document, since),
      seats: openSeats,
    });
    this.seats.set(me);
  }

  /** Where somebody has the caret. */
  placeOf({ peer }: PresencePeer): number | undefined {
    const caret = this.seats.others().get(BigInt(peer))?.caret;
    return caret && this.held?.placeOf(caret.head);
  }
}
