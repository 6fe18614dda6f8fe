import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { fillTemplate, type TextParams } from '@dovrane/ui/languages/template.ts';
import { zonedDay } from '#lib/core/dates/dateTexts.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { Words } from '../../area/scenario.ts';
import type { Column } from './columns.ts';

/** Writes in the language of one person. */
export type Phrase = (words: Words, params?: TextParams) => string;

export function phrasesIn(locale: Locale): Phrase {
  return (words, params = {}) => fillTemplate(words[locale], locale, params);
}

/** Names and cells come from files: as a text they lead nowhere and set nothing in bold. */
export function plainWords(text: string): string {
  const line = text.replace(/[\s\p{Cc}]+/gu, ' ').trim();
  return plainLine(line.length > LONGEST ? `${line.slice(0, LONGEST).trimEnd()}…` : line);
}

/** The same for a line that is wanted whole. */
export function plainLine(line: string): string {
  return line.replace(/[\\`*[\]<>#|~&]|(?<![\p{L}\d])_|_(?![\p{L}\d])/gu, '\\$&');
}

const LONGEST = 60;

const COLUMN: Words = {
  fr: 'colonne {{n}}',
  en: 'column {{n}}',
  de: 'Spalte {{n}}',
  it: 'colonna {{n}}',
  es: 'columna {{n}}',
  pt: 'coluna {{n}}',
};

/** What a column is called; the place of one without a title. */
export function titleOf({ title, place }: Column, say: Phrase): string {
  return title || say(COLUMN, { n: place + 1 });
}

/** With all its decimals, as amounts are written, and with its unit. */
export function amount(value: number, locale: Locale, decimals: number, unit = ''): string {
  const digits = Math.min(decimals, 6);
  const text = formatNumber(value, locale, {
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  });
  return unit === '' ? text : `${text}\u00a0${unit}`;
}

/** "3 Jan 2026" for "2026-01-03". */
export function day(date: string, locale: Locale): string {
  return zonedDay(Date.parse(date.slice(0, 10)), locale, 'UTC', 'short', 0);
}
