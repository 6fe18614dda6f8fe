import type { MemorizeProgress } from '../records.ts';
import { sum } from './logged.ts';

/** What revision knows of a card. */
export interface KnownCard {
  /** How probably it is still known, from 0 to 1; 0 of one that was never answered. */
  recall: number;
  /** Known again on a later day than the first. */
  isLearned: boolean;
  isDue: boolean;
}

export function memorizeProgress(
  cards: readonly KnownCard[],
  target: { retention?: number } | undefined,
): MemorizeProgress {
  const learned = cards.filter(({ isLearned }) => isLearned).length;
  const meter = cards.length > 0 ? sum(cards.map(({ recall }) => recall)) / cards.length : null;
  const isMet = meter !== null && learned === cards.length && meter >= (target?.retention ?? 0);
  return {
    method: 'memorize',
    state: !meter ? 'not_started' : isMet ? 'met' : 'under_way',
    meter,
    cards: cards.length,
    learned,
    due: cards.filter(({ isDue }) => isDue).length,
  };
}
