import { flushSync } from 'svelte';
import { SvelteSet } from 'svelte/reactivity';

const AROUND = 2;

/**
 * A long lesson opens with the sections that can be seen. The others are drawn when somebody gets near, and one after the other
 * while the page has nothing else to do, so that the browser's own search finds all words.
 */
export class DrawnSections {
  private readonly drawn = new SvelteSet<number>();

  constructor(current: number) {
    for (let one = current - AROUND; one <= current + AROUND; one++) this.drawn.add(one);
  }

  has(section: number): boolean {
    return this.drawn.has(section);
  }

  whenNear =
    (section: number) =>
    (element: HTMLElement): (() => void) => {
      const draw = (event: Event) => {
        if (event.target !== element || !('skipped' in event) || event.skipped) return;
        flushSync(() => this.drawn.add(section));
      };
      element.addEventListener('contentvisibilityautostatechange', draw);
      return () => element.removeEventListener('contentvisibilityautostatechange', draw);
    };

  drawAll(count: number): () => void {
    let section = 0;
    let waiting: ReturnType<typeof setTimeout> | number;
    const hasIdleTime = 'requestIdleCallback' in window;
    const wait = () => (waiting = hasIdleTime ? requestIdleCallback(draw) : setTimeout(draw, 20));
    const draw = () => {
      this.drawn.add(section++);
      if (section < count) wait();
    };
    if (count > 0) wait();
    return () => (hasIdleTime ? cancelIdleCallback(Number(waiting)) : clearTimeout(waiting));
  }
}
