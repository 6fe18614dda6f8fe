/** Callers count places of a text in bytes of UTF-8, strings count them in units of 16 bits. */
export class ByteOffsets {
  /** The bytes before each unit; none for text in which both count alike. */
  readonly #before: Uint32Array | undefined;
  readonly #length: number;

  constructor(text: string) {
    this.#length = text.length;
    // eslint-disable-next-line no-control-regex
    if (/^[\0-\x7f]*$/.test(text)) return;
    const before = new Uint32Array(text.length + 1);
    let bytes = 0;
    for (let at = 0; at < text.length; at += 1) {
      before[at] = bytes;
      const code = text.charCodeAt(at);
      // Both halves of a pair make four bytes.
      const isHalf = code >= 0xd800 && code < 0xe000;
      bytes += code < 0x80 ? 1 : code < 0x800 || isHalf ? 2 : 3;
    }
    before[text.length] = bytes;
    this.#before = before;
  }

  toBytes(place: number): number {
    return this.#before ? (this.#before[place] ?? 0) : place;
  }

  /** A place within a letter counts as that before it. */
  toPlace(bytes: number): number {
    const before = this.#before;
    if (!before) return Math.max(0, Math.min(bytes, this.#length));
    let [low, high] = [0, this.#length];
    while (low < high) {
      const middle = (low + high + 1) >> 1;
      if ((before[middle] ?? 0) <= bytes) low = middle;
      else high = middle - 1;
    }
    return low;
  }
}
