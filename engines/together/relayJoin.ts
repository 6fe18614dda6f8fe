import { copyHolds, copyIsLight, copyVersion, readCopy } from './copy.ts';
import { seedsDiffer } from './peers.ts';
import { EMPTY_VERSION } from './version.ts';

/**
 * How one participant and its room come together. The relay's copy is the first thing heard, also when it is
 * empty. Then the join seeds the room, merges both, or puts the room's copy in the place of the own document.
 */
export interface RelayJoin {
  /** Whatever the relay sends, copies and pieces, in its order. */
  take: (bytes: Uint8Array) => void;
  /** `snapshot` has something now. */
  localReady: () => void;
  dropped: () => void;
  /** Local changes are sent only while this is true. The join itself brings those made before. */
  readonly joined: boolean;
}

export interface RelayJoinOptions {
  /** False for who only reads or comments: such a one waits until somebody else has seeded the room. */
  maySeed: () => boolean;
  /** Of the own document; null while there is none. */
  version: () => Uint8Array | null;
  /** Whether a document can be opened from this copy. */
  isAdoptable: (copy: Uint8Array) => boolean;
  /**
   * Puts the copy in the place of the document, and writes into it again what was written here since the seed. False
   * when it turns out to be damaged.
   */
  adopt: (copy: Uint8Array) => boolean | void;
  /** The document for an empty room; null while it isn't ready, then `localReady` asks again. */
  snapshot: () => Uint8Array | null;
  send: (bytes: Uint8Array) => void;
  /** Sends the own pieces since this version. */
  resend: (version: Uint8Array) => void;
  merge: (bytes: Uint8Array) => void;
  /** Takes light copies in place of `adopt`, once there is local work that they may lack. */
  hold?: { offer: (copy: Uint8Array) => void };
  /** "reconcile": back after a lost connection. */
  onJoined: (how: 'seed' | 'merge' | 'adopt' | 'reconcile') => void;
  /** The room holds what cannot be read here. */
  onUnreadable: () => void;
}

export function createRelayJoin(options: RelayJoinOptions): RelayJoin {
  let joined = false;
  let before = false;
  /** The room is empty, and the own document isn't ready to fill it. */
  let waiting = false;

  function join(how: 'seed' | 'merge' | 'adopt') {
    const again = before;
    waiting = false;
    joined = true;
    before = true;
    options.onJoined(again ? 'reconcile' : how);
  }

  function fillRoom() {
    // Whoever may not fill it goes on with what is stored, until somebody does.
    if (!options.maySeed()) return join('merge');
    const snapshot = options.snapshot();
    waiting = !snapshot;
    if (!snapshot) return;
    options.send(snapshot);
    join('seed');
  }

  function takeCopy(copy: Uint8Array) {
    const room = copyVersion(copy) ?? EMPTY_VERSION;
    const own = options.version();
    if (room.length === EMPTY_VERSION.length) return fillRoom();
    if (own && !copyIsLight(copy) && !seedsDiffer(own, room)) {
      options.merge(copy);
      bringWhatLacks(copy, room);
      return join('merge');
    }
    if (!options.isAdoptable(copy)) return options.onUnreadable();
    if (before && copyIsLight(copy) && options.hold) {
      options.hold.offer(copy);
    } else {
      if (options.adopt(copy) === false) return options.onUnreadable();
      bringWhatLacks(copy, room);
    }
    join('adopt');
  }

  function bringWhatLacks(copy: Uint8Array, room: Uint8Array) {
    const own = options.version();
    if (own && !copyHolds(copy, own)) options.resend(room);
  }

  return {
    take(bytes) {
      if (readCopy(bytes)) return takeCopy(bytes);
      // Somebody else has filled the empty room in the meantime.
      options.merge(bytes);
      if (waiting) join('merge');
    },
    localReady() {
      if (waiting) fillRoom();
    },
    dropped() {
      joined = false;
    },
    get joined() {
      return joined;
    },
  };
}
