import type { KcState } from './checkState.ts';

type Options = readonly { correct: boolean }[];

export const countRight = (options: Options): number =>
  options.filter(({ correct }) => correct).length;

/** Some questions say what was partly right; for all others that is wrong. */
export function judgeChoice(
  options: Options,
  selected: readonly number[],
  { knowsPartly }: { knowsPartly: boolean },
): KcState {
  const hits = selected.filter((option) => options[option]?.correct).length;
  if (hits > 0 && hits === selected.length && hits === countRight(options))
    return 'submitted-correct';
  return knowsPartly && hits > 0 ? 'submitted-partial' : 'submitted-wrong';
}
