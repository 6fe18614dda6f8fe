import type { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { cutPieces } from '@dovrane/engines/deck/edit/together/updates.ts';

type Changing = Pick<CrdtPresentation, 'oplogVvBytes' | 'exportUpdatesFrom' | 'exportUpdatePieces'>;

/** Knows what was changed in a deck and not told to the others yet. */
export class CollabDeltaTracker {
  readonly #deck: () => Changing;
  /** What they know already. */
  #known: Uint8Array | undefined;

  constructor(deck: () => Changing) {
    this.#deck = deck;
  }

  /** Whatever the deck holds now is no news. */
  opened(): void {
    this.#known = this.#deck().oplogVvBytes();
  }

  /** Null when there is nothing to tell. */
  delta(): Uint8Array | null {
    return this.#since((known) => this.#deck().exportUpdatesFrom(known));
  }

  /** The same, cut as it travels. */
  pieces(): Uint8Array[] | null {
    return this.#since((known) => cutPieces(this.#deck().exportUpdatePieces(known)));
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
    const now = this.#deck().oplogVvBytes();
    const known = this.#known;
    return (
      known !== undefined &&
      !(known.length === now.length && known.every((byte, at) => byte === now[at]))
    );
  }
}
