import { listIn, recordIn } from '../kinds/members.ts';
import type { FlowBlock, Lesson } from './lesson.ts';

const ALWAYS = new Set(['mcq', 'multiple_response', 'fill_blank', 'matching', 'sorting', 'quiz']);

/** Whether it counts toward the score of a lesson. */
export function isScoredBlock({ type, props }: FlowBlock): boolean {
  if (ALWAYS.has(type)) return true;
  if (type === 'labeled_graphic') return props['mode'] === 'find_all';
  if (type !== 'scenario') return false;
  const choices = [props, ...listIn(props['scenes']).map(recordIn)].flatMap((place) =>
    listIn(place['choices']).map(recordIn),
  );
  return props['scored'] === true || choices.some(({ points }) => Number(points ?? 0) !== 0);
}

/** How a block is named while a lesson is played: by its place. */
export const blockKeyOf = (section: number, block: number): string => `s${section}-b${block}`;

/** The keys of all blocks that count. */
export const scoredKeys = ({ sections }: Pick<Lesson, 'sections'>): string[] =>
  sections.flatMap(({ blocks }, section) =>
    blocks.flatMap((block, at) => (isScoredBlock(block) ? blockKeyOf(section, at) : [])),
  );
