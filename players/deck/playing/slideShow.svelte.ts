import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { AnimationSequencer } from '@dovrane/engines/deck/steps/animationSequencer.ts';
import type { ClickTarget } from '@dovrane/engines/deck/targets/clickTargets.ts';

/** Steps that begin by themselves, with the one before or after it. */
const BY_ITSELF: readonly unknown[] = [1, 2];

interface Options {
  /** Steps come at once, without moving. */
  isCalm?: () => boolean;
  /** In milliseconds. */
  now?: () => number;
}

/** Which slide of a deck is shown, and how far its steps have come. */
export class SlideShow {
  slide = $state(0);
  /** Grows with everything that changes the look of the slide. */
  change = $state(0);
  steps = new AnimationSequencer([]);
  /** Hears of each slide that is shown from then on. */
  onEnter: (slide: number) => void = () => {};
  readonly #deck: SnapshotPresentation;
  readonly #isCalm: () => boolean;
  readonly #now: () => number;
  #before: number | undefined;

  constructor(
    deck: SnapshotPresentation,
    start: number,
    { isCalm = () => false, now = () => performance.now() }: Options = {},
  ) {
    this.#deck = deck;
    this.#isCalm = isCalm;
    this.#now = now;
    this.#enter(this.#shownFrom(start, 1) ?? start);
  }

  get hasNext(): boolean {
    void this.change;
    const { pending, running } = this.steps;
    return pending || running || this.#shownFrom(this.slide + 1, 1) !== undefined;
  }

  get hasPrevious(): boolean {
    return this.#shownFrom(this.slide - 1, -1) !== undefined;
  }

  /** Ends what moves, or plays the next step, or shows the next slide. */
  next(): void {
    if (this.steps.running) this.steps.finishNow();
    else if (this.steps.pending) this.#play();
    else this.goTo(this.#shownFrom(this.slide + 1, 1));
    this.change += 1;
  }

  previous(): void {
    this.goTo(this.#shownFrom(this.slide - 1, -1), true);
  }

  first(): void {
    this.goTo(this.#shownFrom(0, 1));
  }

  last(): void {
    this.goTo(this.#shownFrom(this.#deck.slideCount - 1, -1), true);
  }

  /** `played` shows the slide as it is after all its steps. */
  goTo(slide: number | undefined, played = false): void {
    if (slide === undefined) return;
    if (slide !== this.slide) this.#before = this.slide;
    this.#enter(slide, played);
  }

  /** The slide to which a link leads; nothing when there is none. */
  destination({ goto, jump }: Pick<ClickTarget, 'goto' | 'jump'>): number | undefined {
    const { slideCount } = this.#deck;
    if (goto !== undefined) {
      const found = Array.from({ length: slideCount }, (_, slide) => slide);
      return found.find((slide) => this.#deck.slideUidAt(slide) === goto);
    }
    switch (jump) {
      case 'next':
        return this.#shownFrom(this.slide + 1, 1);
      case 'previous':
        return this.#shownFrom(this.slide - 1, -1);
      case 'first':
        return this.#shownFrom(0, 1);
      case 'last':
        return this.#shownFrom(slideCount - 1, -1);
      case 'lastViewed':
        return this.#before;
      case undefined:
        return undefined;
    }
  }

  #enter(slide: number, played = false): void {
    const steps = this.#deck.animationsOf(slide);
    this.steps = new AnimationSequencer(steps);
    if (played) this.steps.playAll();
    else if (BY_ITSELF.includes(steps[0]?.trig)) this.#play();
    this.slide = slide;
    this.change += 1;
    this.onEnter(slide);
  }

  #play(): void {
    this.steps.advance(this.#now());
    if (this.#isCalm()) this.steps.finishNow();
  }

  #isHidden(slide: number): boolean {
    return this.#deck.sceneOf(slide)?.hidden === 1;
  }

  /** The nearest slide that is not passed over. */
  #shownFrom(slide: number, direction: 1 | -1): number | undefined {
    let at = slide;
    while (at >= 0 && at < this.#deck.slideCount) {
      if (!this.#isHidden(at)) return at;
      at += direction;
    }
    return undefined;
  }
}
