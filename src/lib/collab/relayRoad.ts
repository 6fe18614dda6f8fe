import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { whenOnline } from '#lib/bridge/live/online.ts';
import { followDeckRoom, type DeckRoomFollower, type DeckRoomPlace } from './followDeckRoom.ts';
import { socketTransport } from './roomSocket.ts';
import { broadcastTransport, type RoomTransportFactory } from './roomTransport.ts';
import { forgetTickets, webSignedTicket } from './syncTickets.ts';
import {
  TICKET_REFUSED,
  ticketBackoff,
  type RoomGrant,
  type TicketRefused,
} from './ticketBroker.ts';

/** A way to the others. */
export interface Road {
  transport: RoomTransportFactory;
  /** False where only tabs of this browser meet: no copy awaits them there, and nobody stores anything. */
  isRelay: boolean;
  /** Tells rooms apart: whoever comes into another one may find an older state there. */
  doc?: string;
  /** What the person may do there; without it, everything. */
  grant?: Pick<RoomGrant, 'canWrite' | 'canComment' | 'roomEpoch'>;
}

export interface RoadHost {
  /** At once or later, and again when another road has to be taken. */
  enter(road: Road): void;
  /** There is none, and there will be none. */
  giveUp(reason: string): void;
}

export interface Guide {
  /** The room was left for good. Another road follows, or `giveUp`. */
  refused(reason: string): void;
  /** Somebody says that the others are in another room now. Answers whether that is so. */
  recheck(): Promise<boolean>;
  close(): void;
}

/** Finds the way to the others. Who answers nothing knows one way only. */
export type Connect = (host: RoadHost) => Guide | void;

interface RelayOptions {
  ask?: () => Promise<(RoomGrant & { ticket: string }) | TicketRefused | null>;
  /** The channel on which the tabs of this browser meet until a relay lets them in. */
  tabs?: string;
}

/** After a refusal somebody asks anew, so often and after such a time; then one works alone. */
const AGAIN_MS = [2000, 8000, 30_000];
/** A room that held for so long is one that works. */
const HELD_MS = 60_000;

/** The way to the room of an artefact, also when that begins anew elsewhere. */
export const relayRoad =
  (id: string, options: RelayOptions = {}): Connect =>
  (host) =>
    new RelayGuide(id, options, host);

class RelayGuide implements Guide {
  readonly #id: string;
  readonly #options: RelayOptions;
  readonly #host: RoadHost;
  readonly #closing = new AbortController();
  #follower: DeckRoomFollower | undefined;
  #isRefused = false;
  #refusals = 0;
  #enteredAt = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(id: string, options: RelayOptions, host: RoadHost) {
    this.#id = id;
    this.#options = options;
    this.#host = host;
    void this.#find();
  }

  async refused(reason: string): Promise<void> {
    const hasMoved = await this.recheck();
    if (!hasMoved && !this.#closing.signal.aborted) this.#tryLater(reason);
  }

  async recheck(): Promise<boolean> {
    return (await this.#follower?.recheck().catch(() => false)) ?? false;
  }

  close(): void {
    this.#closing.abort();
    clearTimeout(this.#timer);
  }

  /** Asks until somebody answers. */
  async #find(): Promise<void> {
    const { signal } = this.#closing;
    const { tabs } = this.#options;
    for (let failures = 0; !signal.aborted; failures += 1) {
      const grant = await this.#ask();
      if (signal.aborted) return;
      if (grant) return this.#follow(grant);
      if (tabs && failures === 0) {
        this.#host.enter({ transport: broadcastTransport(tabs), isRelay: false });
      }
      if (this.#isRefused) return this.#tryLater('refused-unknown');
      await new Promise((resolve) => setTimeout(resolve, ticketBackoff(failures)));
      await new Promise<void>((resolve) => void whenOnline(resolve));
    }
  }

  readonly #ask = async () => {
    const { ask = () => webSignedTicket(this.#id) } = this.#options;
    // Nobody can read what the room says before the library is there.
    const [answer] = await Promise.all([ask(), loadTogether()]).catch(() => [null]);
    this.#isRefused = answer === TICKET_REFUSED;
    return answer === TICKET_REFUSED ? null : answer;
  };

  #follow({ ticket, ...grant }: RoomGrant & { ticket: string }): void {
    const initial = { doc: grant.doc ?? this.#id, roomEpoch: grant.roomEpoch };
    this.#follower = followDeckRoom({
      initial,
      ask: this.#ask,
      onMove: (room) => {
        this.#follower?.moved(room);
        this.#enter(grant, room);
      },
    });
    this.#enter(grant, initial, ticket);
  }

  #enter(grant: RoomGrant, { doc, roomEpoch }: DeckRoomPlace, first?: string): void {
    const another = this.#follower?.provider(doc);
    let own = first;
    const provider = async () => {
      const ticket = own ?? (await another?.());
      own = undefined;
      return ticket ?? (this.#isRefused ? TICKET_REFUSED : null);
    };
    this.#enteredAt = Date.now();
    const { canWrite, canComment, wsBase } = grant;
    this.#host.enter({
      transport: socketTransport(wsBase, doc, provider),
      isRelay: true,
      doc,
      grant: { canWrite, canComment, ...(roomEpoch !== undefined && { roomEpoch }) },
    });
  }

  #tryLater(reason: string): void {
    if (Date.now() - this.#enteredAt > HELD_MS) this.#refusals = 0;
    const wait = AGAIN_MS[this.#refusals];
    this.#refusals += 1;
    if (wait === undefined) return this.#host.giveUp(reason);
    this.#timer = setTimeout(() => {
      // What was refused may be granted now.
      forgetTickets(this.#id);
      void this.#find();
    }, wait);
  }
}
