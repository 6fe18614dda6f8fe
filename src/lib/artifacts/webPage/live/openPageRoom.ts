import { openPagePresence, type PagePeer } from '@dovrane/engines/pages/fileBindings.ts';
import { carryOver, PAGE, PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { copyHolds, copyIsLight, copyVersion, isCopyOf } from '@dovrane/engines/together/copy.ts';
import { countOf } from '@dovrane/engines/together/document.ts';
import type { Presence } from '@dovrane/engines/together/presence.ts';
import { createRelayJoin, type RelayJoin } from '@dovrane/engines/together/relayJoin.ts';
import {
  afterTime,
  createRereadGate,
  type RereadGate,
  type Timer,
} from '#lib/collab/editorGates.ts';
import {
  createCopyHold,
  relayCopyView,
  type CopyHold,
  type HeldState,
} from '#lib/collab/relayCopies.ts';
import type { RoomTransport, RoomTransportFactory } from '#lib/collab/roomTransport.ts';

/**
 * "local": one writes on alone. "unreadable": the room holds what this page cannot read. "rejoining": the connection
 * was lost.
 */
export type RoomState = 'joining' | 'live' | 'local' | 'unreadable' | 'over-budget' | 'rejoining';

export interface PageRoomOptions {
  seed: PageDoc;
  /** By it the others know whoever is here. */
  peerId: bigint;
  transport: RoomTransportFactory;
  /** False where only the tabs of this browser are linked. */
  relay: boolean;
  onState(state: RoomState): void;
  /** Another document stands in the place of the one before, which is freed soon. */
  onPage(page: PageDoc): void;
  /** The stored page, when it has changed since the seed was read. */
  reread?(): Promise<PageDoc | null>;
  after?: Timer;
  /** Whether this person may only read, or only comment. */
  reader?(): boolean;
  commenter?(): boolean;
  onHeld?(state: HeldState): void;
}

/** Joins a page to all others who write in it. */
export const openPageRoom = (options: PageRoomOptions) => new PageRoom(options);

const JOIN_MS = 5000;

export class PageRoom {
  page: PageDoc;
  state: RoomState;
  readonly presence: Presence<PagePeer>;
  /** How many of the own changes the room has. */
  storedCount: number;

  readonly #options: PageRoomOptions;
  readonly #transport: RoomTransport;
  readonly #gate: RereadGate;
  readonly #join: RelayJoin;
  readonly #hold: CopyHold | undefined;
  readonly #cancelWait: () => void;
  readonly #seen = new Set<bigint>();
  #stop = () => {};
  #isClosed = false;
  #hasHeard = false;

  constructor(options: PageRoomOptions) {
    const { seed, peerId, relay, after = afterTime, transport, commenter, reread } = options;
    this.#options = options;
    this.page = seed;
    this.state = relay ? 'joining' : 'live';
    this.storedCount = ownCount(seed);
    this.presence = openPagePresence({
      peer: peerId,
      send: (bytes) => this.#isOpen && this.#transport.sendAwareness?.(bytes),
    });
    this.#gate = createRereadGate<PageDoc>({
      read: () => reread?.() ?? Promise.resolve(null),
      rebase: (next) => {
        this.#putInPlace(next);
        return false;
      },
      merge: (piece) => this.#merge(piece),
    });
    this.#hold = commenter?.() ? this.#openHold(after) : undefined;
    this.#join = this.#openJoin();
    this.#follow();
    this.#transport = transport({
      onUpdate: (piece) => this.#take(piece),
      onSnapshot: (copy) => this.#take(copy),
      onAwareness: (bytes) => this.#greet(bytes),
      onReady: () => this.#ready(),
      onGaveUp: (reason) => this.#giveUp(reason),
      onDrop: () => {
        this.#join.dropped();
        if (this.state === 'live') this.#setState('rejoining');
      },
      onStored: () => {
        if (this.#transport.storedAll?.()) this.storedCount = ownCount(this.page);
        this.#hold?.recheck();
      },
    });
    this.#cancelWait = relay ? after(JOIN_MS, () => this.#setState('local')) : () => {};
  }

  /** Something that was written here is not in the room yet. */
  get hasUnstored(): boolean {
    return ownCount(this.page) > this.storedCount;
  }

  close(): void {
    this.presence.close();
    this.#isClosed = true;
    this.#gate.close();
    this.#cancelWait();
    this.#stop();
    this.#transport.close();
    const { page } = this;
    setTimeout(() => page.free());
  }

  get #isOpen(): boolean {
    return !this.#isClosed && (!this.#options.relay || this.#join.joined);
  }

  #setState(state: RoomState): void {
    if (this.#isClosed || state === this.state) return;
    this.state = state;
    this.#options.onState(state);
  }

  #follow(): void {
    this.page.keepHistory();
    this.#stop = this.page.onLocalUpdate((piece) => {
      if (this.#isOpen) this.#transport.sendUpdate(piece);
    });
  }

  /** What was written here since the seed comes along. */
  #putInPlace(next: PageDoc): void {
    const before = this.page;
    this.#stop();
    this.storedCount = ownCount(next);
    carryOver(before, next);
    this.page = next;
    this.#follow();
    this.#options.onPage(next);
    // Whoever shows it lets go of it first.
    setTimeout(() => before.free());
  }

  #merge(piece: Uint8Array): void {
    if (this.page.importUpdates(piece) === 'refused') {
      console.warn('[page] what somebody wrote cannot be read here');
    }
  }

  #take(bytes: Uint8Array): void {
    if (this.#isClosed || this.#gate.hold(bytes)) return;
    if (!this.#options.relay) return this.#merge(bytes);
    this.#hasHeard = true;
    this.#cancelWait();
    this.#join.take(bytes);
  }

  #greet(bytes: Uint8Array): void {
    if (this.#isClosed) return;
    this.presence.take(bytes);
    const newcomers = [...this.presence.others().keys()].filter((peer) => !this.#seen.has(peer));
    newcomers.forEach((peer) => this.#seen.add(peer));
    // A tab that was opened later lacks what was written before.
    if (!this.#options.relay && newcomers.length > 0) this.#sendAll();
  }

  #ready(): void {
    const { relay, reread } = this.#options;
    if (relay) this.presence.forgetOthers();
    else if (reread && !this.#gate.started()) this.#gate.start(() => this.#sendAll());
    else this.#sendAll();
  }

  #sendAll(): void {
    this.#transport.sendUpdate(this.page.snapshot());
    this.presence.announce();
  }

  #giveUp(reason: string): void {
    this.#cancelWait();
    if (reason === 'over-budget') this.#setState('over-budget');
    else if (!this.#hasHeard) this.#setState('local');
  }

  #adopt(copy: Uint8Array): void {
    const next = PageDoc.open(copy);
    if (next) this.#putInPlace(next);
    else this.#stopUnreadable();
  }

  #stopUnreadable(): void {
    this.#setState('unreadable');
    this.#transport.close();
  }

  #resend(since: Uint8Array): void {
    for (const piece of this.page.exportUpdatePieces(since)) this.#transport.sendUpdate(piece);
  }

  #openJoin(): RelayJoin {
    const { reader, commenter, reread } = this.#options;
    return createRelayJoin({
      maySeed: () => !reader?.() && !commenter?.(),
      version: () => this.page.versionVector(),
      isAdoptable: (copy) => isCopyOf(PAGE, copy),
      adopt: (copy) => this.#adopt(copy),
      snapshot: () => {
        // An empty room is filled with what is stored now, not with what was read a while ago.
        if (reread && !this.#gate.started()) this.#gate.start(() => this.#join.localReady());
        return this.#gate.waiting() ? null : this.page.snapshot();
      },
      send: (bytes) => this.#transport.sendUpdate(bytes),
      resend: (since) => this.#resend(since),
      merge: (bytes) => this.#merge(bytes),
      ...(this.#hold && { hold: this.#hold }),
      onJoined: () => this.#goLive(),
      onUnreadable: () => this.#stopUnreadable(),
    });
  }

  #openHold(wait: Timer): CopyHold {
    return createCopyHold({
      copies: relayCopyView({ copyHolds, copyIsLight, copyVersion }),
      adopt: (copy) => {
        this.#adopt(copy);
        this.#goLive();
      },
      localVersion: () => this.page.versionVector(),
      durable: () => this.#transport.storedAll?.() ?? true,
      onHeld: (held) => this.#options.onHeld?.(held),
      wait,
      resend: (since) => this.#resend(since),
    });
  }

  #goLive(): void {
    this.#setState('live');
    this.presence.announce();
  }
}

const ownCount = ({ document }: PageDoc) => countOf(document.loro, document.peer);
