/*
 * Feeds hand-made events to `webCrawlCards` and hand-made cards to `searchPlaces` and the card
 * views, then compares what comes out. The first test covers how events gather into cards, the
 * second how hues and rounds are given out, and the last group how stored page statuses become
 * what is shown.
 */
import { describe, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { readCardView, searchCardView } from './crawlViews.ts';
import { webCrawlCards, type CrawledPage, type WebCrawlCard } from './webCrawlCard.ts';
import { searchPlaces } from './webCrawlKind.ts';

/**
 * `event` adds a second before it stamps, so the first event carries 10:00:01.
 */
let clock = Date.parse('2030-01-01T10:00:00Z');
const event = (eventType: string, payload: object, runId = 'run'): RunEvent => ({
  eventType,
  payload: { ...payload },
  runId,
  createdAt: new Date((clock += 1_000)).toISOString(),
});

it('follows a search from its results to the pages that were read', () => {
  const search = { searchId: 's', query: 'bees', section: 'Honey' };
  const results = [{ url: 'https://a.example/', title: 'A' }, { url: 'https://b.example/' }];
  const read = { searchId: 's', url: 'https://a.example/', stepId: 'step' };
  // The repeated search adds a page but no query, since 'bees' is already listed, so the total
  // stays 70. The empty result list and the fetch without a `url` change nothing.
  const cards = webCrawlCards([
    event('tool.web_search_results', { ...search, results, total: 70 }),
    event('tool.web_fetch_url', read),
    event('tool.web_search_results', { ...search, results: [{ url: 'https://c.example/' }] }),
    event('tool.web_search_results', { ...search, results: [] }),
    event('tool.web_fetch_url', { url: 'https://d.example/', stepId: 'step' }),
    event('step.update', { stepId: 'step', status: 'failed' }),
    event('tool.web_fetch_url', { stepId: 'step' }),
  ]);
  // The fetch of d names no `searchId`, so it opens `read:step`. The failed step settles that card
  // alone: a stays 'fetching' on the search's card, though the same step read it.
  expect(cards).toMatchObject([
    {
      key: 'search:s',
      card: {
        queries: [{ text: 'bees', total: 70 }],
        urls: [
          { url: 'https://a.example/', status: 'fetching', title: 'A' },
          { url: 'https://b.example/', status: 'found' },
          { url: 'https://c.example/', status: 'found' },
        ],
      },
    },
    { key: 'read:step', card: { urls: [{ url: 'https://d.example/', status: 'failed' }] } },
  ]);
});

it('gives each section of a research its hue, and counts its searches', () => {
  // Ten different sections share nine hues: 'j' has index 9, and 9 % 9 = 0 gives the first hue
  // again. Its round is still 1, because rounds count by run and section, not by hue.
  const sections = ['a', 'a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'];
  const cards = sections.map((section, index) => {
    const key = String(index);
    return { key, runId: 'run', card: { key, urls: [], queries: [], searchId: key, section } };
  });
  const places = searchPlaces(cards);
  expect(places.get('0')).toEqual({ hue: 'ambre', round: 1 });
  expect(places.get('1')).toEqual({ hue: 'ambre', round: 2 });
  expect(places.get('2')).toEqual({ hue: 'neutre', round: 1 });
  expect(places.get('10')).toEqual({ hue: 'ambre', round: 1 });
});

describe('pages that a run read', () => {
  const page = (status: string, more: Partial<CrawledPage> = {}): CrawledPage => ({
    url: `https://example.org/${status}`,
    status,
    ...more,
  });
  // The query splits at ' | ' into 'tides', '' and 'moon '; trimming and dropping blanks leaves
  // two angles.
  const card: WebCrawlCard = {
    key: 'search:s',
    searchId: 's',
    urls: [page('found'), page('completed'), page('fetching'), page('failed', { unread: 'empty' })],
    queries: [{ text: 'tides |  | moon ', total: 12 }],
  };

  it('are being read only while the run goes on', () => {
    const states = (live: boolean) => readCardView(card, live).pages.map(({ state }) => state);
    // Four pages give three states, since the 'found' one is left out.
    expect(states(true)).toEqual(['read', 'reading', 'notRead']);
    expect(states(false)).toEqual(['read', 'notRead', 'notRead']);
    expect(readCardView(card, true).state).toBe('running');
    expect(readCardView(card, false).state).toBe('done');
  });

  it('belong to a search with its angles, its place and what it found', () => {
    expect(searchCardView(card, { hue: 'vert', round: 2 }, false, 's')).toMatchObject({
      anchor: 'search-s',
      angles: ['tides', 'moon'],
      hue: 'vert',
      round: 2,
      results: 12,
      targeted: true,
    });
    expect(searchCardView({ ...card, searchId: undefined }, undefined, false)).toBeUndefined();
  });
});
