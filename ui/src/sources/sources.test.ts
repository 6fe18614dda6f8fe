import { expect, test } from 'vitest';
import { crawlFacts, pageStatus } from './pages.ts';
import { reportFacts, reportMarkdown, reportSources } from './reports.ts';
import { pageLabels, pages, reportLabels } from './sampleLabels.ts';
import { sourceGroups } from './sourceGroups.ts';

test.each([
  [{ round: 1, results: 0, pages: [] }, ''],
  [{ round: 2, results: 1200, pages }, 'search 2 · 1’200 results · 2 pages read · 2 not read'],
])('a search sums up to what there is to say', (crawl, line) => {
  expect(crawlFacts(crawl, pageLabels)).toBe(line);
});

test.each([
  [{ state: 'notRead', unread: 'empty' }, 'Not read · there is no text on it'],
  [{ state: 'notRead', unread: 'a reason of tomorrow' }, 'Not read'],
  [{ state: 'read', unread: 'empty' }, 'Read'],
] as const)('a page with %j says "%s"', (page, status) => {
  expect(pageStatus({ url: '/', ...page }, pageLabels)).toBe(status);
});

const counts = { words: 2410, cited: 3, domains: 12, verdict: 'well sourced', took: '6 min' };

test.each([
  ['writing', { read: 5 }, '2’410 words · 3 sources cited'],
  [
    'done',
    { read: 34, notRead: 0 },
    '2’410 words · 34 pages read · 12 sites · well sourced · took 6 min',
  ],
  ['stopped', {}, '2’410 words · 7 sources · 12 sites · well sourced · took 6 min'],
] as const)('a report in the state %s with %j says "%s"', (state, known, line) => {
  expect(reportFacts(state, { ...counts, ...known }, 7, reportLabels)).toBe(line);
});

test('a source that several sections cite is listed once, and stays asked for', () => {
  const url = 'https://harbour.example/tides';
  const sources = [{ url, mark: 1 }, { url: `${url}/2` }, { url, mark: 4, asked: true }];
  expect(reportSources(sources).map(({ mark, asked }) => [mark, asked])).toEqual([
    [1, true],
    [undefined, undefined],
  ]);
});

test('a report is copied with the titles of its sections', () => {
  const sections = [{ text: 'Lead\n' }, { title: 'Tides', text: 'Low at six.' }, { text: '' }];
  expect(reportMarkdown(sections)).toBe('Lead\n\n## Tides\n\nLow at six.');
});

test('sites stand in the order in which they come up, with the first icon that one of their pages has', () => {
  const source = '';
  const groups = sourceGroups([
    { href: 'https://b.example/1', source },
    { href: 'https://a.example', source },
    { href: 'https://www.b.example/2', source, icon: '/b.png' },
  ]);
  expect(groups.map(({ host, href, icon, items }) => [host, href, icon, items.length])).toEqual([
    ['b.example', 'https://b.example/1', '/b.png', 2],
    ['a.example', 'https://a.example', undefined, 1],
  ]);
});
