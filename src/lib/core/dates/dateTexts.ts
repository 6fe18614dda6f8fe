import { relativeTime, withFirstOfMonth } from '@dovrane/ui/dates/ago.ts';
import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import { dayBoundsOf } from './calendarDay.ts';
import { wallClockOf } from './zones.ts';

export { withFirstOfMonth as dayPartsWithFirst };

// Each text is empty for an instant that is no date. `now` is a parameter so that a page can write
// all its dates as of one moment.

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

type MonthStyle = Intl.DateTimeFormatOptions['month'];
type AgoStyle = Intl.RelativeTimeFormatStyle;

/** Day and month, and the year when it is another one than this: "3 Mar", "1er mars 2024". */
export function zonedDay(
  instant: number,
  locale: string,
  zone: string,
  month: MonthStyle = 'short',
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const sameYear = wallClockOf(instant, zone).year === wallClockOf(now, zone).year;
  const format = dateFormat(locale, {
    timeZone: zone,
    day: 'numeric',
    month,
    ...(!sameYear && { year: 'numeric' }),
  });
  return withFirstOfMonth(format.formatToParts(instant), locale);
}

export function zonedTime(instant: number, locale: string, zone: string): string {
  return written(instant, locale, { timeZone: zone, hour: '2-digit', minute: '2-digit' });
}

export function zonedTimeWithSeconds(instant: number, locale: string, zone: string): string {
  return written(instant, locale, {
    timeZone: zone,
    hour: '2-digit',
    minute: '2-digit',
    second: '2-digit',
  });
}

export function zonedShortDateTime(instant: number, locale: string, zone: string): string {
  return written(instant, locale, { timeZone: zone, dateStyle: 'short', timeStyle: 'short' });
}

/** Everything down to the minute, with the day's name. */
export function zonedFullDateTime(instant: number, locale: string, zone: string): string {
  return written(instant, locale, {
    timeZone: zone,
    weekday: 'long',
    day: '2-digit',
    month: 'long',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });
}

/** The time for today, "yesterday", else the day. */
export function zonedTimeOrDay(
  instant: number,
  locale: string,
  zone: string,
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const today = dayBoundsOf(now, zone);
  if (instant >= today.from && instant < today.to) return zonedTime(instant, locale, zone);
  if (instant < today.from && instant >= dayBefore(today.from, zone)) {
    return relative(locale, -1, 'day');
  }
  return zonedDay(instant, locale, zone, 'short', now);
}

/** "today", "3 days ago", and from a week on the day itself. */
export function zonedRecentDay(
  instant: number,
  locale: string,
  zone: string,
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const ahead = daysAhead(instant, zone, now);
  return ahead > -7
    ? relative(locale, ahead, 'day')
    : zonedDay(instant, locale, zone, 'short', now);
}

/** "today", "tomorrow", a day's name within the week, else the day. */
export function zonedDayAhead(
  instant: number,
  locale: string,
  zone: string,
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const days = daysAhead(instant, zone, now);
  if (days <= 1) return relative(locale, Math.max(0, days), 'day');
  if (days < 7) return written(instant, locale, { timeZone: zone, weekday: 'long' });
  return zonedDay(instant, locale, zone, 'short', now);
}

/** "now", minutes, hours, then the recent day. */
export function zonedAgo(
  instant: number,
  locale: string,
  zone: string,
  style: AgoStyle = 'long',
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  return now - instant < DAY
    ? clockAgo(now - instant, locale, style)
    : zonedRecentDay(instant, locale, zone, now);
}

/** As `zonedAgo`, short enough for a narrow column: hours only for today, then "yesterday". */
export function zonedShortAgo(
  instant: number,
  locale: string,
  zone: string,
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const today = dayBoundsOf(now, zone).from;
  if (now - instant < HOUR || instant >= today) return clockAgo(now - instant, locale, 'short');
  if (instant >= dayBefore(today, zone)) return relative(locale, -1, 'day');
  return zonedDay(instant, locale, zone, 'short', now);
}

/** Days, weeks, months or years, where nobody needs the date. */
export function roughAgo(instant: number, locale: string, now = Date.now()): string {
  if (!isDate(instant)) return '';
  const days = Math.round((now - instant) / DAY);
  if (days < 7) return relative(locale, -days, 'day');
  if (days < 30) return relative(locale, -Math.round(days / 7), 'week');
  if (days < 365) return relative(locale, -Math.round(days / 30), 'month');
  return relative(locale, -Math.round(days / 365), 'year');
}

/** A date in the device's own zone, for what has none: an instant or a date text. */
export function formatLocalDate(value: number | string, locale: string): string {
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString(formatLocale(locale));
}

/** Minutes and hours that have passed; "now" for less, and for what lies ahead. */
function clockAgo(elapsed: number, locale: string, style: AgoStyle): string {
  if (elapsed < MINUTE) return relative(locale, 0, 'second', style);
  if (elapsed < HOUR) return relative(locale, -Math.floor(elapsed / MINUTE), 'minute', style);
  return relative(locale, -Math.floor(elapsed / HOUR), 'hour', style);
}

function relative(
  locale: string,
  amount: number,
  unit: Intl.RelativeTimeFormatUnit,
  style: AgoStyle = 'long',
): string {
  return relativeTime(locale, style).format(amount, unit);
}

function written(instant: number, locale: string, options: Intl.DateTimeFormatOptions): string {
  return isDate(instant) ? dateFormat(locale, options).format(instant) : '';
}

/** Formatters are slow to make, and a list writes many dates in one form. */
function dateFormat(locale: string, options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const key = locale + JSON.stringify(options);
  let format = dateFormats.get(key);
  if (!format) {
    format = new Intl.DateTimeFormat(formatLocale(locale), options);
    dateFormats.set(key, format);
  }
  return format;
}

const dateFormats = new Map<string, Intl.DateTimeFormat>();

/** The midnights between two instants: what happened at one this morning is of today. */
function daysAhead(instant: number, zone: string, now: number): number {
  return Math.round((dayBoundsOf(instant, zone).from - dayBoundsOf(now, zone).from) / DAY);
}

function dayBefore(dayStart: number, zone: string): number {
  return dayBoundsOf(dayStart - 1, zone).from;
}

function isDate(instant: number): boolean {
  return !Number.isNaN(new Date(instant).getTime());
}
