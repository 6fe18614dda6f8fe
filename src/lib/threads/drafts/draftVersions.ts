import { ANY_VERSION } from '#lib/bridge/channels/drafts.ts';

interface Write {
  /** The version that it writes over; null when it creates the draft. */
  replaces: string | null;
  /** No other write of the draft has begun since. */
  isLatest: () => boolean;
  end: () => void;
}

/** The version of each draft that is stored, as far as a page knows. */
export class DraftVersions {
  readonly #etags = new Map<string, string>();
  readonly #writes = new Map<string, { begun: number; open: number }>();

  get(key: string): string | null {
    return this.#etags.get(key) ?? null;
  }

  set(key: string, etag: string | null): void {
    if (etag === null) this.#etags.delete(key);
    else this.#etags.set(key, etag);
  }

  /** A write begins, perhaps before the last one has been answered. */
  beginWrite(key: string): Write {
    const writes = this.#writes.get(key) ?? { begun: 0, open: 0 };
    this.#writes.set(key, writes);
    // Nobody knows yet which version an open write makes.
    const replaces = writes.open > 0 ? ANY_VERSION : this.get(key);
    writes.begun += 1;
    writes.open += 1;
    const turn = writes.begun;
    return {
      replaces,
      isLatest: () => writes.begun === turn,
      end: () => void (writes.open -= 1),
    };
  }
}
