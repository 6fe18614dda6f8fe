import type { WebCrawlCard } from '../rules/eventRecords.ts';

/** The hues of searches, in the order in which sections of a research take them. */
const SEARCH_HUES = [
  'ambre',
  'neutre',
  'sarcelle',
  'violet',
  'bleu',
  'vert',
  'rose',
  'orange',
  'ardoise',
] as const;

export interface SearchPlace {
  hue: (typeof SEARCH_HUES)[number];
  /** Which search of its section it is in its run, counted from 1. */
  round: number;
}

/** The place of each search among the others, by the key of its card. */
export function searchPlaces(
  cards: Iterable<{ key: string; card: WebCrawlCard; runId?: string | null }>,
): Map<string, SearchPlace> {
  const places = new Map<string, SearchPlace>();
  const hues = new Map<string, SearchPlace['hue']>();
  const rounds = new Map<string, number>();
  for (const { key, card, runId } of cards) {
    if (card.searchId === undefined || places.has(key)) continue;
    const { section = '' } = card;
    const hue = hues.get(section) ?? SEARCH_HUES[hues.size % SEARCH_HUES.length] ?? 'ambre';
    hues.set(section, hue);
    const series = JSON.stringify([runId, section]);
    const round = (rounds.get(series) ?? 0) + 1;
    rounds.set(series, round);
    places.set(key, { hue, round });
  }
  return places;
}
