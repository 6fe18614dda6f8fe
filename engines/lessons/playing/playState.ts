import { newBlockState, type BlockResult, type BlockState } from '../blocks/answers.ts';
import { askedBy } from '../blocks/blockText.ts';
import { initialValues, type VarValue } from '../rules/values.ts';
import {
  blocksOf,
  chaptersIn,
  countedBlocks,
  percentOf,
  shownSlides,
  totalOf,
  type Lesson,
} from './lesson.ts';

/** Where somebody stands in a lesson. Plain, so that pages can follow each part of it. */
export interface PlayState {
  /** From it follows in which order options stand. */
  seed: string;
  blocks: Record<string, BlockState>;
  vars: Record<string, VarValue>;
  score: number;
  visited: number[];
  /** Those that have told so. */
  completedSlides: number[];
  /** By their places in the lesson. */
  completedChapters: number[];
  isSeen: boolean;
  /** What rules have done to blocks and shapes. */
  hidden: Record<string, boolean>;
  disabled: Record<string, boolean>;
  marked: Record<string, boolean>;
}

/** What is kept of a play for the next visit. */
export interface PlayRecord {
  score: number;
  /** By the ids of blocks. */
  results: Record<string, BlockResult>;
  /** Of lessons that have variables or rules. */
  vars?: Record<string, VarValue> | undefined;
  visited?: number[] | undefined;
}

export function beginPlay(
  lesson: Lesson,
  kept?: PlayRecord | null,
  seed = `${Math.random()}`,
): PlayState {
  const blocks = blocksOf(lesson).map(({ id }): [string, BlockState] => {
    const result = kept?.results[id];
    // It was judged: whoever comes back earns nothing with it again.
    const known = result && { result, isOpen: false, attempts: 1, isEarned: result === 'correct' };
    return [id, { ...newBlockState(), ...known }];
  });
  const visited = kept?.visited ?? [];
  const chapters = chaptersIn(lesson);
  const isVisited = (slide: number) => visited.includes(slide);
  return {
    seed,
    blocks: Object.fromEntries(blocks),
    vars: { ...initialValues(lesson.vars), ...kept?.vars },
    score: kept?.score ?? 0,
    visited: [...visited],
    completedSlides: [],
    completedChapters: [...chapters.keys()].filter((at) => {
      const slides = chapters[at]?.slides ?? [];
      return slides.length > 0 && slides.every(isVisited);
    }),
    isSeen: shownSlides(lesson).every(isVisited),
    hidden: {},
    disabled: {},
    marked: {},
  };
}

/** What the next visit needs. */
export function recordOf(lesson: Lesson, { blocks, score, vars, visited }: PlayState): PlayRecord {
  const results = Object.entries(blocks).flatMap(([id, { result }]) =>
    result ? [[id, result] as const] : [],
  );
  const remembers = lesson.vars.length + lesson.events.length > 0;
  return {
    score,
    results: Object.fromEntries(results),
    ...(remembers && { vars: { ...vars }, visited: [...visited] }),
  };
}

export interface ResultLine {
  id: string;
  question: string;
  points: number;
  /** Nothing while it waits for an answer. */
  result: BlockResult | undefined;
}

/** How somebody has done, question by question. */
export function resultsOf(
  lesson: Lesson,
  { blocks, score }: PlayState,
): { total: number; percent: number; lines: ResultLine[] } {
  const counted = countedBlocks(lesson);
  const total = totalOf(counted);
  const lines = counted.map((block) => {
    const { id, points } = block;
    const { isOpen, result } = blocks[id] ?? newBlockState();
    return { id, question: askedBy(block), points, result: isOpen ? undefined : result };
  });
  return { total, percent: percentOf(score, total), lines };
}
