import type { WrittenTake } from '../recording/uploadTake.ts';
import { writeDown, writeOnce, type SpokenTake } from './writeDown.ts';

/** Stands in a text for words that could not be written down. */
export const GAP = '[…]';

interface Entry {
  index: number;
  take: SpokenTake;
  /** Undefined while it is on its way, null when it failed. */
  written: WrittenTake | null | undefined;
  done: Promise<void>;
}

/** The takes of one dictation, each of which is written down while the next is spoken. */
export class TakeTexts {
  #entries: readonly Entry[] = [];
  readonly #stopped: AbortSignal;

  /** Once the signal fires, what is not written down yet counts as missing. */
  constructor(stopped: AbortSignal) {
    this.#stopped = stopped;
  }

  /** `written` is how it is written down, where that begins in another way than for most. */
  add(
    index: number,
    take: SpokenTake,
    written: Promise<WrittenTake | null> = writeDown(take, this.#stopped),
  ): void {
    const entry: Entry = { index, take, written: undefined, done: Promise.resolve() };
    entry.done = keep(entry, written);
    this.#entries = [...this.#entries, entry].toSorted((one, other) => one.index - other.index);
  }

  /** The index of the take that comes next. */
  get next(): number {
    return (this.#entries.at(-1)?.index ?? -1) + 1;
  }

  /** Settles once all is written down, or has failed once more. */
  async settle(): Promise<void> {
    for (const entry of this.#entries) {
      if (entry.written === null) entry.done = keep(entry, this.#writeAgain(entry.take));
    }
    await Promise.all(this.#entries.map(({ done }) => done));
  }

  /** All that was said, with a gap where something is missing. */
  get text(): string {
    return this.#parts.map((part) => (typeof part === 'string' ? part : GAP)).join(' ');
  }

  /** The takes of each gap. */
  get missing(): SpokenTake[][] {
    return this.#parts.filter((part) => typeof part !== 'string');
  }

  /** Whether anything came back. */
  get hasWords(): boolean {
    return this.#parts.some((part) => typeof part === 'string');
  }

  get isCut(): boolean {
    return this.#entries.some(({ written }) => written?.cut);
  }

  /** Texts, and between them the takes that have none. */
  get #parts(): (string | SpokenTake[])[] {
    const parts: (string | SpokenTake[])[] = [];
    for (const { written, take } of this.#entries) {
      const before = parts.at(-1);
      if (written?.text) parts.push(written.text);
      else if (!written && Array.isArray(before)) before.push(take);
      else if (!written) parts.push([take]);
    }
    return parts;
  }

  async #writeAgain(take: SpokenTake): Promise<WrittenTake | null> {
    return (await writeOnce(take, this.#stopped)).written;
  }
}

async function keep(entry: Entry, written: Promise<WrittenTake | null>): Promise<void> {
  entry.written = undefined;
  entry.written = await written;
}
