import type { Hue, PageLabels, PageState, WebPage } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';
import { given } from '#lib/bridge/runEvents/payload.ts';
import type { CrawledPage, WebCrawlCard } from './webCrawlCard.ts';
import type { SearchPlace } from './webCrawlKind.ts';

export interface ReadCardView {
  state: 'running' | 'done';
  pages: WebPage[];
}

/** A search of a run, as its card draws it. */
export interface SearchCardView extends ReadCardView {
  searchId: string;
  /** The id of the card on the page, so that an address can point at it. */
  anchor: string;
  name?: string;
  hue: Exclude<Hue, 'systeme'>;
  round: number;
  query: string;
  angles: string[];
  results?: number;
  /** The address of the page points at this search. */
  targeted: boolean;
}

/** Undefined for pages that were read without a search. */
export function searchCardView(
  card: WebCrawlCard,
  place: SearchPlace | undefined,
  live: boolean,
  targetedId?: string,
): SearchCardView | undefined {
  const { searchId, section, queries } = card;
  if (searchId === undefined) return undefined;
  const query = queries[0]?.text ?? '';
  const angles = query.split(' | ').flatMap((angle) => angle.trim() || []);
  return {
    ...readCardView(card, live),
    searchId,
    anchor: `search-${searchId}`,
    hue: place?.hue ?? 'ambre',
    round: place?.round ?? 1,
    query,
    angles: angles.length > 0 ? angles : [query],
    targeted: searchId === targetedId,
    ...given({ name: section, results: queries[0]?.total }),
  };
}

export function readCardView({ urls }: WebCrawlCard, live: boolean): ReadCardView {
  const pages = urls.flatMap((page) => pageView(page, live) ?? []);
  const reading = live && pages.some(({ state }) => state === 'reading');
  return { state: reading ? 'running' : 'done', pages };
}

/** Undefined for a result that nobody looked at. */
export function pageView(page: CrawledPage, live: boolean): WebPage | undefined {
  if (page.status === 'found') return undefined;
  const url = page.resourceUrl ?? page.url;
  const state = stateOf(page.status, live);
  return {
    url,
    state,
    ...given({
      title: page.title?.trim() || undefined,
      icon: siteIconAddress(url),
      unread: state === 'notRead' ? page.unread : undefined,
    }),
  };
}

function stateOf(status: string, live: boolean): PageState {
  if (status === 'completed') return 'read';
  return status === 'failed' || !live ? 'notRead' : 'reading';
}

/** Where the service keeps the icon of a page's site. */
export function siteIconAddress(url: string): string | undefined {
  const host = URL.parse(url)?.hostname;
  return host ? `/v1/site-icons/${encodeURIComponent(host)}` : undefined;
}

/** The words of searches and readings on the web. */
export function searchCardLabels(): PageLabels {
  return {
    round: (n) => t('chat.webCrawl.searchRound', { n }),
    results: (_, n) => t('chat.webCrawl.searchResults', { n }),
    read: (_, n) => t('chat.webCrawl.searchRead', { n }),
    notRead: (_, n) => t('chat.webCrawl.searchNotRead', { n }),
    more: (_, n) => t('chat.webCrawl.searchMore', { n }),
    less: t('chat.webCrawl.searchLess'),
    reading: t('chat.webCrawl.searchReading'),
    states: {
      read: t('chat.webCrawl.pageRead'),
      notRead: t('chat.webCrawl.pageNotRead'),
      reading: t('chat.webCrawl.pageReading'),
      waiting: t('chat.webCrawl.pageWaiting'),
    },
    unread: {
      not_found: t('chat.webCrawl.unreadNotFound'),
      challenged: t('chat.webCrawl.unreadChallenged'),
      empty: t('chat.webCrawl.unreadEmpty'),
      timed_out: t('chat.webCrawl.unreadTimedOut'),
    },
  };
}
