import { DECK } from '@dovrane/engines/deck/edit/held/heldDeck.ts';
import { copyVersion, isCopyOf } from '@dovrane/engines/together/copy.ts';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { createRelayJoin, type RelayJoin } from '@dovrane/engines/together/relayJoin.ts';
import { EMPTY_VERSION, versionHolds, type Version } from '@dovrane/engines/together/version.ts';
import { whenOnline } from '#lib/bridge/live/online.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { ENGINE_OUTDATED_EVENT } from '#lib/collab/engineHeader.ts';
import {
  followDeckRoom,
  type DeckRoomFollower,
  type DeckRoomPlace,
} from '#lib/collab/followDeckRoom.ts';
import { socketTransport } from '#lib/collab/roomSocket.ts';
import { broadcastTransport, type RoomTransport } from '#lib/collab/roomTransport.ts';
import { ticketBackoff, type RoomGrant, type TicketProvider } from '#lib/collab/ticketBroker.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { createDeckLiveSync, type DeckLiveSync } from './deckLiveSync.ts';
import { deckPeerId } from './deckPeerId.ts';
import type { DeckPeer } from './editorTogether.ts';
import { ownCount, roomVersion } from './ownChanges.ts';

interface Options {
  artifactId: string;
  files: Pick<AssetStore, 'syncToken'>;
  canWrite(): boolean;
  identity(): { name: string; color: string; id?: string } | undefined;
  /** The open one. */
  editor(): PresentationEditor | undefined;
  /** The controls around the editor show what it is like now. */
  syncUi(): void;
  /** The deck is joined to the others in another room, which has to be named when it is stored. */
  onMoved(): void;
  /** They work on another deck now, or on an older state of this one. */
  onOther(): void;
}

/** What comes within this time is taken together: when many write, each merging costs about the same. */
const GATHER_MS = 30;
const HEARTBEAT_MS = 15_000;
const AGAIN_MS = 30_000;

/** Joins the open deck to all others who have it open; without a relay, to the other tabs of this browser. */
export class DeckRoom {
  connection = $state<'connecting' | 'shared' | 'local'>('connecting');
  peers = $state.raw<readonly DeckPeer[]>([]);
  /** Why nobody lets this page in. */
  refusal = $state<string>();
  readonly sync: DeckLiveSync;
  readonly #options: Options;
  #transport: RoomTransport | undefined;
  /** Nothing while there is no relay. */
  #join: RelayJoin | undefined;
  #follower: DeckRoomFollower | undefined;
  #epoch: number | undefined;
  /** How many of the own changes the room has. */
  #stored = 0;
  /** What the room had that was left for another one. */
  #before: Version | undefined;
  /** Whatever an earlier visit brings comes too late. */
  #visit = new AbortController();
  #stopHeartbeat = () => {};
  #gathered: Uint8Array[] = [];
  #gathering: ReturnType<typeof setTimeout> | undefined;
  #takenAt = 0;
  #metAt = 0;

