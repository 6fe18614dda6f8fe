/** What a learner has put into a block so far. */
export interface BlockAnswer {
  /** The numbers of options, whatever order they are shown in. */
  selected: number[];
  number?: number;
  /** By the ids of blanks. */
  texts: Record<string, string>;
  /** What was chosen for each row of a matching, by its number. */
  matches: Record<string, string>;
  /** The ids of items, once one was moved. */
  order?: string[];
  /** By the ids of items; "" for what nobody has sorted yet. */
  categories: Record<string, string>;
}

/** The options that are chosen once somebody has pressed one. Where only one counts, it takes the place of another. */
export function toggled(
  { multiple }: { multiple: boolean },
  selected: readonly number[],
  option: number,
): number[] {
  if (!multiple) return [option];
  const others = selected.filter((one) => one !== option);
  return others.length < selected.length ? others : [...others, option];
}

export type BlockResult = 'correct' | 'incorrect';

/** Where a learner stands in a block. */
export interface BlockState extends BlockAnswer {
  /** Of the last answer that was judged. It stays while somebody tries again. */
  result?: BlockResult;
  /** Another answer can be given. */
  isOpen: boolean;
  attempts: number;
  /** Its first answer was right. */
  isEarned: boolean;
}

export const newBlockState = (): BlockState => ({
  selected: [],
  texts: {},
  matches: {},
  categories: {},
  isOpen: true,
  attempts: 0,
  isEarned: false,
});
