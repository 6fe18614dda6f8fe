import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  listAt,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';

/** A page that a run found or read. */
export interface CrawledPage {
  url: string;
  /** "found" for a result that nobody has fetched, "fetching", "completed", "failed" … */
  status: string;
  iconUrl?: string;
  siteName?: string;
  title?: string;
  /** How many characters were read. */
  chars?: number;
  transport?: string;
  previewImage?: string;
  /** What was read in the end, where it differs from `url`. */
  resourceUrl?: string;
  /** Why it was not read. */
  unread?: string;
  reason?: string;
  stepId?: string;
}

/** A search with the pages that it led to, or a plain reading of pages. */
export interface WebCrawlCard {
  key: string;
  runId?: string;
  /** In the order in which they were first seen. */
  urls: readonly CrawledPage[];
  queries: readonly { text: string; total: number }[];
  agentType?: string;
  /** A search has one, a plain reading of pages none. */
  searchId?: string;
  /** The part of the research that it serves. */
  section?: string;
  /** What read the pages. */
  reader?: string;
}

export interface BuiltCard {
  key: string;
  card: WebCrawlCard;
  /** When its first event happened, in epoch milliseconds. */
  at: number;
  runId?: string;
}

/** What runs searched and read on the web, in the order in which they began. */
export function webCrawlCards(events: Iterable<RunEvent>): BuiltCard[] {
  const cards = new Map<string, BuiltCard>();
  for (const event of events) {
    const key = crawlKeyOf(event);
    const built = key === undefined ? undefined : applyCrawlEvent(cards.get(key), key, event);
    if (built) cards.set(built.key, built);
  }
  return [...cards.values()];
}

/**
 * The card that an event belongs to: its search's, or else the one on which its step reads. Searches
 * without an id are one search as long as they serve the same section of a run.
 */
export function crawlKeyOf({ eventType, runId = 'thread', ...event }: RunEvent) {
  if (eventType === 'tool.web_search_results') return `search:${searchIdOf(event, runId)}`;
  if (eventType !== 'tool.web_fetch_url' && eventType !== 'step.update') return undefined;
  const payload = payloadOf(event);
  const searchId = eventType === 'step.update' ? undefined : textAt(payload, 'searchId');
  return searchId === undefined
    ? `read:${textAt(payload, 'stepId') ?? runId}`
    : `search:${searchId}`;
}

function searchIdOf(event: { payload?: unknown }, runId: string): string {
  const payload = payloadOf(event);
  return textAt(payload, 'searchId') ?? `${runId}/${textAt(payload, 'section') ?? ''}`;
}

/** The card with one event more; undefined when the event makes none. */
export function applyCrawlEvent(
  built: BuiltCard | undefined,
  key: string,
  event: RunEvent,
): BuiltCard | undefined {
  const { runId } = event;
  const payload = payloadOf(event);
  let card = built?.card;
  if (event.eventType === 'tool.web_fetch_url') card = applyFetch(card, payload, runId);
  else if (event.eventType === 'step.update') card = card && applyStepStatus(card, payload);
  else {
    const searchId = searchIdOf(event, runId ?? 'thread');
    card = applySearch(card, { ...payload, searchId }, runId, new Set());
  }
  if (!card || card === built?.card) return built;
  const owner = built?.runId ?? runId;
  return {
    key,
    card: card.key === key ? card : { ...card, key },
    at: built?.at ?? eventTimeOf(event) ?? Date.now(),
    ...(owner !== undefined && { runId: owner }),
  };
}

/** The card with a page that is being read, was read, or could not be. */
export function applyFetch(
  card: WebCrawlCard | undefined,
  payload: Payload,
  runId: string | undefined,
): WebCrawlCard | undefined {
  const url = textAt(payload, 'url');
  if (url === undefined) return card;
  const { urls, ...rest } = card ?? emptyCard(runId);
  const place = urls.findIndex((page) => page.url === url);
  const status = textAt(payload, 'status') ?? 'fetching';
  const page = { ...urls[place], url, status, ...given(pageFields(payload)) };
  return {
    ...rest,
    ...given({
      agentType: textAt(payload, 'agentType'),
      searchId: textAt(payload, 'searchId'),
      section: textAt(payload, 'section'),
    }),
    urls: place === -1 ? [...urls, page] : urls.with(place, page),
  };
}

/** The card with what a search found; `skipped` are addresses that it leaves out. */
export function applySearch(
  card: WebCrawlCard | undefined,
  payload: Payload,
  runId: string | undefined,
  skipped: ReadonlySet<string>,
): WebCrawlCard | undefined {
  const results = listAt(payload, 'results').filter(isRecord);
  if (results.length === 0) return card;
  const { urls, queries, ...rest } = card ?? emptyCard(runId);
  const known = new Set([...skipped, ...urls.map(({ url }) => url)]);
  const found: CrawledPage[] = [];
  for (const result of results) {
    const url = textAt(result, 'url');
    if (url === undefined || known.has(url)) continue;
    known.add(url);
    const shown = { iconUrl: textAt(result, 'iconUrl'), title: textAt(result, 'title') };
    found.push({ url, status: 'found', ...given(shown) });
  }
  const text = textAt(payload, 'query');
  const asked = text === undefined || queries.some((query) => query.text === text);
  const total = numberAt(payload, 'total') ?? results.length;
  return {
    ...given({ searchId: textAt(payload, 'searchId'), reader: textAt(payload, 'reader') }),
    ...rest,
    ...given({ agentType: textAt(payload, 'agentType'), section: textAt(payload, 'section') }),
    urls: [...urls, ...found],
    queries: asked ? queries : [...queries, { text, total }],
  };
}

/** Once a step has ended, none of the pages that it read is being read. */
function applyStepStatus(card: WebCrawlCard, payload: Payload): WebCrawlCard {
  const state = stepStateOf(textAt(payload, 'status'));
  if (state === 'running' || !card.urls.some(({ status }) => status === 'fetching')) return card;
  const status = state === 'done' ? 'completed' : 'failed';
  return {
    ...card,
    urls: card.urls.map((page) => (page.status === 'fetching' ? { ...page, status } : page)),
  };
}

function emptyCard(runId: string | undefined): WebCrawlCard {
  return { key: '', ...(runId !== undefined && { runId }), urls: [], queries: [] };
}

function pageFields(payload: Payload) {
  return {
    iconUrl: textAt(payload, 'iconUrl'),
    siteName: textAt(payload, 'siteName'),
    title: textAt(payload, 'title'),
    chars: numberAt(payload, 'chars'),
    transport: textAt(payload, 'transport'),
    previewImage: textAt(payload, 'previewImage'),
    resourceUrl: textAt(payload, 'resourceUrl'),
    unread: textAt(payload, 'unread'),
    reason: textAt(payload, 'reason'),
    stepId: textAt(payload, 'stepId'),
  };
}
