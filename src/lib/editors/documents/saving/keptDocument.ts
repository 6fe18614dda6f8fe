import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { KeptWork, leftWork, type WorkPlace } from '#lib/bridge/saving/keptWork.ts';
import type { FileSaving } from '../../saving/fileSaving.svelte.ts';
import { untilLoaded } from '../untilLoaded.ts';
import { keptRow, type KeptBase, type KeptRow, type LeftDocument } from './leftDocument.ts';

/** On its own page a document saves itself, beside a conversation when the person says so. */
type Saving = Pick<FileSaving, 'isUnsaved' | 'versions' | 'goOnWith'>;

/** What is written in a document and the service does not have yet, as this device keeps it. */
export class KeptDocument {
  readonly #place: WorkPlace;
  readonly #work: KeptWork;
  readonly #saving: () => Saving;
  #open: { file: Uint8Array; document: SharedDocument } | undefined;
  #stopHearing = () => {};
  #last = 0;
  /** The device has the file, from which the pieces go on. */
  #hasBase = false;
  #soon: ReturnType<typeof setTimeout> | undefined;
  /** The keys of those that the service may have. */
  readonly #versions = new Map<string, number>();
  /** How far the document was when a file was made of it. */
  #madeAt = new WeakMap<Uint8Array, Uint8Array>();
  /** What comes back now stays with the tab that is gone until it is kept for this one. */
  #back: LeftDocument | undefined;
  #stored: PromiseWithResolvers<void> | undefined;
  #isShown = false;
  #isLeft = false;

  constructor(place: WorkPlace, saving: () => Saving) {
    this.#place = place;
    this.#work = new KeptWork(place);
    this.#saving = saving;
  }

  /** One can write in this file from now on. */
  follow(file: Uint8Array, document: SharedDocument): void {
    this.#stopHearing();
    this.#open = { file, document };
    this.#madeAt = new WeakMap();
    this.#hasBase = false;
    this.#stopHearing = document.onPiece((piece) => {
      if (this.#hasBase) this.#keep(piece);
      // Whoever types does not wait for it.
      else this.#soon ??= setTimeout(() => this.#begin());
    });
    // It holds what is not stored.
    this.#begin();
  }

  /** The editor has let go of its document. */
  pause(): void {
    this.#stopHearing();
    this.#open = undefined;
  }

  get version(): Uint8Array | undefined {
    return this.#open?.document.version();
  }

  /** A file was made of the document with that version. */
  made(bytes: Uint8Array | null, version: Uint8Array | undefined): Uint8Array | null {
    if (bytes && version) this.#madeAt.set(bytes, version);
    return bytes;
  }

  /** Something was sent, or answered. */
  changed(): void {
    if (this.#saving().isUnsaved) return this.#keepVersions();
    clearTimeout(this.#soon);
    this.#soon = undefined;
    if (this.#hasBase) this.#work.confirmAll();
    this.#hasBase = false;
    this.#stored?.resolve();
    if (this.#isLeft) void this.#work.leave();
  }

  /**
   * What tabs that are gone had written, one after the other, once nothing waits here. Until `onFree`, words that are
   * typed should wait: in the same paragraph, the person would be asked which of their own texts counts.
   */
  async bringBack(unreadable: string, onFree: () => void): Promise<void> {
    const all = await leftWork(this.#place, keptRow);
    const loaded =
      all.length > 0
        ? await untilLoaded(loadBringing, { isOver: () => this.#isLeft, onLate: onFree })
        : undefined;
    for (const left of all) {
      const [now] = this.#saving().versions;
      const opened = await loaded?.openLeft(left, now?.bytes, unreadable);
      await this.#allStored();
      if (!loaded || !opened || this.#isLeft) left.letGo();
      else if (opened === 'known') this.#work.takeOver(left);
      else {
        this.#back = left;
        this.#isShown = false;
        this.#saving().goOnWith(opened.bytes, opened.versions);
        loaded.tellWordsBack();
      }
      onFree();
    }
    onFree();
  }

  /** The editor has opened its file. */
  shown(): void {
    this.#isShown = true;
    this.#stored?.resolve();
  }

  /** The editor goes, and what it has not stored stays here until that is done. */
  close(): void {
    if (this.#soon !== undefined) this.#begin();
    this.pause();
    this.#isLeft = true;
    this.#stored?.resolve();
    if (!this.#saving().isUnsaved) void this.#work.leave();
  }

  /** The same where nothing saves any more: it is for the next opening. */
  leave(): void {
    this.close();
    this.#back?.letGo();
    void this.#work.leave();
  }

  async #allStored(): Promise<void> {
    while (!this.#isLeft && (!this.#isShown || this.#saving().isUnsaved)) {
      this.#stored = Promise.withResolvers();
      await this.#stored.promise;
    }
  }

  #begin(): void {
    clearTimeout(this.#soon);
    this.#soon = undefined;
    // Some pieces say nothing new, such as places that stay with their letters.
    if (!this.#open || !this.#saving().isUnsaved) return;
    const { file, document } = this.#open;
    this.#hasBase = true;
    this.#work.confirmAll();
    this.#versions.clear();
    const base: KeptBase = { file, changes: document.copy() };
    this.#work.keepBase(base);
    this.#keepVersions();
    if (this.#back) this.#work.takeOver(this.#back);
    this.#back = undefined;
  }

  #keepVersions(): void {
    if (!this.#hasBase) return;
    const { versions } = this.#saving();
    const now = new Set(versions.map(({ etag }) => etag));
    const gone = [...this.#versions].filter(([etag]) => !now.has(etag));
    for (const [etag] of gone) this.#versions.delete(etag);
    for (const { etag, bytes } of versions) {
      if (this.#versions.has(etag)) continue;
      const at = this.#madeAt.get(bytes);
      const isOpened = bytes === this.#open?.file;
      this.#versions.set(etag, this.#keep({ etag, ...(at ? { at } : !isOpened && { bytes }) }));
    }
    this.#work.confirm(gone.map(([, key]) => key));
  }

  #keep(row: KeptRow): number {
    this.#last += 1;
    this.#work.keep(this.#last, row);
    return this.#last;
  }
}

async function loadBringing() {
  const [{ openLeft }, { tellWordsBack }, { loadTogether }] = await Promise.all([
    import('./openLeft.ts'),
    import('#lib/loading/tellWordsBack.ts'),
    import('@dovrane/engines/together/loroInPage.ts'),
  ]);
  await loadTogether();
  return { openLeft, tellWordsBack };
}
