import { DECK } from '@dovrane/engines/deck/edit/held/heldDeck.ts';
import type { DeckSeat } from '@dovrane/engines/deck/edit/together/deckPresence.ts';
import { copyHolds, copyVersion } from '@dovrane/engines/together/copy.ts';
import { versionHolds } from '@dovrane/engines/together/version.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { ENGINE_OUTDATED_EVENT } from '#lib/collab/engineHeader.ts';
import { relayRoad } from '#lib/collab/relayRoad.ts';
import { Room } from '#lib/collab/room.svelte.ts';
import type { RoomDocument } from '#lib/collab/roomContent.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { createDeckLiveSync, type DeckLiveSync } from './deckLiveSync.ts';
import { deckPeerId } from './deckPeerId.ts';
import type { DeckPeer } from './editorTogether.ts';

interface Options {
  artifactId: string;
  files: Pick<AssetStore, 'syncToken'>;
  identity(): { name: string; color: string; id?: string } | undefined;
  /** The open one. */
  editor(): PresentationEditor | undefined;
  /** The controls around the editor show what it is like now. */
  syncUi(): void;
  /** The deck is joined to the others in another room, which has to be named when it is stored. */
  onMoved(): void;
  /** They work on another deck now, or on an older state of this one. */
  onOther(): void;
  /** What a tab that is gone had written stands in the deck again, and not in its file. */
  onBack(): void;
  /** This copy goes on from what the open deck lacks: it can only be opened in its place. */
  onAhead(copy: Uint8Array): void;
}

const HEARTBEAT_MS = 15_000;

/** Brings each deck that is opened into the room of all who have it open. */
export class DeckRoom {
  peers = $state.raw<readonly DeckPeer[]>([]);
  readonly sync: DeckLiveSync;
  readonly #options: Options;
  #room = $state.raw<Room<RoomDocument, DeckSeat>>();
  #isOutdated = $state(false);
  #tellWhere: ((presence: Uint8Array) => void) | undefined;
  /** Of the room that the deck was joined to last. */
  #epoch: number | undefined;
  /** The stored deck was read again, and nobody has met the others since. */
  #hasMetOther = false;
  #stops: (() => void)[] = [];

  constructor(options: Options) {
    this.#options = options;
    this.sync = createDeckLiveSync({
      live: options.editor,
      syncUi: options.syncUi,
      identity: options.identity,
      onPresence: () => this.#tellWhere,
      // The room sends each change by itself, and asks for what is missing here.
      onOps: () => undefined,
      onSyncRequest: () => undefined,
      setPeers: (peers) => {
        if (JSON.stringify(peers) !== JSON.stringify(this.peers)) this.peers = peers;
      },
      onImportRefused: () => undefined,
      onChange: () => undefined,
      heartbeatMs: () => HEARTBEAT_MS,
    });
  }

  get connection(): 'connecting' | 'shared' | 'local' {
    const { state, road } = this.#room ?? {};
    if (state === 'joining' || state === 'rejoining') return 'connecting';
    return state === 'live' && road?.isRelay ? 'shared' : 'local';
  }

  /** Why nobody lets this page in. */
  get refusal(): string | undefined {
    if (this.#isOutdated) return 'engine-outdated';
    return this.connection === 'local' ? this.#room?.refusal : undefined;
  }

  /** Whoever stores the deck has merged it with what stands there; nothing where nobody merges. */
  get epoch(): number | undefined {
    return this.connection === 'local' ? undefined : this.#epoch;
  }

  get hasUnstored(): boolean {
    return (this.#room?.unstored.length ?? 0) > 0;
  }

  /**
   * All that was written here is in the file. A room says by itself what it has: until it has read the file, others may put
   * theirs in its place.
   */
  wasStored(): void {
    const room = this.#room;
    if (room && !room.stores) room.wasStored(room.unstored);
  }

  /** With the deck that has just been opened. */
  enter(): void {
    this.leave();
    const { artifactId, files, identity, editor } = this.#options;
    const live = editor();
    if (!live) return;
    const { core, input } = live;
    const { name, color, id } = identity() ?? {};
    core.setPeerId(deckPeerId());
    if (name !== undefined && color !== undefined) live.setIdentity(name, color, id);
    // The editor lets go of its deck itself.
    const { receiveOps: take, takeBack } = this.sync;
    const deck = { document: core.document, take, takeBack, free() {} };
    this.#room = new Room<RoomDocument, DeckSeat>(artifactId, {
      form: DECK,
      stored: () => deck,
      open: (copy) => this.#take(deck, copy),
      onBack: this.#options.onBack,
      seats: ({ send }) => {
        this.#tellWhere = (presence) => send(new Uint8Array(presence));
        return {
          ...core.presence,
          announce: this.sync.publish,
          take: (presence) => (this.sync.receivePresence(presence), true),
        };
      },
      isBusy: () => input.isBusy,
      connect: relayRoad(artifactId, { ask: files.syncToken, tabs: `deck-room-${artifactId}` }),
      onChange: () => this.#follow(),
    });
    const refuse = () => (this.#isOutdated = true);
    globalThis.addEventListener(ENGINE_OUTDATED_EVENT, refuse);
    this.#stops = [
      this.sync.startHeartbeat(),
      () => globalThis.removeEventListener(ENGINE_OUTDATED_EVENT, refuse),
    ];
  }

  leave(): void {
    for (const stop of this.#stops) stop();
    this.#stops = [];
    this.#room?.leave();
    this.#room = undefined;
    this.#tellWhere = undefined;
    this.#epoch = undefined;
    this.#isOutdated = false;
    this.peers = [];
    this.sync.forget();
  }

  /** Somebody says that the room has begun anew. */
  recheck = async (): Promise<boolean> => (await this.#room?.recheck()) ?? false;

  #follow(): void {
    const { connection } = this;
    if (connection === 'local') this.sync.roomClosed();
    if (connection !== 'shared') return;
    this.#hasMetOther = false;
    const before = this.#epoch;
    this.#epoch = this.#room?.road?.grant?.roomEpoch;
    if (before !== undefined && before !== this.#epoch) this.#options.onMoved();
  }

  /** Who only reads is given copies without their past. Others get one here when they cannot go on from what they have. */
  #take(deck: RoomDocument, copy: Uint8Array): RoomDocument | undefined {
    const { document } = deck;
    if (copyHolds(copy, document.version()) && this.sync.receiveOps(copy) !== 'refused') {
      const news = copyVersion(copy);
      if (news && !versionHolds(document.version(), news)) this.#options.onAhead(copy);
      return deck;
    }
    // Where the stored deck is no help either, the person goes on alone.
    if (this.#hasMetOther) return undefined;
    this.#hasMetOther = true;
    this.#options.onOther();
    return undefined;
  }
}
