import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { freshPeer } from '@dovrane/engines/together/peers.ts';
import { getProfile } from '#lib/bridge/account/accountStores.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import type { PendingWriter } from '#lib/bridge/saving/pendingWriter.ts';
import { identityFromAccount } from '#lib/collab/presence.ts';
import { socketTransport } from '#lib/collab/roomSocket.ts';
import {
  broadcastTransport,
  type RoomHandlers,
  type RoomTransportFactory,
} from '#lib/collab/roomTransport.ts';
import { forgetTickets, webRoomGrant, webTicketProvider } from '#lib/collab/syncTickets.ts';
import { TICKET_REFUSED, type RoomGrant } from '#lib/collab/ticketBroker.ts';
import type { SaveState } from '../../stage.ts';
import { PageRoomSession } from './pageRoomSession.svelte.ts';
import { putPage } from './putPage.ts';
import { readPageManifest, type PageManifest } from './readPageManifest.ts';
import { savePageAlone } from './savingAlone.ts';

interface LivePageOptions {
  artifactId: string;
  /** Whether this person may change the page; a room may say otherwise. */
  canWrite: boolean;
  /** Null once it is closed. */
  onpage(page: PageDoc | null, canWrite: boolean): void;
}

/** After a refusal the page is set up anew, so often and after such a time; then one works alone. */
const AGAIN_MS = [2000, 8000, 30_000];
/** A room that held for so long is one that works. */
const HELD_MS = 60_000;

/** All that reads and writes a web page together, fetched once a page is shown. */
const fetchPrograms = () =>
  Promise.all([
    import('@dovrane/engines/pages/loadPageDocument.ts').then((one) => one.loadPageDocument()),
    import('./openPageRoom.ts'),
    import('./unstored.ts'),
  ]);
type Programs = Awaited<ReturnType<typeof fetchPrograms>>;

/** A web page as this browser has it, in the room where it is written or, without one, alone. */
export class LivePage {
  session = $state.raw<PageRoomSession>();
  programs = $state.raw<Programs[0]>();
  canWrite = $state(false);
  failed = $state(false);
  isOverBudget = $state(false);
  /** No room lets this page in. */
  isAlone = $state(false);
  saveState = $state<SaveState>('saved');
  readonly me = identityFromAccount(getProfile()) ?? { name: '', color: '#5f564c' };

  readonly #options: LivePageOptions;
  #manifest: PageManifest | undefined;
  #grant: RoomGrant | undefined;
  #version = 0;
  #writer: PendingWriter | undefined;
  #refusals = 0;
  #openedAt = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isClosed = false;
  readonly #stopGuarding: () => void;

  constructor(options: LivePageOptions) {
    this.#options = options;
    this.#stopGuarding = guardUnsaved(() => this.#isInRoom && this.#hasUnstored);
    void this.open();
  }

  /** Reads the page and joins its room. What an earlier room has not stored comes along. */
  async open(): Promise<void> {
    this.failed = false;
    const { artifactId } = this.#options;
    const answers = await Promise.all([
      fetchPrograms(),
      readPageManifest(artifactId),
      webRoomGrant(artifactId),
    ]).catch((error: unknown) => console.warn('[page] its text does not open:', error));
    if (this.#isClosed) return;
    const [programs, manifest, grant] = answers ?? [];
    if (!programs || !manifest) {
      if (this.session) this.#openLater();
      else this.#fail();
      return;
    }
    try {
      this.#enter(programs, manifest, grant === TICKET_REFUSED ? undefined : (grant ?? undefined));
    } catch (error) {
      console.warn('[page] its text does not open:', error);
      this.#fail();
    }
  }

  #fail(): void {
    this.failed = true;
    this.#options.onpage(null, false);
  }

  /** There are others who could write in it, or will be. */
  get hasRoom(): boolean {
    return this.#grant !== undefined;
  }

  /** The others no longer see the person in a file. */
  leaveCode(): void {
    this.session?.room.presence.set({ ...this.me, path: null, anchor: null, head: null });
  }

