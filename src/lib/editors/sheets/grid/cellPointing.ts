/** Whoever writes a formula points at the cells that it is about. */
export class CellPointing {
  /** The formula before and after somebody pointed at a cell last. */
  #last = { before: '', after: '' };

  /** The formula with this cell, in place of one that was pointed at just before; undefined where it waits for none. */
  formulaWith(text: string | null, ref: string): string | undefined {
    const before = text === this.#last.after ? this.#last.before : text;
    return before && /^=(?:.*[-+*/^&=<>(,;:])?\s*$/s.test(before) ? before + ref : undefined;
  }

  /** The same, for the next click to follow it. */
  point(text: string | null, ref: string): string | undefined {
    const after = this.formulaWith(text, ref);
    if (after !== undefined) this.#last = { before: after.slice(0, -ref.length), after };
    return after;
  }
}
