/** A place between two letters, in pixels from the corner of the text's own box. */
export interface LetterPlace {
  left: number;
  top: number;
  height: number;
}

/**
 * The text once more, laid out as a text area does it: an area cannot say where its letters stand. Each line is an
 * element of its own, so that only what changes is laid out anew.
 */
export class TextMirror {
  readonly element = document.createElement('div');
  #lines: readonly string[] = [];

  constructor(look: string) {
    this.element.className = look;
    this.element.ariaHidden = 'true';
  }

  write(text: string): void {
    const lines = text.split('\n');
    const before = this.#lines;
    const most = Math.min(before.length, lines.length);
    let first = 0;
    while (first < most && before[first] === lines[first]) first += 1;
    let last = 0;
    while (last < most - first && before.at(-1 - last) === lines.at(-1 - last)) last += 1;
    this.#lines = lines;

    const { children } = this.element;
    const gone = Array.from(children).slice(first, before.length - last);
    const next = children[before.length - last] ?? null;
    for (const line of lines.slice(first, lines.length - last)) {
      const element = gone.shift() ?? document.createElement('div');
      element.textContent = line;
      if (!element.isConnected || element.parentNode !== this.element) {
        this.element.insertBefore(element, next);
      }
    }
    for (const element of gone) element.remove();
  }

  placeOf(at: number): LetterPlace {
    let left = at;
    let index = 0;
    for (const { length } of this.#lines.slice(0, -1)) {
      if (left <= length) break;
      left -= length + 1;
      index += 1;
    }
    const line = this.element.children[index];
    if (!line) return { left: 0, top: 0, height: 0 };
    const corner = this.element.getBoundingClientRect();
    const box = letterBox(line, left);
    return { left: box.left - corner.left, top: box.top - corner.top, height: box.height };
  }
}

function letterBox(line: Element, column: number): DOMRect {
  const letters = line.firstChild;
  if (!letters) return line.getBoundingClientRect();
  const range = document.createRange();
  range.setStart(letters, Math.min(column, letters.textContent?.length ?? 0));
  // Where a line is broken, a place has two boxes: the caret stands at the beginning of the lower one.
  return Array.from(range.getClientRects()).at(-1) ?? line.getBoundingClientRect();
}