  /** Has the page stored now, as a version of its own. */
  async saveNow(): Promise<void> {
    const page = this.session?.page;
    if (!page || !this.canWrite) return;
    if (!this.#isInRoom) return this.#writer?.flush();
    const epoch = this.#grant?.roomEpoch ?? 0;
    const answer = await putPage(this.#options.artifactId, page, this.#version, epoch);
    if (answer.ok) this.#version = answer.version;
  }

  /** What was written without a network is stored when it is back, also for whoever has left by then. */
  close(): void {
    this.#isClosed = true;
    clearTimeout(this.#timer);
    this.#options.onpage(null, false);
    void this.#writer?.dispose();
    this.#look();
  }

  #enter(programs: Programs, manifest: PageManifest, grant: RoomGrant | undefined): void {
    const [module, rooms, { unstoredIn, writeAgain }] = programs;
    const before = this.session?.room;
    const unstored = before ? unstoredIn(before.page, before.storedCount) : [];
    this.#dropWriter();
    this.session?.close();

    this.programs = module;
    this.#manifest = manifest;
    this.#version = manifest.head;
    this.#grant = grant;
    this.canWrite = grant?.canWrite ?? this.#options.canWrite;
    this.#openedAt = Date.now();
    const session = new PageRoomSession(rooms, {
      seed: module.PageDoc.seed(manifest.meta, manifest.files),
      peerId: freshPeer(),
      transport: this.#transportOf(grant),
      relay: grant !== undefined,
      reread: () => this.#reread(module),
      reader: () => grant !== undefined && !grant.canWrite && !grant.canComment,
      commenter: () => grant !== undefined && !grant.canWrite && grant.canComment,
      onpage: (page) => this.#follow(page),
      onstate: () => this.#look(),
    });
    this.session = session;
    this.leaveCode();
    this.#look();
    writeAgain(session.room.page, unstored);
    if (!grant) this.#openLater();
  }

  #transportOf(grant: RoomGrant | undefined): RoomTransportFactory {
    const { artifactId } = this.#options;
    if (!grant) return broadcastTransport(`page-room-${artifactId}`);
    const enter = socketTransport(
      grant.wsBase,
      grant.doc ?? artifactId,
      webTicketProvider(artifactId),
    );
    return (handlers: RoomHandlers) =>
      enter({
        ...handlers,
        onStored: () => {
          handlers.onStored?.();
          this.#look();
        },
        onGaveUp: (reason) => {
          handlers.onGaveUp?.(reason);
          if (reason === 'over-budget') this.isOverBudget = true;
          this.#openLater();
        },
      });
  }

  #openLater(): void {
    if (this.#isClosed) return;
    if (Date.now() - this.#openedAt > HELD_MS) this.#refusals = 0;
    const wait = AGAIN_MS[this.#refusals];
    this.#refusals += 1;
    this.isAlone = wait === undefined;
    this.#look();
    if (wait === undefined) return;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => void this.#tryRoom(), wait);
  }

  /** Without a room there is no reason to begin anew. */
  async #tryRoom(): Promise<void> {
    const { artifactId } = this.#options;
    forgetTickets(artifactId);
    const grant = await webRoomGrant(artifactId);
    if (this.#isClosed) return;
    if (grant === null || grant === TICKET_REFUSED) this.#openLater();
    else void this.open();
  }

  async #reread({ PageDoc }: Programs[0]): Promise<PageDoc | null> {
    const manifest = await readPageManifest(this.#options.artifactId);
    if (!manifest || manifest.head === this.#manifest?.head) return null;
    this.#manifest = manifest;
    this.#version = manifest.head;
    return PageDoc.seed(manifest.meta, manifest.files);
  }

  #follow(page: PageDoc): void {
    page.onLocalUpdate(() => {
      this.#writer?.schedule();
      this.#look();
    });
    if (!this.#isClosed) this.#options.onpage(page, this.canWrite);
  }

  get #isInRoom(): boolean {
    const state = this.session?.room.state;
    const writesOn = state === 'live' || state === 'joining' || state === 'rejoining';
    return this.#grant !== undefined && writesOn && !this.isAlone;
  }

  get #hasUnstored(): boolean {
    return this.session?.room.hasUnstored ?? false;
  }

  /** Who stores the page, and how far that is. */
  #look(): void {
    if (!this.session || !this.#manifest) return this.#leave();
    if (!this.canWrite) {
      this.saveState = 'readonly';
    } else if (this.#isInRoom) {
      this.#dropWriter();
      const isLive = this.session.room.state === 'live';
      this.saveState = this.#hasUnstored ? (isLive ? 'saving' : 'retrying') : 'saved';
    } else if (!this.#writer) {
      this.#writer = savePageAlone({
        artifactId: this.#options.artifactId,
        page: () => this.session?.page,
        manifest: this.#manifest,
        onStatus: (status) => {
          this.saveState = status;
          this.#leave();
        },
      });
      if (this.#hasUnstored) this.#writer.schedule();
    }
    this.#leave();
  }

  /** The room stores everything now. */
  #dropWriter(): void {
    this.#writer?.reset();
    void this.#writer?.dispose();
    this.#writer = undefined;
  }

  #leave(): void {
    const isDone = ['saved', 'readonly', 'refused'].includes(this.saveState);
    if (!this.#isClosed || !isDone) return;
    this.#stopGuarding();
    this.session?.close();
    this.session = undefined;
  }
}
