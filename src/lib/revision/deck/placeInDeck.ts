import type { Card } from '../records.ts';

/** Where a card stands; -1 for one that is not there, as when none was chosen. */
export const placeOf = (cards: readonly Card[], id: string | null): number =>
  cards.findIndex((card) => card.id === id);

/** The card that stands so many places further on, between the first and the last. */
export function stepFrom(cards: readonly Card[], place: number, by: number): Card | undefined {
  return cards[Math.min(cards.length - 1, Math.max(0, Math.max(0, place) + by))];
}

/** Which one is looked at once a card is gone: the one after it, else the one before. */
export function besideRemoved(cards: readonly Card[], id: string): Card | undefined {
  const place = placeOf(cards, id);
  return cards[place + 1] ?? cards[place - 1];
}

/** Those that hold what is looked for, whatever its case. */
export function cardsWith(cards: readonly Card[], wanted: string): readonly Card[] {
  const query = wanted.trim().toLowerCase();
  if (query === '') return cards;
  return cards.filter(({ front, competence, tags }) =>
    [front, competence ?? '', ...tags].some((text) => text.toLowerCase().includes(query)),
  );
}

/** How many ideas the cards train; 0 when each has its own, which says nothing. */
export function conceptCount(cards: readonly Card[]): number {
  const names = new Set(cards.flatMap(({ competence }) => competence || []));
  return names.size < cards.length ? names.size : 0;
}

export const sourceTitles = (cards: readonly Card[]): string[] => [
  ...new Set(cards.flatMap(({ source }) => source?.title || [])),
];
