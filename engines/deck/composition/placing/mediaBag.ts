/** An icon as plain data: what stands in its SVG element, and the side of its square. */
export interface IconOutline {
  body: string;
  view: number;
}

/** What a composition names and does not hold itself, fetched before it is placed. */
export class ResolvedMediaBag {
  readonly #outlines = new Map<string, IconOutline>();
  readonly #pictures = new Map<string, { bytes: Uint8Array; ext: string }>();

  resolveOutline(key: string, body: string, view: number): void {
    this.#outlines.set(key, { body, view });
  }

  /** `ext` is the ending of its name, without a dot. */
  resolve(key: string, bytes: Uint8Array, ext: string): void {
    this.#pictures.set(key, { bytes, ext });
  }

  outline = (key: string) => this.#outlines.get(key);
  picture = (key: string) => this.#pictures.get(key);

  free(): void {
    this.#outlines.clear();
    this.#pictures.clear();
  }
}
