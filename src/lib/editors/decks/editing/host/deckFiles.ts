import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { holdSource } from '@dovrane/engines/deck/edit/save/sources.ts';
import { sourceOf } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { isOutside, OUTSIDE } from '@dovrane/engines/deck/read/references.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { assetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import { COMPOSITION_FILE, DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import type { UploadMedia } from '../editorOptions.ts';

/** The files of a deck: what was changed in it, the `.pptx` that it began with, and its pictures and films. */
export class DeckFiles {
  readonly #store: AssetStore;
  /** What decks began with, until it is stored, and the digests of what is. */
  readonly #held = new Map<string, Uint8Array>();
  readonly #stored = new Set<string>();
  readonly #storing = new Map<string, Promise<void>>();

  constructor(store: AssetStore) {
    this.#store = store;
  }

  /** The stored deck; null when there is none yet. */
  read = (): Promise<Uint8Array | null> => this.#store.readAsset(DECK_FILE);

  /** The `.pptx` of slides that were laid out as objects; undefined where there are none. */
  async composed(): Promise<Uint8Array | undefined> {
    const file = await this.#store.readAsset(COMPOSITION_FILE);
    if (!file) return undefined;
    const { placedFile } = await import('@dovrane/engines/deck/composition/placing/placer.ts');
    const composition: unknown = JSON.parse(new TextDecoder().decode(file));
    return (await placedFile(composition, { imageRef: true })).pptx;
  }

  /** Hands the engine what a stored deck needs beside it; it has that of the deck that is open. */
  async prepare(deck: Uint8Array, open?: OpenDeck): Promise<void> {
    const sha256 = sourceIn(deck);
    if (sha256 === '') return;
    if ((await open?.digest) !== sha256) {
      const source = await this.#store.readAsset(sourceFile(sha256));
      if (!source) throw new Error(`${sourceFile(sha256)} is gone`);
      await holdSource(source);
    }
    this.#stored.add(sha256);
  }

  /** An open deck can be written from now on. */
  async hold(deck: OpenDeck): Promise<void> {
    const { sha256, bytes } = await sourceOf(deck);
    if (!this.#stored.has(sha256)) this.#held.set(sha256, bytes);
  }

  /** Somebody has begun to change the deck: what it needs is stored now, since a page that closes has no time for it. */
  begin(): void {
    for (const sha256 of this.#held.keys()) {
      // The next save tries again, and tells.
      this.#storeSource(sha256).catch((error: unknown) => console.warn('[slides]', error));
    }
  }

  #storeSource(sha256: string): Promise<void> {
    const store = async () => {
      const source = this.#held.get(sha256);
      if (source) await this.#keep(new Blob([new Uint8Array(source)]), sourceFile);
      this.#held.delete(sha256);
      this.#stored.add(sha256);
    };
    const storing = this.#storing.get(sha256) ?? store();
    this.#storing.set(sha256, storing);
    return storing.finally(() => this.#storing.delete(sha256));
  }

  /** No deck is stored before what it needs. */
  writeAsset: AssetStore['writeAsset'] = async (path, deck, ...how) => {
    const sha256 = sourceIn(deck);
    if (this.#held.has(sha256)) await this.#storeSource(sha256);
    return this.#store.writeAsset(path, deck, ...how);
  };

  uploadMedia: UploadMedia = async (file) => {
    const ending = /\.(\w+)$/.exec(file.name)?.[1] ?? file.type.replace(/^.*[/.-]/, '');
    try {
      const name = await this.#keep(
        file,
        (sha256) => OUTSIDE + sha256 + `.${ending.toLowerCase()}`,
      );
      return { ok: true, name };
    } catch (error) {
      console.warn('[slides] a file could not be stored:', error);
      return { ok: false };
    }
  };

  resolveMedia = (name: string): string | null =>
    isOutside(name) ? this.#store.mediaUrl(name) : null;

  async #keep(file: Blob, pathOf: (sha256: string) => string): Promise<string> {
    const bytes = await file.arrayBuffer();
    const answer = await getBridge().invoke('attachment:upload', { bytes, mimeType: file.type });
    if (!answer.ok) throw new Error(answer.error);
    const { sha256 } = answer.attachment;
    const path = pathOf(sha256);
    const outcome = assetWriteOutcome(await this.#store.placeAsset(path, sha256));
    if (outcome.kind !== 'ok') throw new Error(`${path} was not stored: ${outcome.kind}`);
    return path;
  }
}
