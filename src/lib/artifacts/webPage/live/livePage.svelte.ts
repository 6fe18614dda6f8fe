import type { PagePeer } from '@dovrane/engines/pages/fileBindings.ts';
import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { getProfile } from '#lib/bridge/account/accountStores.ts';
import type { PendingWriter } from '#lib/bridge/saving/pendingWriter.ts';
import { followPeople, identityFromAccount, type PresencePeer } from '#lib/collab/presence.ts';
import { relayRoad } from '#lib/collab/relayRoad.ts';
import { webRoomGrant } from '#lib/collab/syncTickets.ts';
import type { SaveState } from '../../stage.ts';
import type { PageRoom } from './openPageRoom.ts';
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

/** Somebody else who has the page open. */
export type PageGuest = PresencePeer & Pick<PagePeer, 'path'>;

/** All that reads and writes a web page together, fetched once a page is shown. */
const fetchPrograms = () =>
  Promise.all([
    import('@dovrane/engines/pages/loadPageDocument.ts').then((one) => one.loadPageDocument()),
    import('./openPageRoom.ts'),
  ]);
type Programs = Awaited<ReturnType<typeof fetchPrograms>>;

/** A web page as this browser has it, in the room where it is written or, without one, alone. */
export class LivePage {
  room = $state.raw<PageRoom>();
  guests = $state.raw<readonly PageGuest[]>([]);
  canWrite = $state(false);
  failed = $state(false);
  saveState = $state<SaveState>('saved');
  readonly me = identityFromAccount(getProfile()) ?? { name: '', color: '#5f564c' };

  readonly #options: LivePageOptions;
  #manifest: PageManifest | undefined;
  #shown: PageDoc | undefined;
  #writer: PendingWriter | undefined;
  /** The last piece that the writer knows of. */
  #scheduled: Uint8Array | undefined;
  #isClosed = false;

  constructor(options: LivePageOptions) {
    this.#options = options;
    void this.open();
  }

  /** Reads the page and joins its room. */
  async open(): Promise<void> {
    this.failed = false;
    const { artifactId } = this.#options;
    // So that the room has its ticket once the page is read.
    void webRoomGrant(artifactId);
    try {
      const [programs, manifest] = await Promise.all([
        fetchPrograms(),
        readPageManifest(artifactId),
      ]);
      if (this.#isClosed) return;
      if (!manifest) throw new Error('Its files cannot be read');
      this.#enter(programs, manifest);
    } catch (error) {
      console.warn('[page] its text does not open:', error);
      this.failed = !this.#isClosed;
    }
  }

  /** The others no longer see the person in a file. */
  leaveCode(): void {
    this.room?.seats.set({ ...this.me, path: null, anchor: null, head: null });
  }

  /** Has the page stored now, as a version of its own. */
  async saveNow(): Promise<void> {
    const { room, canWrite } = this;
    if (!room || !this.#manifest || !canWrite) return;
    if (!room.stores) return this.#writer?.flush();
    const epoch = room.road?.grant?.roomEpoch ?? 0;
    await putPage(this.#options.artifactId, room.page, this.#manifest.head, epoch);
  }

  /** What was written without a network is stored when it is back, also for whoever has left by then. */
  close(): void {
    this.#isClosed = true;
    this.#options.onpage(null, false);
    void this.#writer?.dispose();
    this.#look();
  }

  #enter([{ PageDoc }, { openPageRoom }]: Programs, manifest: PageManifest): void {
    const { artifactId } = this.#options;
    const seed = ({ meta, files }: PageManifest) => PageDoc.seed(meta, files);
    const room = openPageRoom({
      artifactId,
      seed: seed(manifest),
      connect: relayRoad(artifactId, { tabs: `page-room-${artifactId}` }),
      reread: async () => {
        const newer = await readPageManifest(artifactId);
        if (!newer || newer.head === this.#manifest?.head) return null;
        this.#manifest = newer;
        return seed(newer);
      },
      onChange: () => this.#look(),
    });
    this.#manifest = manifest;
    this.room = room;
    followPeople(
      room.seats,
      ({ path }) => ({ path }),
      (guests) => (this.guests = guests),
    );
    this.leaveCode();
    this.#look();
  }

  /** What is written in, by whom it is stored, and how far that is. */
  #look(): void {
    const { room } = this;
    if (!room?.held) return;
    this.#show(room.held, room.road?.grant?.canWrite ?? this.#options.canWrite);
    const hasUnstored = room.unstored.length > 0;
    if (!this.canWrite) {
      this.saveState = 'readonly';
    } else if (room.stores) {
      this.#dropWriter();
      const isAway = room.state === 'rejoining';
      this.saveState = !hasUnstored ? 'saved' : isAway ? 'retrying' : 'saving';
    } else if (hasUnstored) {
      this.#writeAlone(room);
    } else if (!this.#writer) {
      this.saveState = 'saved';
    }
    this.#leave();
  }

  #show(page: PageDoc, canWrite: boolean): void {
    if (this.#isClosed || (page === this.#shown && canWrite === this.canWrite)) return;
    this.#shown = page;
    this.canWrite = canWrite;
    this.#options.onpage(page, canWrite);
  }

  #writeAlone(room: PageRoom): void {
    const last = room.unstored.at(-1);
    if (!this.#manifest || last === this.#scheduled) return;
    this.#scheduled = last;
    this.#writer ??= savePageAlone({
      artifactId: this.#options.artifactId,
      room,
      manifest: this.#manifest,
      onStatus: (status) => {
        // What a dropped one says of its end is not how far the room is.
        if (!this.#writer) return;
        this.saveState = status;
        this.#leave();
      },
    });
    this.#writer.schedule();
    if (this.#isClosed) void this.#writer.dispose();
  }

  /** The room stores everything now. */
  #dropWriter(): void {
    const writer = this.#writer;
    this.#writer = undefined;
    writer?.reset();
    void writer?.dispose();
    this.#scheduled = undefined;
  }

  #leave(): void {
    const isDone = ['saved', 'readonly', 'refused'].includes(this.saveState);
    if (this.#isClosed && isDone) this.room?.close();
  }
}
