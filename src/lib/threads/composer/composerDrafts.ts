import type { DraftStore } from '../drafts/draftStore.ts';
import { untrack } from 'svelte';
import { ComposerDraft } from './composerDraft.svelte.ts';

/** What a person has written in the composers of a page and not sent, each known by its draft's key. */
export class ComposerDrafts {
  readonly #store: DraftStore;
  readonly #drafts = new Map<string, ComposerDraft>();
  #latest: ComposerDraft | undefined;

  constructor(store: DraftStore) {
    this.#store = store;
  }

  /** A composer that opens for the first time goes on with the settings of the last one. */
  of(key: string): ComposerDraft {
    const settings = untrack(() => this.#latest?.options);
    const draft = this.#drafts.get(key) ?? new ComposerDraft(this.#store, key, settings);
    this.#drafts.set(key, draft);
    this.#latest = draft;
    return draft;
  }

  /** Stores whatever is not stored yet; `leaving` when the page may be gone at any moment. */
  async save(leaving = false): Promise<void> {
    await Promise.all(Array.from(this.#drafts.values(), (draft) => draft.save(leaving)));
  }

  /** For a page that is no longer the person's who wrote. */
  forget(): void {
    for (const draft of this.#drafts.values()) draft.forget();
  }
}
