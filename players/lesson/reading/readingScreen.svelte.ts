import { readingPlace, type ReadingPlace } from '../scrolling/readingPlace.ts';
import { areaOf, heardAt, scrollerOf } from '../scrolling/scroller.ts';

/** For so long a move scrolls by itself, and for so long after the last step of it. */
const MOVE = 700;
const AFTER_STEP = 150;
/** What can be seen without scrolling counts once pictures and fonts had time to come. */
const AT_START = 1000;
const ABOVE = 16;
/** So many frames without a change, and a move has come to its end. */
const CALM = 4;

const hasCalmMotion = () => window.matchMedia('(prefers-reduced-motion: reduce)').matches;
const TOUCHES = ['wheel', 'touchstart', 'pointerdown', 'keydown'] as const;

/** What the player knows of the part of the screen in which it scrolls. */
export class ReadingScreen {
  height = $state(0);
  /** How much of the current section was read, from 0 to 1. */
  fill = $state(0);
  isChromeHidden = $state(false);
  isCompact = $state(false);

  private root: HTMLElement | undefined;
  private scroller: Element | undefined;
  private heldUntil = 0;
  private target: { section: number; offset: number } | undefined;
  private scrolled = 0;
  /** Of the sections that stand one below the other, from the upper edge of what scrolls. */
  private tops: readonly number[] = [];
  private readonly onPlace: (place: ReadingPlace) => void;

  /** Hears where somebody is, where sections stand one below the other. */
  constructor(onPlace: (place: ReadingPlace) => void) {
    this.onPlace = onPlace;
  }

  readonly watch = (root: HTMLElement): (() => void) => {
    const scroller = scrollerOf(root);
    this.root = root;
    this.scroller = scroller;
    const heard = heardAt(scroller);
    const gone = new AbortController();
    const { signal } = gone;
    const measure = () => (this.height = areaOf(scroller).height);
    const sized = new ResizeObserver(measure);
    measure();
    sized.observe(scroller);
    window.addEventListener('resize', measure, { signal });
    heard.addEventListener('scroll', () => this.look(), { passive: true, signal });
    heard.addEventListener('scrollend', () => this.arrive(), { signal });
    // Whoever touches the page goes where they want.
    for (const touch of TOUCHES)
      heard.addEventListener(touch, () => this.letGo(), { passive: true, signal });
    const start = setTimeout(() => {
      const { scrolled, rest } = areaOf(scroller);
      if (scrolled + rest < 1) this.look();
    }, AT_START);
    return () => {
      gone.abort();
      sized.disconnect();
      clearTimeout(start);
    };
  };

  /** Where sections stand one below the other, to that one, else to the top. */
  scrollTo(section: number, { smooth = true, offset = 0 } = {}): void {
    this.heldUntil = performance.now() + MOVE;
    this.isChromeHidden = false;
    this.target = this.wrappers()[section] ? { section, offset } : undefined;
    const top = this.topOf(section) + offset;
    const isFar = !this.scroller || Math.abs(areaOf(this.scroller).scrolled - top) > 1;
    const isSmooth = smooth && isFar && !hasCalmMotion();
    this.scroller?.scrollTo({ top, behavior: isSmooth ? 'smooth' : 'instant' });
    requestAnimationFrame(() => {
      this.look();
      if (!isSmooth) this.arrive();
    });
  }

  /** How far somebody has read into a section, in pixels. Also known when the lesson is already gone from the page. */
  offsetIn(section: number): number {
    const top = this.tops[section];
    return Math.max(0, Math.round(top === undefined ? this.scrolled : ABOVE - top));
  }

  /** What scrolls here snaps to the sections. */
  snap(strictness: string): () => void {
    const { scroller } = this;
    if (!(scroller instanceof HTMLElement)) return () => {};
    scroller.style.scrollSnapType = `y ${strictness}`;
    return () => scroller.style.removeProperty('scroll-snap-type');
  }

  private topOf(section: number): number {
    const wrapper = this.wrappers()[section];
    if (!wrapper || !this.scroller) return 0;
    const { top, scrolled } = areaOf(this.scroller);
    return Math.max(0, scrolled + wrapper.getBoundingClientRect().top - top - ABOVE);
  }

  private wrappers(): Element[] {
    return [...(this.root?.querySelectorAll('.dv-scroll-section') ?? [])];
  }

  /** Sections are drawn when they get near, and can then be taller than they were thought to be. */
  private arrive(calmFrames = 0): void {
    const { target, scroller } = this;
    if (!target || !scroller) return;
    const { scrolled, rest } = areaOf(scroller);
    const top = Math.min(this.topOf(target.section) + target.offset, scrolled + rest);
    const isThere = Math.abs(top - scrolled) < 2;
    if (!isThere) scroller.scrollTo({ top, behavior: 'instant' });
    else if (calmFrames === CALM) {
      this.letGo();
      return;
    }
    this.heldUntil = performance.now() + AFTER_STEP;
    requestAnimationFrame(() => this.arrive(isThere ? calmFrames + 1 : 0));
  }

  /** Whoever scrolls now, it is not the move that was made last. */
  letGo(): void {
    this.target = undefined;
    this.heldUntil = 0;
  }

  private look(): void {
    const { scroller, root } = this;
    if (!scroller || !root) return;
    const area = areaOf(scroller);
    const { scrolled, rest } = area;
    const moved = scrolled - this.scrolled;
    this.scrolled = scrolled;
    this.isCompact = scrolled > 24;
    const isHeld = performance.now() < this.heldUntil;
    if (scrolled < 120 || rest < 48 || isHeld) this.isChromeHidden = false;
    else if (Math.abs(moved) > 4) this.isChromeHidden = moved > 0;

    const spans = this.wrappers().map((wrapper) => {
      const { top, bottom } = wrapper.getBoundingClientRect();
      return { top: top - area.top, bottom: bottom - area.top };
    });
    this.tops = spans.map(({ top }) => top);
    if (spans.length === 0) {
      this.fill = scrolled + rest > 0 ? scrolled / (scrolled + rest) : 1;
      return;
    }
    const place = readingPlace(spans, area);
    this.fill = place?.fill ?? 0;
    if (isHeld) this.heldUntil = Math.max(this.heldUntil, performance.now() + AFTER_STEP);
    else if (place) this.onPlace(place);
  }
}
