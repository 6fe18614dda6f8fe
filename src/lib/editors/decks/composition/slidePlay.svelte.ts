import type { CompositionSlide } from '@dovrane/engines/deck/composition/readSlide.ts';
import { SvelteSet } from 'svelte/reactivity';
import {
  createPresentationState,
  type GameRuntime,
  type PresentationState,
  type SlideCallbacks,
  type SlideInteraction,
} from './presentationState.svelte.ts';

/** Slides that somebody plays: where they are, what they answered, and what is done. */
export class SlidePlay {
  readonly slides: readonly CompositionSlide[];
  readonly state: PresentationState;
  /** Rises with each new beginning, at which objects forget what they know. */
  round = $state(0);
  readonly #done = new SvelteSet<string>();
  /** What was taken up last, and belongs to the next drop. */
  #taken: string | undefined;

  constructor(slides: readonly CompositionSlide[]) {
    this.slides = slides;
    this.state = createPresentationState(slides.length);
  }

  get slide(): CompositionSlide | undefined {
    return this.slides[this.state.currentSlide];
  }

  readonly callbacks: SlideCallbacks = {
    recordInteraction: (interaction) => {
      this.state.interactions.push(interaction);
      this.#count();
    },
    goToSlide: (direction) => this.go(direction === 'prev' ? -1 : 1),
  };

  get runtime(): GameRuntime {
    const currentSlideId = this.slide?.id ?? '';
    const keyOf = (slideId: string, objectId: string) => JSON.stringify([slideId, objectId]);
    return {
      currentSlideId,
      getElementCompleted: (slideId, objectId) => this.#done.has(keyOf(slideId, objectId)),
      dispatchElementEvent: (objectId, event) => {
        if (event === 'drag_start') this.#taken = objectId;
        if (event === 'complete' || event === 'drop_success') {
          this.#done.add(keyOf(currentSlideId, objectId));
        }
        if (event === 'drop_success' && this.#taken !== undefined) {
          this.#done.add(keyOf(currentSlideId, this.#taken));
        }
      },
    };
  }

  go(by: number): void {
    const to = this.state.currentSlide + by;
    if (to >= 0 && to < this.slides.length) this.state.currentSlide = to;
  }

  restart(): void {
    this.state.interactions = [];
    this.state.visibilityOverrides.clear();
    this.#done.clear();
    this.#count();
    this.round += 1;
  }

  /** Of each object, its last answer counts. */
  #count(): void {
    const answers = new Map<string, SlideInteraction>();
    for (const answer of this.state.interactions) answers.set(answer.objectId, answer);
    const judged = [...answers.values()].filter(({ result }) => result !== 'neutral');
    Object.assign(this.state, {
      score: sum([...answers.values()].map(({ score }) => score)),
      maxScore: sum([...answers.values()].map(({ maxScore }) => maxScore)),
      correctCount: judged.filter(({ result }) => result === 'correct').length,
      totalQuestions: judged.length,
    });
  }
}

const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, 0);
