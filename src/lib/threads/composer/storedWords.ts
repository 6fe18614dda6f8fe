import { joinEdits } from '../drafts/draft.ts';

/**
 * What one composer knows of the words that are stored for it, so that it tells its own from those of
 * other windows and devices.
 */
export class StoredWords {
  /** Those that the text in the composer goes on from. */
  #begun: string;
  /** Words of this composer that may be stored too, since no answer has said so. */
  readonly #own = new Set<string>();

  constructor(begun: string) {
    this.#begun = begun;
  }

  get begun(): string {
    return this.#begun;
  }

  /** The text is on its way to the service. */
  writing(text: string): void {
    if (text !== '') this.#own.add(text);
  }

  /** The text is stored, and stands in the composer. */
  written(text: string): void {
    this.#begun = text;
    this.#own.clear();
  }

  /** The text has left the composer, and what is typed next does not go on from it. */
  taken(text: string): void {
    this.writing(this.#begun);
    this.writing(text);
    this.#begun = '';
  }

  /** What was stored has gone with its message. */
  gone(): void {
    this.#own.clear();
  }

  /** Joins what somebody else has stored with what stands here; undefined when nobody has. */
  join(stored: string, typed: string): string | undefined {
    if (stored === this.#begun || this.#own.has(stored)) return undefined;
    // They may have gone on from words that were stored without an answer.
    const own = [...this.#own].filter((text) => stored.startsWith(text));
    const begun = own.toSorted((one, other) => other.length - one.length)[0] ?? this.#begun;
    this.#begun = stored;
    return joinEdits(begun, stored, typed);
  }
}
