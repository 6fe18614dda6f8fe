import { isCopyOf } from '@dovrane/engines/together/copy.ts';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { freshPeer } from '@dovrane/engines/together/peers.ts';
import type { Presence } from '@dovrane/engines/together/presence.ts';
import { createRelayJoin, type RelayJoin } from '@dovrane/engines/together/relayJoin.ts';
import {
  carryOver,
  openSeats,
  openTable,
  seedTable,
  TABLE,
  type Seat,
} from '@dovrane/engines/together/table.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { whenOnline } from '#lib/bridge/live/online.ts';
import type { PresencePeer } from '../presence.ts';
import { socketTransport } from '../roomSocket.ts';
import type { RoomTransport } from '../roomTransport.ts';
import { webRoomGrant, webTicketProvider } from '../syncTickets.ts';
import { TICKET_REFUSED, ticketBackoff, type RoomGrant } from '../ticketBroker.ts';
import { openDesk, type Desk } from './desk.ts';

/** What comes within this time is taken together: when many write, each merging costs about the same. */
const GATHER_MS = 30;

/** The table as this page has it, with the others around it and the way to them. */
export class TableRoom {
  /** Undefined until the room has said what stands there. */
  desk = $state.raw<Desk>();
  others = $state.raw<readonly PresencePeer[]>([]);
  /** "closed" for good: only another visit may open it. */
  connection = $state<'connecting' | 'live' | 'closed'>('connecting');

  readonly #id: string;
  readonly #me: Seat;
  readonly #seats: Presence<Seat>;
  readonly #join: RelayJoin;
  #transport: RoomTransport | undefined;
  readonly #pieces: Uint8Array[] = [];
  readonly #presences: Uint8Array[] = [];
  #gathering: ReturnType<typeof setTimeout> | undefined;
  #takenAt = 0;
  #isLeft = false;
  readonly #stops: (() => void)[];

  constructor(id: string, me: Seat) {
    this.#id = id;
    this.#me = me;
    this.#join = this.#openJoin();
    this.#seats = openSeats({
      peer: freshPeer(),
      send: (presence) => this.#transport?.sendAwareness?.(presence),
    });
    this.#seats.set(me);
    this.#stops = [
      this.#seats.onChange((seats) => this.#greet(seats)),
      guardUnsaved(() => this.#transport?.storedAll?.() === false),
    ];
    void this.#connect();
  }

  leave(): void {
    this.#isLeft = true;
    for (const stop of this.#stops) stop();
    clearTimeout(this.#gathering);
    this.#seats.close();
    this.#transport?.close();
    this.#hold(undefined);
  }

  /** Where somebody has the caret. */
  placeOf({ peer }: PresencePeer): number | undefined {
    const caret = this.#seats.others().get(BigInt(peer))?.caret;
    return caret && this.desk?.placeOf(caret.head);
  }

  /** Carets move all the time; people come and go now and then. */
  #greet(seats: Map<bigint, Seat>): void {
    const others = [...seats].map(([peer, { name, color, kind }]) => ({
      peer: String(peer),
      name,
      color,
      kind,
    }));
    if (JSON.stringify(others) !== JSON.stringify(this.others)) this.others = others;
  }

  async #connect(): Promise<void> {
    const grant = await this.#admission();
    if (this.#isLeft) return;
    if (!grant) {
      this.connection = 'closed';
      return;
    }
    const { wsBase, doc = this.#id } = grant;
    const enter = socketTransport(wsBase, doc, webTicketProvider(this.#id));
    this.#transport = enter({
      onSnapshot: (copy) => {
        this.#takeAll();
        this.#join.take(copy);
        this.#takeAll();
      },
      onUpdate: this.#join.take,
      onReady: this.#seats.forgetOthers,
      onAwareness: (presence) => this.#gather(this.#presences, presence),
      onDrop: () => {
        this.#join.dropped();
        this.connection = 'connecting';
      },
      onGaveUp: () => (this.connection = 'closed'),
    });
  }

  /** Asks until somebody answers; undefined when the table is not for this person. */
  async #admission(): Promise<RoomGrant | undefined> {
    for (let failures = 0; !this.#isLeft; failures += 1) {
      const [grant] = await Promise.all([webRoomGrant(this.#id), loadTogether()]).catch(() => [
        null,
      ]);
      if (grant === TICKET_REFUSED) return undefined;
      if (grant) return grant;
      await new Promise((resolve) => setTimeout(resolve, ticketBackoff(failures)));
      await new Promise<void>((resolve) => void whenOnline(resolve));
    }
    return undefined;
  }

  #openJoin(): RelayJoin {
    const own = () => this.desk?.document;
    const send = (piece: Uint8Array) => this.#transport?.sendUpdate(piece);
    return createRelayJoin({
      maySeed: () => true,
      version: () => own()?.version() ?? null,
      isAdoptable: (copy) => isCopyOf(TABLE, copy),
      adopt: (copy) => this.#adopt(copy),
      snapshot: () => (own() ?? this.#hold(seedTable(''))).copy(),
      send,
      resend: (version) => own()?.piecesSince(version).forEach(send),
      merge: (bytes) => this.#gather(this.#pieces, bytes),
      onJoined: () => {
        this.connection = 'live';
        this.#seats.announce();
      },
      onUnreadable: () => this.#transport?.stopImportRefused?.('unreadable'),
    });
  }

  #gather(into: Uint8Array[], bytes: Uint8Array): void {
    into.push(bytes);
    const wait = this.#takenAt + GATHER_MS - performance.now();
    if (wait <= 0) this.#takeAll();
    else this.#gathering ??= setTimeout(() => this.#takeAll(), wait);
  }

  /** Carets stand behind letters, which come first. */
  #takeAll(): void {
    clearTimeout(this.#gathering);
    this.#gathering = undefined;
    this.#takenAt = performance.now();
    const taken = this.desk?.document.take(...this.#pieces.splice(0));
    if (taken === 'refused') this.#transport?.stopImportRefused?.('unreadable');
    for (const presence of this.#presences.splice(0)) this.#seats.take(presence);
  }

  #adopt(copy: Uint8Array): void {
    const next = openTable(copy);
    if (!next) return this.#transport?.stopImportRefused?.('damaged');
    const before = this.desk?.document;
    if (before) carryOver(before, next);
    this.#hold(next);
  }

  #hold<Next extends SharedDocument | undefined>(next: Next): Next {
    const before = this.desk;
    next?.onPiece((piece) => this.#transport?.sendUpdate(piece));
    this.desk = next && openDesk(next, this.#seats, this.#me);
    // The editor lets go of it first.
    if (before) setTimeout(() => before.free());
    return next;
  }
}
