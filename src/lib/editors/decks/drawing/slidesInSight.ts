import type { Attachment } from 'svelte/attachments';
import { whenIdle } from '#lib/core/whenIdle.ts';

/** Slides that can be drawn small, by their keys. */
export interface DrawnSlides {
  /** Changes with what a slide shows; undefined for one that is gone. */
  lookOf(key: string): number | undefined;
  /** `width` in pixels of the page. Resolves once all of it is there. */
  draw(canvas: HTMLCanvasElement, key: string, width: number): Promise<unknown>;
}

/** Draws slides on canvases that scroll: those near sight, one at a time, while the page has nothing else to do. */
export class SlidesInSight {
  readonly #slides: DrawnSlides;
  readonly #keys = new Map<Element, string>();
  readonly #near = new Set<HTMLCanvasElement>();
  /** What was drawn on each canvas. */
  readonly #drawn = new WeakMap<HTMLCanvasElement, string>();
  #sight: IntersectionObserver | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isDrawing = false;

  constructor(slides: DrawnSlides) {
    this.#slides = slides;
  }

  of(key: string): Attachment<HTMLCanvasElement> {
    return (canvas) => {
      this.#sight ??= this.#watch(scrollerAround(canvas));
      this.#keys.set(canvas, key);
      this.#sight.observe(canvas);
      return () => {
        this.#sight?.unobserve(canvas);
        this.#near.delete(canvas);
        this.#keys.delete(canvas);
      };
    };
  }

  #watch(root: HTMLElement | null): IntersectionObserver {
    const see = (entries: IntersectionObserverEntry[]) => {
      for (const { target, isIntersecting } of entries) {
        if (!(target instanceof HTMLCanvasElement)) continue;
        if (isIntersecting) this.#near.add(target);
        else this.#drop(target);
      }
      this.renew(0);
    };
    return new IntersectionObserver(see, { root, rootMargin: '100%' });
  }

  /** The bitmaps of a whole deck would need gigabytes. */
  #drop(canvas: HTMLCanvasElement): void {
    this.#near.delete(canvas);
    this.#drawn.delete(canvas);
    canvas.width = canvas.height = 0;
  }

  /** Something may have changed. */
  renew(pauseMs: number): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => whenIdle(() => void this.#drawNext(), 1000), pauseMs);
  }

  free(): void {
    clearTimeout(this.#timer);
    this.#sight?.disconnect();
    this.#near.clear();
  }

  async #drawNext(): Promise<void> {
    // Each ends by looking for the next one.
    if (this.#isDrawing) return;
    for (const canvas of this.#near) {
      const key = this.#keys.get(canvas) ?? '';
      const width = canvas.clientWidth;
      const now = this.#slides.lookOf(key);
      const look = [now, width].join(' ');
      if (now === undefined || width === 0 || this.#drawn.get(canvas) === look) continue;
      this.#drawn.set(canvas, look);
      this.#isDrawing = true;
      await this.#slides.draw(canvas, key, width).finally(() => (this.#isDrawing = false));
      return this.renew(0);
    }
  }
}

function scrollerAround(element: HTMLElement): HTMLElement | null {
  let found = element.parentElement;
  while (found && !/auto|scroll/.test(getComputedStyle(found).overflowY))
    found = found.parentElement;
  return found;
}
