import { whenIdle } from '#lib/core/whenIdle.ts';
import type { FeedPart } from './feedParts.ts';
import { showPlace } from './showPlace.ts';

/** So many rows come at once. The newest turns of most conversations fill a screen with them. */
const ROWS = 6;

/** While an agent writes, the page is rarely idle. */
const LONGEST_WAIT_MS = 100;

/** What a person does who is about to look further up. */
const WAYS_UP = ['wheel', 'touchstart', 'pointerdown', 'keydown', 'scroll'];

/**
 * Draws a conversation from its newest end: what is in view at once, and some rows more whenever the
 * browser has painted and has nothing to answer. Whoever moves gets all of it, before the page has moved.
 */
export class NewestFirst {
  #place: string;
  #rows = $state(ROWS);

  /** `place` is the id of what the person wants to see; with an empty one it is the end. */
  constructor(place: string) {
    this.#place = place;
    if (place) this.drawAll();
  }

  /** Nothing is left to be drawn. */
  get isWhole(): boolean {
    return this.#rows === Infinity;
  }

  drawAll = (): void => {
    this.#rows = Infinity;
  };

  /** The newest of the parts; the first of them may lack its beginning. */
  of(parts: readonly FeedPart[]): readonly FeedPart[] {
    if (this.isWhole) return parts;
    let left = this.#rows;
    const newest: FeedPart[] = [];
    for (const part of parts.toReversed()) {
      if (left <= 0) break;
      newest.unshift(
        part.entries.length > left ? { ...part, entries: part.entries.slice(-left) } : part,
      );
      left -= part.entries.length;
    }
    return newest;
  }

  /** For an effect, once the newest rows stand in the `feed`; `all` is the number of its rows. */
  goOn(
    feed: HTMLElement | undefined,
    scroller: HTMLElement,
    all: number,
  ): (() => void) | undefined {
    const place = this.#place && document.getElementById(this.#place);
    this.#place = '';
    if (place) showPlace(place, scroller);
    if (this.isWhole) return undefined;
    if (!feed || this.#rows >= all) return void this.drawAll();
    if (feed.offsetHeight < scroller.clientHeight) return void (this.#rows += ROWS);
    const stop = whenIdle(() => (this.#rows += ROWS), LONGEST_WAIT_MS);
    const moves = new AbortController();
    for (const way of WAYS_UP) {
      scroller.addEventListener(way, this.drawAll, { passive: true, signal: moves.signal });
    }
    return () => {
      stop();
      moves.abort();
    };
  }
}
