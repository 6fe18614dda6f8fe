import type { PageLabels, WebPage } from './pages.ts';
import type { ReportLabels } from './reports.ts';

const plural = (one: string, many: string) => (count: number, written: string) =>
  `${written} ${count === 1 ? one : many}`;

/** The words of the gallery's cards. */
export const pageLabels: PageLabels = {
  round: (round) => `search ${round}`,
  results: plural('result', 'results'),
  read: plural('page read', 'pages read'),
  notRead: plural('not read', 'not read'),
  more: (_, written) => `Show ${written} more`,
  less: 'Show fewer',
  reading: 'Reading',
  states: { read: 'Read', notRead: 'Not read', reading: 'Reading', waiting: 'Waiting' },
  unread: {
    not_found: 'the page is gone',
    challenged: 'the site wants a person',
    empty: 'there is no text on it',
    timed_out: 'the site did not answer',
  },
};

export const reportLabels: ReportLabels = {
  drafting: 'Preparing the report',
  writing: 'Writing the report',
  done: 'The report is ready',
  stopped: 'The report was stopped',
  failed: 'The report could not be finished',
  words: plural('word', 'words'),
  cited: plural('source cited', 'sources cited'),
  sources: plural('source', 'sources'),
  read: plural('page read', 'pages read'),
  notRead: plural('not read', 'not read'),
  domains: plural('site', 'sites'),
  took: (duration) => `took ${duration}`,
  started: (title) => `Writing “${title}”`,
  sourceList: 'Sources',
  asked: 'you asked for it',
  sourcesMore: (_, written) => `Show ${written} more`,
  open: 'Open the report',
  copy: 'Copy the text',
  copied: 'Copied',
  download: { menu: 'Download', markdown: 'Download as Markdown', pdf: 'Download as PDF' },
  fold: { more: 'Read the report', less: 'Fold the report' },
  prose: { copy: 'Copy', copied: 'Copied', copyCsv: 'Copy as CSV', code: 'Code', table: 'Table' },
};

export const pages: readonly WebPage[] = [
  {
    url: 'https://www.harbour.example/tides/how-to-read-a-tide-table',
    title: 'How to read a tide table',
    state: 'read',
    icon: '/favicon.svg',
    image: '/favicon.svg',
    mark: 1,
  },
  {
    url: 'https://fr.museum.example/collections/marees',
    title: 'Why the range is widest at the equinox, told with the museum’s brass tide machine',
    state: 'reading',
  },
  { url: 'https://pilots.example/notes?year=2025', state: 'waiting' },
  {
    url: 'https://forum.example/t/4211',
    title: 'Lighthouse walk: how long do we have?',
    state: 'notRead',
    unread: 'challenged',
  },
  { url: 'https://old-harbour.example/', title: 'Old harbour', state: 'notRead' },
  {
    url: 'https://rope-works.example/visit',
    title: 'Visit the rope works',
    state: 'read',
    mark: 2,
  },
];
