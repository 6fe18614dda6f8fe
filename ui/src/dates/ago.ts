import { momentOf, shortDate, timeDigits } from './dates.ts';
import { namedDay } from './namedDay.ts';
import { writeNumber } from './numbers.ts';
import { relativeTime } from './relativeTime.ts';
import { wallClockOf } from './wallClock.ts';
import { daysBefore, zoneOf, type ZoneOptions } from './zone.ts';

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
      return relativeTime(locale, Math.round(distance), unit);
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
  options: ZoneOptions = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const zone = zoneOf(options);
  const days = daysBefore(moment, now, zone);
  if (days === 0) return timeDigits(wallClockOf(moment, zone));
  return days === 1 ? wordForYesterday(locale) : shortDate(value, options);
}

/** An age without "ago": "5 min", "3 h", yesterday, else the date. */
export function shortAgo(
  value: string,
  locale: string,
  now = Date.now(),
  options: ZoneOptions = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const minutes = Math.floor((now - moment) / MINUTE_MS);
  if (minutes < 1) return wordForNow(locale);
  if (minutes < 60) return unitText(minutes, locale, 'minute');
  const days = daysBefore(moment, now, zoneOf(options));
  if (days === 0) return unitText(Math.floor(minutes / 60), locale, 'hour');
  return days === 1 ? wordForYesterday(locale) : shortDate(value, options);
}

/** The age in lists: "5 min. ago", yesterday, else "1 Mar", with the year when it is another one. */
export function recentAgo(
  value: string | number,
  locale: string,
  now = Date.now(),
  options: ZoneOptions = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const elapsed = Math.max(0, now - moment);
  const zone = zoneOf(options);
  const days = elapsed < HOUR_MS ? 0 : daysBefore(moment, now, zone);
  if (days === 0) return clockAgo(elapsed, locale, 'short');
  return days === 1 ? wordForYesterday(locale) : namedDay(moment, locale, zone, now);
}

/** Minutes and hours that have passed; "now" for less, and for what lies ahead. */
export function clockAgo(
  elapsed: number,
  locale: string,
  style: Intl.RelativeTimeFormatStyle,
): string {
  if (elapsed < MINUTE_MS) return relativeTime(locale, 0, 'second', style);
  if (elapsed < HOUR_MS) {
    return relativeTime(locale, -Math.floor(elapsed / MINUTE_MS), 'minute', style);
  }
  return relativeTime(locale, -Math.floor(elapsed / HOUR_MS), 'hour', style);
}

const unitText = (count: number, locale: string, unit: 'minute' | 'hour') =>
  writeNumber(count, locale, { style: 'unit', unit, unitDisplay: 'short' });

const wordForNow = (locale: string) => relativeTime(locale, 0, 'second');
const wordForYesterday = (locale: string) => relativeTime(locale, -1, 'day');