  constructor(options: Options) {
    this.#options = options;
    this.sync = createDeckLiveSync({
      live: options.editor,
      syncUi: options.syncUi,
      identity: options.identity,
      onPresence: () => {
        const transport = this.#transport;
        return transport && ((message) => transport.sendAwareness?.(message));
      },
      onOps: () => (this.#join && !this.#join.joined ? undefined : this.#send),
      onSyncRequest: () => undefined,
      setPeers: (peers) => {
        if (JSON.stringify(peers) !== JSON.stringify(this.peers)) this.peers = peers;
      },
      onImportRefused: () => () => this.#meetOther(),
      onChange: () => undefined,
      heartbeatMs: () => HEARTBEAT_MS,
    });
  }

  /** Of the room that the deck was joined to last; nothing without a relay. */
  get epoch(): number | undefined {
    return this.#epoch;
  }

  /** Something that was written here has not reached the room. */
  get hasUnstored(): boolean {
    return ownCount(this.#document) > this.#stored;
  }

  /** With the deck that has just been opened. */
  enter(): void {
    this.leave();
    const visit = new AbortController();
    this.#visit = visit;
    this.connection = 'connecting';
    this.refusal = undefined;
    const { editor, identity } = this.#options;
    const { name, color, id } = identity() ?? {};
    editor()?.core.setPeerId(deckPeerId());
    if (name !== undefined && color !== undefined) editor()?.setIdentity(name, color, id);
    const refuse = () => (this.refusal = 'engine-outdated');
    globalThis.addEventListener(ENGINE_OUTDATED_EVENT, refuse, { signal: visit.signal });
    void this.#find(visit.signal);
  }

  leave(): void {
    this.#visit.abort();
    this.#close();
    this.#epoch = undefined;
    this.connection = 'local';
    clearTimeout(this.#gathering);
    this.#gathering = undefined;
    this.#gathered = [];
    this.#stored = 0;
    this.#before = undefined;
    this.peers = [];
    this.sync.forget();
  }

  /** Somebody says that the room has begun anew. */
  recheck = async (): Promise<boolean> =>
    (await this.#follower?.recheck().catch(() => false)) ?? false;

  #close(): void {
    this.#stopHeartbeat();
    this.#transport?.close();
    this.#transport = undefined;
    this.#join = undefined;
  }

  get #document(): SharedDocument | undefined {
    return this.#options.editor()?.core.document;
  }

  readonly #send = (piece: Uint8Array): void => {
    if (this.#options.canWrite()) this.#transport?.sendUpdate(piece);
  };

  /** Asks until somebody lets the page in. Until then the tabs of this browser meet. */
  async #find(visit: AbortSignal): Promise<void> {
    for (let failures = 0; !visit.aborted; failures += 1) {
      const grant = await this.#options.files.syncToken().catch(() => null);
      if (visit.aborted) return;
      if (grant) return this.#enterRelay(grant);
      if (!this.#transport) this.#meetTabs();
      await new Promise((resolve) => setTimeout(resolve, ticketBackoff(failures)));
      await new Promise<void>((resolve) => void whenOnline(resolve));
    }
  }

  #meetTabs(): void {
    this.connection = 'local';
    this.#transport = broadcastTransport(`deck-room-${this.#options.artifactId}`)({
      onUpdate: (piece) => this.#gather(piece),
      onAwareness: (message) => {
        const known = this.peers.length;
        this.sync.receivePresence(message);
        // A tab that was opened later lacks what was written before.
        const copy = this.peers.length > known ? this.#document?.copy() : undefined;
        if (copy) this.#send(copy);
      },
      onReady: this.sync.publish,
    });
    this.#stopHeartbeat = this.sync.startHeartbeat();
  }

  #enterRelay({ wsBase, doc, roomEpoch, ticket }: RoomGrant & { ticket: string }): void {
    const room = { doc: doc ?? this.#options.artifactId, roomEpoch };
    const follower = followDeckRoom({
      initial: room,
      ask: this.#options.files.syncToken,
      onMove: (next) => this.#move(wsBase, next),
    });
    this.#follower = follower;
    let first: string | null = ticket;
    const another = follower.provider(room.doc);
    this.#connect(wsBase, room.doc, async () => {
      const own = first;
      first = null;
      return own ?? another();
    });
  }

  #move(wsBase: string, room: DeckRoomPlace): void {
    this.#before = roomVersion(this.#document, this.#stored);
    this.#follower?.moved(room);
    const ticket = this.#follower?.provider(room.doc);
    if (ticket) this.#connect(wsBase, room.doc, ticket);
  }

  #connect(wsBase: string, doc: string, ticket: TicketProvider): void {
    this.#close();
    this.connection = 'connecting';
    const join = this.#openJoin();
    this.#join = join;
    this.#transport = socketTransport(
      wsBase,
      doc,
      ticket,
    )({
      onSnapshot: (copy) => this.#takeCopy(copy),
      onUpdate: join.take,
      onAwareness: this.sync.receivePresence,
      // The relay tells who is there; some may have left while nobody could say so.
      onReady: () => this.#options.editor()?.core.presence.forgetOthers(),
      onStored: () => {
        if (this.#transport?.storedAll?.()) this.#stored = ownCount(this.#document);
      },
      onDrop: () => {
        join.dropped();
        this.connection = 'connecting';
      },
      onGaveUp: (reason) => void this.#giveUp(join, reason),
    });
    this.#stopHeartbeat = this.sync.startHeartbeat();
  }

  async #giveUp(join: RelayJoin, reason: string): Promise<void> {
    this.sync.roomClosed();
    if ((await this.recheck()) || this.#join !== join) return;
    this.#close();
    this.#epoch = undefined;
    this.connection = 'local';
    this.refusal = reason;
  }

  #openJoin(): RelayJoin {
    return createRelayJoin({
      maySeed: this.#options.canWrite,
      version: () => this.#document?.version() ?? null,
      isAdoptable: (copy) => isCopyOf(DECK, copy),
      // A copy for readers is merged too. That of another deck is refused, and the stored one is read again.
      adopt: (copy) => this.#gather(copy),
      snapshot: () => this.#document?.copy() ?? null,
      send: this.#send,
      resend: (version) => {
        // All of it goes now.
        this.#options.editor()?.collabDelta();
        this.#document?.piecesSince(version).forEach(this.#send);
      },
      merge: (bytes) => this.#gather(bytes),
      onJoined: () => {
        const before = this.#epoch;
        this.#epoch = this.#follower?.room.roomEpoch;
        if (before !== undefined && before !== this.#epoch) this.#options.onMoved();
        this.connection = 'shared';
        this.sync.publish();
      },
      onUnreadable: () => this.#transport?.stopImportRefused?.('unreadable'),
    });
  }

  /** The room has another deck. What is stored is read again; when that does not help, the person goes on alone. */
  #meetOther(): void {
    const isAgain = Date.now() - this.#metAt < AGAIN_MS;
    this.#metAt = Date.now();
    if (isAgain) this.#transport?.stopImportRefused?.('another deck');
    else this.#options.onOther();
  }

  #takeCopy(copy: Uint8Array): void {
    const before = this.#before;
    this.#before = undefined;
    // It goes on from an older state: what came after that must not return with this page.
    if (before && !versionHolds(copyVersion(copy) ?? EMPTY_VERSION, before)) {
      return this.#options.onOther();
    }
    this.#takeAll();
    this.#join?.take(copy);
    this.#takeAll();
  }

  #gather(bytes: Uint8Array): void {
    this.#gathered.push(bytes);
    this.#takeSoon(this.#takenAt + GATHER_MS - performance.now());
  }

  /** What others do waits while something is dragged here: it would fall from the hand. */
  #takeSoon(wait: number): void {
    if (this.#gathering) return;
    if (wait <= 0 && !this.#options.editor()?.input.isBusy) return this.#takeAll();
    const again = () => {
      this.#gathering = undefined;
      this.#takeSoon(0);
    };
    this.#gathering = setTimeout(again, Math.max(wait, 0) || GATHER_MS);
  }

  #takeAll(): void {
    clearTimeout(this.#gathering);
    this.#gathering = undefined;
    this.#takenAt = performance.now();
    const gathered = this.#gathered;
    this.#gathered = [];
    if (gathered.length > 0) this.sync.receiveOps(...gathered);
  }
}
