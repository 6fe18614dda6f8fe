import { randomUUID } from 'node:crypto';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { branchOf, openInRoom } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { openDeckPresence } from '@dovrane/engines/deck/edit/together/deckPresence.ts';
import { closeRun, openRun } from '@dovrane/engines/deck/edit/together/openRuns.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { openPassage, timesUndone } from '@dovrane/engines/together/runs.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import type { Service } from '../../common/service.ts';
import { enterRoom } from '../../collab/enterRoom.ts';
import { isInOrder } from '../../common/officeFile.ts';
import { sourceOf } from './deckRoom.ts';

/** An agent in the room of a deck: it comes in as a page does, only without a socket. */
export interface DeckSeat {
  /** What is written into it reaches the others, who can take it back as a whole. */
  deck: OpenDeck;
  /** Shows the others on which slide the agent works. */
  point(slide: number): void;
  /** The room has closed, the agent was sent away, or somebody has taken its work back. */
  isOver(): boolean;
  leave(): void;
}

/** A green of those that people have too. */
const COLOUR = '#2f9e44';

interface Writing {
  /** The run, and the call in it. */
  run: string;
  call: string;
  /** Whose agent it is: by this name people know it. */
  by: string;
  /** ISO time. */
  at: string;
  /** It writes the deck for the first time: there is nothing that somebody would want back. */
  begins: boolean;
}

/**
 * Undefined when there is no such room, or no longer. `mayStay` says whether its person still may write. Who only reads
 * gives no `writing`.
 */
export function takeDeckSeat(
  service: Service,
  found: Reachable,
  writing: Writing | undefined,
  mayStay: () => boolean,
): DeckSeat | undefined {
  startTogether();
  const source = sourceOf(service, found.artifact);
  if (source && !isInOrder(source)) return undefined;
  const me = { name: writing?.by ?? '', color: COLOUR, kind: 'agent' as const };
  let whole: OpenDeck | undefined;
  let closed = false;
  const visit = source
    ? enterRoom(service, found, {
        page: randomUUID(),
        person: me,
        tell(kind, _, bytes = new Uint8Array()) {
          // The first thing that anybody hears in a room is its copy.
          if (kind === FROM_RELAY.copy && !whole) whole = openInRoom(source, bytes);
          else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) {
            whole?.document.take(bytes);
          }
        },
        end: () => void (closed = true),
      })
    : undefined;
  if (!visit || !whole) {
    visit?.leave();
    return undefined;
  }
  const room = whole;
  const leave = () => {
    visit.leave();
    room.free();
  };
  if (!writing) return { deck: room, point() {}, isOver: () => closed, leave };
  const { run: key, call: part, by, at, begins } = writing;
  let sent = 0;
  room.document.onPiece((piece) => visit.piece((sent += 1), piece));
  // Editors hold still while an agent writes, for as long as it has an open stamp.
  const stamp = openRun(room, Date.now());
  const undone = timesUndone(room.document, key);
  const deck = begins ? room : branchOf(room, openPassage(room.document, { key, part, by, at }));
  deck.author = { name: by, id: '', kind: 'agent' };
  const presence = openDeckPresence(room.document.peer, visit.presence);
  return {
    deck,
    point(slide) {
      presence.set({ ...me, slide: keyAt(deck, slide) ?? '' });
    },
    isOver: () => closed || !mayStay() || timesUndone(room.document, key) !== undone,
    leave() {
      closeRun(room, stamp, at);
      presence.close();
      if (deck !== room) deck.free();
      leave();
    },
  };
}
