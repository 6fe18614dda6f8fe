import type { CardContents, CardResponse } from '@dovrane/engines/lessons/cards/card.ts';
import { learnerBody } from '@dovrane/engines/lessons/cards/judgeCard.ts';

/** An answer in words, for whoever looks at what was believed. */
export function saidIn(card: CardContents, response: CardResponse, seed: string): string {
  const shown = learnerBody(card, seed);
  if ('blanks' in response) return response.blanks.map((blank) => blank.trim() || '–').join(' · ');
  if ('order' in response) return response.order.join(' → ');
  if ('picked' in response && shown && 'choices' in shown)
    return response.picked.flatMap((place) => shown.choices[place] ?? []).join(' · ');
  if ('pairs' in response && shown && 'right' in shown)
    return shown.left
      .map((term, at) => `${term} – ${shown.right[response.pairs[at] ?? -1] ?? '–'}`)
      .join(' · ');
  return '';
}
