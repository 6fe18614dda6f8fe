import { formatCount } from '../dates/counts.ts';

/** A page that a search found or that an agent was told to read. */
export interface WebPage {
  url: string;
  title?: string | undefined;
  state: PageState;
  /** Path of the site's icon. */
  icon?: string | undefined;
  /** Why it could not be read. */
  unread?: string | undefined;
  /** The number under which it is cited. */
  mark?: string | number | undefined;
  /** Path of a picture of it. */
  image?: string | undefined;
}

export type PageState = 'read' | 'notRead' | 'reading' | 'waiting';

/** Takes a count, as a number and as it is written. */
export type CountLabel = (count: number, written: string) => string;

export interface PageLabels {
  round: (round: number) => string;
  results: CountLabel;
  read: CountLabel;
  notRead: CountLabel;
  /** Unfolds that many more pages. */
  more: CountLabel;
  less?: string | undefined;
  reading: string;
  states: Readonly<Record<PageState, string>>;
  /** By reason: `not_found`, `challenged`, `empty`, `timed_out`. */
  unread: Readonly<Record<string, string>>;
}

interface Crawl {
  /** The how manieth search it is for the same section. */
  round?: number | undefined;
  results?: number | undefined;
  pages: readonly WebPage[];
}

/** What a search or a reading has come to, in a line. */
export function crawlFacts({ round = 1, results, pages }: Crawl, labels: PageLabels): string {
  const inState = (state: PageState) => pages.filter((page) => page.state === state).length;
  return joined([
    round > 1 && labels.round(round),
    counted(results, labels.results),
    counted(inState('read'), labels.read),
    counted(inState('notRead'), labels.notRead),
  ]);
}

/** What became of a page, and why. */
export function pageStatus({ state, unread }: WebPage, labels: PageLabels): string {
  const reason = state === 'notRead' && unread !== undefined && labels.unread[unread];
  return joined([labels.states[state], reason]);
}

/** A count in words; nothing for none. */
export function counted(count: number | undefined, label: CountLabel | undefined): string {
  return count && label ? label(count, formatCount(count)) : '';
}

export function joined(parts: readonly (string | false | undefined)[]): string {
  return parts.filter(Boolean).join(' · ');
}
