import type { DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { DraftStore } from '../drafts/draftStore.ts';
import { untrack } from 'svelte';
import { ComposerDraft, type OtherWindows } from './composerDraft.svelte.ts';
import { keepWords, keysOfKeptWords } from './keptWords.ts';

const NO_OTHERS: OtherWindows = { inTurn: (_, change) => change(), tellChanged() {} };

/** What a person has written in the composers of a page and not sent, each known by its draft's key. */
export class ComposerDrafts {
  readonly #store: DraftStore;
  readonly #others: OtherWindows;
  readonly #drafts = new Map<string, ComposerDraft>();
  #latest: ComposerDraft | undefined;

  constructor(store: DraftStore, others: OtherWindows = NO_OTHERS) {
    this.#store = store;
    this.#others = others;
  }

  /** A composer that opens for the first time goes on with the settings of the last one. */
  of(key: string): ComposerDraft {
    const settings = untrack(() => this.#latest?.options);
    const draft = this.#drafts.get(key) ?? this.#open(key, settings);
    this.#latest = draft;
    return draft;
  }

  /** Goes on storing what the tab kept of the page before this one. */
  resume(): void {
    for (const key of keysOfKeptWords()) void (this.#drafts.get(key) ?? this.#open(key)).save();
  }

  /** What stands in a composer may have been sent from elsewhere, or gone on with. */
  async readAgain(key: string): Promise<void> {
    const draft = this.#drafts.get(key);
    if (draft?.hasContent) await draft.read();
  }

  /** Stores whatever is not stored yet; `leaving` when the page may be gone at any moment. */
  async save(leaving = false): Promise<void> {
    await Promise.all(Array.from(this.#drafts.values(), (draft) => draft.save(leaving)));
  }

  /** Moves what was written to another composer, when its own is no more. Answers whether there was any. */
  moveWords(from: string, to: string): boolean {
    const draft = this.#drafts.get(from);
    const text = draft?.text ?? '';
    draft?.forget();
    if (text.trim() === '') return false;
    this.of(to).putIn({ text });
    return true;
  }

  /** For a page that is no longer the person's who wrote. */
  forget(): void {
    for (const draft of this.#drafts.values()) draft.forget();
    for (const key of keysOfKeptWords()) keepWords(key, null);
  }

  #open(key: string, settings?: DraftOptions): ComposerDraft {
    const draft = new ComposerDraft(this.#store, this.#others, key, settings);
    this.#drafts.set(key, draft);
    return draft;
  }
}
