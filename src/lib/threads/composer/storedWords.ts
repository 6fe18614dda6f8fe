import { joinEdits, type NamedWrite } from '../drafts/draft.ts';
import type { KeptWords } from './keptWords.ts';

interface Stored extends NamedWrite {
  text: string;
}

/**
 * What one composer knows of the words that are stored for it, so that it tells its own from those of
 * other windows and devices.
 */
export class StoredWords {
  /** Those that the text in the composer goes on from. */
  #begun: string;
  /** Words of this composer that may be stored too, since no answer has said so. */
  readonly #own = new Set<string>();

  /** The names under which they went. */
  readonly #writes: Set<string>;

  constructor({ begun, writes }: Pick<KeptWords, 'begun' | 'writes'>) {
    this.#begun = begun;
    this.#writes = new Set(writes);
  }

  get begun(): string {
    return this.#begun;
  }

  get writes(): string[] {
    return [...this.#writes];
  }

  /** The text is on its way to the service. Answers the name of the write. */
  writing(text: string): string {
    const write = crypto.randomUUID();
    this.#writes.add(write);
    this.#mayBeStored(text);
    return write;
  }

  /** The text is stored, and stands in the composer. */
  written(text: string): void {
    this.#begun = text;
    this.gone();
  }

  /** The text has left the composer, and what is typed next does not go on from it. */
  taken(text: string): void {
    this.#mayBeStored(this.#begun);
    this.#mayBeStored(text);
    this.#begun = '';
  }

  /** What was stored has gone with its message. */
  gone(): void {
    this.#own.clear();
    this.#writes.clear();
  }

  /** Joins what somebody else has stored with what stands here; undefined when nobody has. */
  join({ text: stored, write = '' }: Stored, typed: string): string | undefined {
    if (stored === this.#begun || this.#own.has(stored) || this.#writes.has(write))
      return undefined;
    // They may have gone on from words that were stored without an answer.
    const own = [...this.#own].filter((text) => stored.startsWith(text));
    const begun = own.toSorted((one, other) => other.length - one.length)[0] ?? this.#begun;
    this.#begun = stored;
    return joinEdits(begun, stored, typed);
  }

  #mayBeStored(text: string): void {
    if (text !== '') this.#own.add(text);
  }
}
