import type { AnswerVerdict, DueCard } from '../records.ts';

/** So many others are asked before a card comes again, where there are as many. */
const OTHERS_BETWEEN = 8;

/** What is left once the first card was answered: it comes again, as the service shows it then, until it is known. */
export function queueAfter(
  [asked, ...others]: readonly DueCard[],
  again: AnswerVerdict['again'],
): DueCard[] {
  return asked && again ? others.toSpliced(OTHERS_BETWEEN, 0, { ...asked, ...again }) : others;
}
