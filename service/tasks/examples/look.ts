import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Words } from '../../area/scenario.ts';
import { plain } from '../../common/plain.ts';
import type { Service } from '../../common/service.ts';

/** What an example is about, when a planned run looks at it. */
export interface Looking {
  service: Service;
  accountId: string;
  locale: Locale;
  /** Now. */
  at: number;
  /** When the last run looked that came to its end; undefined for the first one. */
  since: number | undefined;
  /** The project that the task belongs to or names. */
  project: { id: string; name: string } | undefined;
}

export interface Found {
  /** In a few words, with the number that counts. */
  title: string;
  /** In Markdown, one thing a line. */
  lines: readonly string[];
  /** What only the document holds that comes with it, such as answers. */
  sheet?: string;
}

/** Undefined when there is nothing to tell. */
export type Look = (looking: Looking) => Found | undefined;

export const DAY = 24 * 60 * 60 * 1000;
/** The longest list that somebody reads. */
export const MOST = 12;

/** Between what somebody reads in their inbox, and the rest of the document. */
export const FOLD = '\n\n---\n\n';

/** "Cards today: 12", as each language sets the colon. */
export const counted = (text: Words, locale: Locale, count: number | string): string =>
  `${text[locale]}${locale === 'fr' ? '\u00a0' : ''}: ${count}`;

/** A line with a link; names are text, whatever signs stand in them. */
export const lineOf = (name: string, href: string, more?: string | number): string =>
  `- [${plain(name)}](${href})${more === undefined || more === '' ? '' : ` – ${more}`}`;
