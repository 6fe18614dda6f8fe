import { isWord } from './findMatches.ts';

/**
 * Places in a text, counted in three ways: bytes where it is laid out and chosen, code points where it is changed, and
 * the units of strings in pages.
 */
export class CodePoints {
  readonly text: string;
  /** The letters, each a code point. */
  readonly #letters: readonly string[];
  /** The bytes before each of them, and those of the whole text. */
  readonly #bytes: readonly number[];

  constructor(text: string) {
    this.text = text;
    this.#letters = Array.from(text);
    const bytes = [0];
    for (const letter of this.#letters) bytes.push((bytes.at(-1) ?? 0) + bytesOf(letter));
    this.#bytes = bytes;
  }

  /** How many there are. */
  get count(): number {
    return this.#letters.length;
  }

  get byteLength(): number {
    return this.#bytes.at(-1) ?? 0;
  }

  toBytes(point: number): number {
    return this.#bytes[Math.min(Math.max(point, 0), this.count)] ?? 0;
  }

  /** A place within a letter counts as that before it. */
  fromBytes(bytes: number): number {
    let [low, high] = [0, this.count];
    while (low < high) {
      const middle = (low + high + 1) >> 1;
      if ((this.#bytes[middle] ?? 0) <= bytes) low = middle;
      else high = middle - 1;
    }
    return low;
  }

  slice(from: number, to: number): string {
    return this.#letters.slice(from, to).join('');
  }

  /** Of a string's units. */
  fromUnits(units: number): number {
    return Array.from(this.text.slice(0, units)).length;
  }

  toUnits(point: number): number {
    return this.slice(0, point).length;
  }

  /** The word that a place is in or beside; between others, the letter behind it. */
  wordAt(point: number): [from: number, to: number] {
    let [from, to] = [point, point];
    while (isWord(this.#letters[from - 1])) from -= 1;
    while (isWord(this.#letters[to])) to += 1;
    return from === to ? [from, Math.min(to + 1, this.count)] : [from, to];
  }

  /** The beginning of the word before a place, or the end of the one behind it. */
  wordBoundary(point: number, step: 1 | -1): number {
    const at = (from: number) => (step === 1 ? from : from - 1);
    let place = point;
    while (at(place) >= 0 && at(place) < this.count && !isWord(this.#letters[at(place)]))
      place += step;
    while (at(place) >= 0 && at(place) < this.count && isWord(this.#letters[at(place)]))
      place += step;
    return place;
  }
}

function bytesOf(letter: string): number {
  const code = letter.codePointAt(0) ?? 0;
  return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
}
