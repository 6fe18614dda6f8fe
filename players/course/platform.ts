import type { BlockResult } from '@dovrane/engines/lessons/blocks/answers.ts';

/** How far somebody has come. */
export interface CourseState {
  /** From 0 to 1. */
  progress?: number | undefined;
  lastLocation?: string | undefined;
  /** What the player wants to find again. */
  lessonState?: unknown;
}

export interface CourseScore {
  /** From 0 to 1. */
  scaled: number;
  raw: number;
  min: number;
  max: number;
}

/** One learning platform: what it knows when a course opens, and how it hears of the rest. */
export interface Platform {
  /** Tells apart who has the same name. */
  learnerId: string;
  learnerName: string;
  /** Of the last visit. */
  state: CourseState;
  answer(id: string, result: BlockResult, response: string): void;
  score(score: CourseScore): void;
  completed(): void;
  keep(state: CourseState): void;
  /** The page closes: nothing can be told after this. */
  end(state: CourseState): void;
  /** Where somebody goes who closes the course. */
  returnAddress?: string | undefined;
}
