import { SvelteMap } from 'svelte/reactivity';
import type { SlideValue } from '@dovrane/engines/deck/composition/slideConditions.ts';

/** One answer that was checked. */
export interface SlideInteraction {
  objectId: string;
  type: 'true_false' | 'drag_drop' | 'open_question';
  /** "neutral": nobody judges it. */
  result: 'correct' | 'incorrect' | 'neutral';
  score: number;
  maxScore: number;
  timestamp: number;
}

/** What all objects of a presentation know while it plays; whoever plays it keeps it up to date. */
export interface PresentationState {
  currentSlide: number;
  totalSlides: number;
  variables: Map<string, SlideValue>;
  /** What was shown or hidden since the beginning, by the ids of objects. */
  visibilityOverrides: Map<string, boolean>;
  /** What films and sounds were last told to do, by the ids of objects. */
  playbackCommands: Map<string, PlaybackCommand>;
  score: number;
  maxScore: number;
  correctCount: number;
  totalQuestions: number;
  /** The oldest first. */
  interactions: SlideInteraction[];
  showResult: boolean;
}

export type PlaybackCommand = 'play' | 'pause' | 'stop';

export interface SlideCallbacks {
  recordInteraction?: (interaction: SlideInteraction) => void;
  goToSlide?: (direction: 'prev' | 'next') => void;
}

export type ElementEvent =
  | 'media.play'
  | 'media.pause'
  | 'media.ended'
  | 'media.time'
  | 'media.percent'
  | 'drag_start'
  | 'drag_end'
  | 'drop_success'
  | 'drop_failure'
  | 'correct'
  | 'incorrect'
  | 'validated'
  | 'complete';

/** Hears what people do with objects, and knows what they have done. */
export interface GameRuntime {
  currentSlideId: string;
  dispatchElementEvent(
    objectId: string,
    event: ElementEvent,
    detail?: Readonly<Record<string, unknown>>,
  ): void;
  getElementCompleted(slideId: string, objectId: string): boolean;
}

export function createPresentationState(totalSlides = 0): PresentationState {
  const state: PresentationState = $state({
    currentSlide: 0,
    totalSlides,
    variables: new SvelteMap(),
    visibilityOverrides: new SvelteMap(),
    playbackCommands: new SvelteMap(),
    score: 0,
    maxScore: 0,
    correctCount: 0,
    totalQuestions: 0,
    interactions: [],
    showResult: false,
  });
  return state;
}

export const isObjectVisible = (
  objectId: string,
  visible: boolean | undefined,
  { visibilityOverrides }: Pick<PresentationState, 'visibilityOverrides'>,
): boolean => visibilityOverrides.get(objectId) ?? visible !== false;
