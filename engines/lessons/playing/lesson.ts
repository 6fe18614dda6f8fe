import type { Block } from '../blocks/block.ts';
import { blockPoints, isGradedBlock } from '../blocks/judge.ts';
import { listIn, recordIn, textIn } from '../kinds/members.ts';

/** What is played: a deck, or whatever else has blocks one after the other. */
export interface Lesson {
  slides: readonly LessonSlide[];
  chapters: readonly unknown[];
  vars: readonly unknown[];
  events: readonly unknown[];
}

export interface LessonSlide {
  /** By which rules name it that are about this slide alone. */
  uid?: string;
  blocks: readonly Block[];
  /** Only links and rules lead there. What is asked there is judged, and counts nowhere. */
  hidden: boolean;
}

export interface Chapter {
  id: string;
  /** Those that somebody comes to. */
  slides: number[];
  /** Where it begins. */
  start: number | undefined;
}

export function chaptersIn({ chapters, slides }: Lesson): Chapter[] {
  return chapters.map(recordIn).map(({ id, slides: listed }) => {
    const numbers = listIn(listed)
      .map(Number)
      .filter((slide) => slides[slide]);
    const shown = numbers.filter((slide) => !slides[slide]?.hidden);
    return { id: textIn(id), slides: shown, start: shown[0] ?? numbers[0] };
  });
}

export const shownSlides = ({ slides }: Lesson): number[] =>
  [...slides.keys()].filter((slide) => !slides[slide]?.hidden);

/** Each once, though some stand on every slide. */
export const blocksOf = (
  { slides }: Pick<Lesson, 'slides'>,
  numbers: readonly number[] = [...slides.keys()],
): Block[] => {
  const all = numbers.flatMap((slide) => slides[slide]?.blocks ?? []);
  return [...new Map(all.map((block) => [block.id, block])).values()];
};

/** The blocks that points can be earned with. */
export const countedBlocks = (lesson: Lesson, slides = shownSlides(lesson)): Block[] =>
  blocksOf(lesson, slides).filter(isGradedBlock);

export const totalOf = (blocks: readonly Block[]): number =>
  blocks.reduce((sum, block) => sum + blockPoints(block), 0);

/** Whole percents; all of it only when nothing is missing. */
export function percentOf(part: number, whole: number): number {
  if (whole <= 0) return 0;
  const share = Math.min(1, Math.max(0, part / whole));
  return share < 1 ? Math.min(99, Math.round(share * 100)) : 100;
}
