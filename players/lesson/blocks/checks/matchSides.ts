import type { Matches } from '@dovrane/engines/lessons/checks/matching.ts';
import type { FlowProps } from '@dovrane/engines/lessons/flow/blocks.ts';

/** What both ways to join pairs are given. */
export interface MatchSides {
  pairs: FlowProps<'matching'>['pairs'];
  /** In which order the right sides stand. */
  order: readonly number[];
  matches: Matches;
  /** Which pairs are right, once the answer was handed in. */
  right: readonly boolean[] | undefined;
  onJoin: (left: number, pair: number) => void;
}

export const marksOf = (right: MatchSides['right'], left: number) => ({
  'is-right': right?.[left],
  'is-wrong': right?.[left] === false,
});
