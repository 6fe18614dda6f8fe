import { updatesSince } from '@dovrane/engines/deck/edit/together/updates.ts';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';

/** Knows what was changed in a deck and not told to the others yet. */
export class CollabDeltaTracker {
  readonly #deck: () => { document: SharedDocument };
  /** What they know already. */
  #known: Uint8Array | undefined;

  constructor(deck: () => { document: SharedDocument }) {
    this.#deck = deck;
  }

  /** Whatever the deck holds now is no news. */
  opened(): void {
    this.#known = this.#deck().document.version();
  }

  /** Null when there is nothing to tell. */
  delta(): Uint8Array | null {
    return this.#since((known) => updatesSince(this.#deck().document, known));
  }

  /** The same, cut as it travels. */
  pieces(): Uint8Array[] | null {
    return this.#since((known) => this.#deck().document.piecesSince(known));
  }

  /** Goes around what merges the changes of others: they are not told again. */
  received<Status extends string>(merge: () => Status): Status {
    const hasNews = this.#hasNews();
    const status = merge();
    if (status !== 'unchanged' && !hasNews) this.opened();
    return status;
  }

  #since<Told>(read: (known: Uint8Array) => Told): Told | null {
    if (!this.#known) this.opened();
    const known = this.#known;
    if (!known || !this.#hasNews()) return null;
    this.opened();
    return read(known);
  }

  #hasNews(): boolean {
    const now = this.#deck().document.version();
    const known = this.#known;
    return (
      known !== undefined &&
      !(known.length === now.length && known.every((byte, at) => byte === now[at]))
    );
  }
}
