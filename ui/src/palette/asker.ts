/** Something to run, or a place to go. */
export interface PaletteEntry {
  id: string;
  /** The id of a group; entries of no known group are left out. */
  group: string;
  label: string;
  hint?: string | undefined;
  shortcut?: string | undefined;
  href?: string | undefined;
  run?: (() => void) | undefined;
}

export type PaletteSource = Source<PaletteEntry>;

type Source<Entry> = (query: string, signal: AbortSignal) => Promise<readonly Entry[]>;

interface Options<Entry> {
  source: () => Source<Entry>;
  answered: (query: string, entries: readonly Entry[]) => void;
  /** How long to wait for further typing, in milliseconds. */
  pause?: number;
}

/** Asks the source once the person pauses. Only the answer to the latest question is passed on. */
export class Asker<Entry> {
  readonly #options: Options<Entry>;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #asked: AbortController | undefined;

  constructor(options: Options<Entry>) {
    this.#options = options;
  }

  ask(query: string, now = false): void {
    this.stop();
    if (now) void this.#request(query);
    else this.#timer = setTimeout(() => void this.#request(query), this.#options.pause ?? 120);
  }

  stop(): void {
    clearTimeout(this.#timer);
    this.#asked?.abort();
    this.#asked = undefined;
  }

  async #request(query: string): Promise<void> {
    const asked = new AbortController();
    this.#asked = asked;
    const entries = await this.#entriesFor(query, asked.signal);
    if (this.#asked !== asked) return;
    this.#asked = undefined;
    this.#options.answered(query, entries);
  }

  async #entriesFor(query: string, signal: AbortSignal): Promise<readonly Entry[]> {
    try {
      return await this.#options.source()(query, signal);
    } catch {
      // A source that fails has nothing to offer.
      return [];
    }
  }
}
