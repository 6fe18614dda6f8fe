import { momentOf, shortDate } from './dates.ts';
import { formatLocale } from './formatLocale.ts';
import { writeNumber } from './numbers.ts';
import { daysBefore, namedDay, swiss, yearOf, type ZoneOptions } from './zone.ts';

const MINUTE_MS = 60_000;
const HOUR_MS = 3_600_000;

/** How many of each unit make the next one. */
const LADDER: readonly (readonly [Intl.RelativeTimeFormatUnit, number])[] = [
  ['second', 60],
  ['minute', 60],
  ['hour', 24],
  ['day', 7],
  ['week', 4.345],
  ['month', 12],
  ['year', Infinity],
];

/**
 * A phrase for the past and the future alike: "5 minutes ago", "tomorrow". From seven days on it is
 * the date, or with `relative` still a phrase.
 */
export function timeAgo(
  value: string,
  locale: string,
  now = Date.now(),
  { relative = false, timeZone }: ZoneOptions & { relative?: boolean | undefined } = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  let distance = (moment - now) / 1000;
  if (Math.abs(distance) < 45) return wordForNow(locale);
  for (const [unit, limit] of LADDER) {
    if (unit === 'week' && !relative) break;
    if (Math.abs(distance) < limit) {
      return relativeTime(locale, 'long').format(Math.round(distance), unit);
    }
    distance /= limit;
  }
  return shortDate(value, { timeZone });
}

/** 14:07 for today, the word for yesterday, else the date. */
export function dayOrTime(
  value: string,
  locale: string,
  now = Date.now(),
  { timeZone }: ZoneOptions = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const days = daysBefore(moment, now, timeZone);
  if (days === 0) return swiss('time', moment, timeZone);
  return days === 1 ? wordForYesterday(locale) : shortDate(value, { timeZone });
}

/** An age without "ago": "5 min", "3 h", yesterday, else the date. */
export function shortAgo(
  value: string,
  locale: string,
  now = Date.now(),
  { timeZone }: ZoneOptions = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const minutes = Math.floor((now - moment) / MINUTE_MS);
  if (minutes < 1) return wordForNow(locale);
  if (minutes < 60) return unitText(minutes, locale, 'minute');
  const days = daysBefore(moment, now, timeZone);
  if (days === 0) return unitText(Math.floor(minutes / 60), locale, 'hour');
  return days === 1 ? wordForYesterday(locale) : shortDate(value, { timeZone });
}

/** The age in lists: "5 min. ago", yesterday, else "1 Mar", with the year when it is another one. */
export function recentAgo(
  value: string,
  locale: string,
  now = Date.now(),
  { timeZone }: ZoneOptions = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const elapsed = Math.max(0, now - moment);
  const phrase = relativeTime(locale, 'short');
  if (elapsed < MINUTE_MS) return phrase.format(0, 'second');
  if (elapsed < HOUR_MS) return phrase.format(-Math.floor(elapsed / MINUTE_MS), 'minute');
  const days = daysBefore(moment, now, timeZone);
  if (days === 0) return phrase.format(-Math.floor(elapsed / HOUR_MS), 'hour');
  if (days === 1) return wordForYesterday(locale);
  const withYear = yearOf(moment, timeZone) !== yearOf(now, timeZone);
  return withFirstOfMonth(namedDay(locale, timeZone, withYear).formatToParts(moment), locale);
}

/** Joins the parts of a date; French and Italian write the first of a month as an ordinal. */
export function withFirstOfMonth(
  parts: readonly Pick<Intl.DateTimeFormatPart, 'type' | 'value'>[],
  locale: string,
): string {
  const language = locale.toLowerCase().split(/[-_]/)[0];
  const first = language === 'fr' ? '1er' : language === 'it' ? '1º' : '1';
  return parts.map(({ type, value }) => (type === 'day' && value === '1' ? first : value)).join('');
}

const phrases = new Map<string, Intl.RelativeTimeFormat>();

/** Formatters are slow to make, and a list writes many ages in one form. */
export function relativeTime(
  locale: string,
  style: Intl.RelativeTimeFormatStyle,
): Intl.RelativeTimeFormat {
  const key = `${locale} ${style}`;
  let format = phrases.get(key);
  if (!format) {
    format = new Intl.RelativeTimeFormat(formatLocale(locale), { numeric: 'auto', style });
    phrases.set(key, format);
  }
  return format;
}

const unitText = (count: number, locale: string, unit: 'minute' | 'hour') =>
  writeNumber(count, locale, { style: 'unit', unit, unitDisplay: 'short' });

const wordForNow = (locale: string) => relativeTime(locale, 'long').format(0, 'second');
const wordForYesterday = (locale: string) => relativeTime(locale, 'long').format(-1, 'day');
