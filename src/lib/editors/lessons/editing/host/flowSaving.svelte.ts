import { lessonInEntry } from '@dovrane/engines/lessons/flow/lesson.ts';
import { FlowCollabDoc } from '@dovrane/engines/lessons/together/flowCollabDoc.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { reconcileFlow } from '@dovrane/engines/lessons/together/reconcileFlow.ts';
import type { Version } from '@dovrane/engines/together/version.ts';
import type { SaveState } from '#lib/artifacts/stage.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import type { AssetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import { createPendingWriter, type PendingWriter } from '#lib/bridge/saving/pendingWriter.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import type { FlowCollabRoom } from '../live/flowCollabRoom.svelte.ts';
import type { PutFlow } from './putFlowEntry.ts';

/** As much of the room as it takes. */
type SavedRoom = Pick<FlowCollabRoom, 'held' | 'unstored' | 'state' | 'stores' | 'storeAlone'>;

interface SavingOptions {
  room: SavedRoom;
  put: PutFlow;
  files: Pick<AssetStore, 'readAsset'>;
  /** Of the file with which the lesson was opened. */
  etag: string | null;
}

/**
 * How far a lesson is stored. In its room the service does that. Where no room can be reached, the page stores the lesson itself;
 * what others have stored meanwhile is merged into it, and nobody is asked.
 */
export class FlowSaving {
  status = $state<SaveState>('saved');

  readonly #options: SavingOptions;
  #writer: PendingWriter | undefined;
  #scheduled: Uint8Array | undefined;
  /** What the document was when it was last the same as the file. */
  #stored: Version | undefined;

  constructor(options: SavingOptions) {
    this.#options = options;
  }

  /** Whenever something has changed in the room. */
  look(): void {
    const { room } = this.#options;
    const { held, unstored, stores, state } = room;
    if (!held) return;
    if (unstored.length === 0) this.#stored = held.document.version();
    if (stores) {
      this.#dropWriter();
      const isAway = state === 'rejoining';
      this.status = unstored.length === 0 ? 'saved' : isAway ? 'retrying' : 'saving';
    } else if (unstored.length > 0) this.#writeAlone(unstored.at(-1));
  }

  /** What is left is stored before the room is given back; settles after the first try. */
  async close(): Promise<void> {
    await this.#writer?.dispose();
  }

  saveNow = (): Promise<void> | undefined => this.#writer?.flush();

  #writeAlone(last: Uint8Array | undefined): void {
    if (last === this.#scheduled) return;
    this.#scheduled = last;
    this.#writer ??= createPendingWriter({
      initialEtag: this.#options.etag,
      // What is sent is read when it goes, together with how far that is.
      getBytes: async () => (this.#options.room.held ? new Uint8Array() : null),
      put: (_, etag) => this.#put(etag),
      onStatus: (status) => {
        // What a dropped one says of its end is not how far the room is.
        if (this.#writer) this.status = status;
      },
      onConflict: () => void this.#merge(),
    });
    this.#writer.schedule();
  }

  async #put(etag: string | null): Promise<AssetWriteOutcome> {
    const { room, put } = this.#options;
    const { held } = room;
    if (!held) return { kind: 'ok', etag, changed: false };
    const version = held.document.version();
    const bytes = new TextEncoder().encode(held.toFlowJson());
    const { outcome } = await room.storeAlone(async () => {
      const outcome = await put(bytes, etag, document.visibilityState === 'hidden');
      return { ok: outcome.kind === 'ok', outcome };
    });
    if (outcome.kind === 'ok') this.#stored = version;
    return outcome;
  }

  /** Lays on the lesson here what has changed in the file since both were the same. */
  async #merge(): Promise<void> {
    const { room, files } = this.#options;
    const writer = this.#writer;
    try {
      const file = await files.readAsset(LESSON_FILE);
      const newer = file && lessonInEntry(jsonIn(new TextDecoder().decode(file)));
      const { held } = room;
      if (room.stores || !file || !newer || !held || !this.#stored) {
        return writer?.rebase(writer.getEtag());
      }
      const then = new FlowCrdt(held.document.branch(this.#stored));
      const doc = new FlowCollabDoc(then);
      reconcileFlow(doc, newer, { isWhole: true });
      for (const piece of then.document.piecesSince(this.#stored)) held.document.add(piece);
      doc.free();
      then.free();
      writer?.rebase(await sha256Hex(file));
    } catch (error) {
      console.warn('[lessons] what others have stored cannot be read yet:', error);
      // The next try asks again.
      writer?.rebase(writer.getEtag());
    }
  }

  /** The room stores everything now. */
  #dropWriter(): void {
    const writer = this.#writer;
    this.#writer = undefined;
    writer?.reset();
    void writer?.dispose();
    this.#scheduled = undefined;
  }
}
