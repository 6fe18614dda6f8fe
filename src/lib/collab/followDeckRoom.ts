import type { RoomGrant } from './ticketBroker.ts';

/** Where the others are: the document that the relay holds for them, and how often it has begun anew. */
export interface DeckRoomPlace {
  doc: string;
  roomEpoch?: number | undefined;
}

interface Options {
  initial: DeckRoomPlace;
  /** While it answers false, moves mean nothing. */
  following?(): boolean;
  ask(): Promise<(Partial<RoomGrant> & { ticket: string }) | null>;
  /** The others are elsewhere now: go there and say `moved`, or `stayed`. */
  onMove(room: DeckRoomPlace): void;
  /** They are not. */
  onStill?(): void;
}

export interface DeckRoomFollower {
  readonly room: DeckRoomPlace;
  /** Tickets for that document, for as long as the others are there. */
  provider(doc: string): () => Promise<string | null>;
  /** Whether they have gone elsewhere. */
  recheck(): Promise<boolean>;
  moved(room: DeckRoomPlace): void;
  stayed(): void;
}

type Grant = Awaited<ReturnType<Options['ask']>>;

/** Notices when a deck goes on in another room, and tells it once. */
export function followDeckRoom(options: Options): DeckRoomFollower {
  let room = options.initial;
  let isMoving = false;
  let isAskedAgain = false;
  /** It came with the news of the move, and opens the new room once. */
  let held: { doc: string; ticket: string } | undefined;

  function notice(grant: NonNullable<Grant>): boolean {
    if (isMoving) return true;
    const { doc, ticket, roomEpoch } = grant;
    if (doc === undefined || doc === room.doc || options.following?.() === false) return false;
    isMoving = true;
    held = { doc, ticket };
    options.onMove({ doc, roomEpoch });
    return true;
  }

  async function recheck(): Promise<boolean> {
    if (isMoving) {
      isAskedAgain = true;
      return true;
    }
    const grant = await options.ask();
    return grant ? notice(grant) : isMoving;
  }

  return {
    get room() {
      return room;
    },
    recheck,
    provider: (doc) => async () => {
      const isHere = () => doc === room.doc && !isMoving;
      if (!isHere()) return null;
      if (held?.doc === doc) {
        const { ticket } = held;
        held = undefined;
        return ticket;
      }
      const grant = await options.ask();
      if (!grant || !isHere()) return null;
      // Whoever is led elsewhere has no use for the ticket.
      if (grant.doc !== undefined && grant.doc !== doc) {
        notice(grant);
        return null;
      }
      return grant.ticket;
    },
    moved(next) {
      room = next;
      isMoving = false;
      if (held?.doc !== next.doc) held = undefined;
      if (!isAskedAgain) return;
      isAskedAgain = false;
      recheck().then(
        (hasMoved) => hasMoved || options.onStill?.(),
        () => options.onStill?.(),
      );
    },
    stayed() {
      isMoving = false;
      isAskedAgain = false;
      held = undefined;
      options.onStill?.();
    },
  };
}
