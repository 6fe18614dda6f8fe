import type { RowBase } from '../../feedRow.ts';
import type { Kind, ReadEvent } from '../kind.ts';
import { applyCrawlEvent, crawlKeyOf, type WebCrawlCard } from './webCrawlCard.ts';

/** Pages that an agent found and read. */
export interface WebCrawlRow extends RowBase {
  kind: 'webcrawl';
  card?: WebCrawlCard;
  at: number;
}

const tell: ReadEvent = (feed, event) => {
  const key = crawlKeyOf(event);
  if (key === undefined) return;
  const before = feed.get(`webcrawl:${key}`);
  const built = before?.kind === 'webcrawl' ? builtCardOf(before, key) : undefined;
  const next = applyCrawlEvent(built, key, event);
  if (!next || next === built) return;
  const { card, at, runId = null } = next;
  feed.upsert({ kind: 'webcrawl', id: `webcrawl_${key}`, timestamp: at, at, runId, card });
};

function builtCardOf({ at, runId, card }: WebCrawlRow, key: string) {
  return card && { key, card, at, ...(runId && { runId }) };
}

export const webCrawlKind: Kind<WebCrawlRow> = {
  look: 'card',
  key: ({ id, card }) => (card ? `webcrawl:${card.key}` : id),
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: { 'tool.web_search_results': tell, 'tool.web_fetch_url': tell, 'step.update': tell },
  extras({ card, runId }, { searches }, { liveRuns }) {
    const searchPlace = searches.get(card?.key ?? '');
    return { ...(searchPlace && { searchPlace }), searchLive: liveRuns.has(runId ?? '') };
  },
};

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
