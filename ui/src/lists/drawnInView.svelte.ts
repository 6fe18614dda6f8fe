import { flushSync } from 'svelte';

const COMES = 'contentvisibilityautostatechange';

/** For a row among thousands, of which the browser leaves out those that are out of view: it says when it comes there. */
export class DrawnInView {
  readonly #later: () => boolean;
  #hasCome = $state(typeof ContentVisibilityAutoStateChangeEvent === 'undefined');

  /** Without `later`, all of the row is drawn at once. */
  constructor(later: () => boolean) {
    this.#later = later;
  }

  get isDrawn(): boolean {
    return this.#hasCome || !this.#later();
  }

  readonly attach = (row: HTMLElement): (() => void) | undefined => {
    if (this.#hasCome) return undefined;
    const come = (event: Event) => {
      if (event instanceof ContentVisibilityAutoStateChangeEvent && event.skipped) return;
      this.#hasCome = true;
      row.removeEventListener(COMES, come);
    };
    row.addEventListener(COMES, come);
    return () => row.removeEventListener(COMES, come);
  };
}

/** Draws all of these rows, such as for who is about to be led there. */
export function drawNow(rows: Iterable<Element>): void {
  flushSync(() => {
    for (const row of rows) row.dispatchEvent(new Event(COMES));
  });
}
