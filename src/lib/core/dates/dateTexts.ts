import { clockAgo, recentAgo } from '@dovrane/ui/dates/ago.ts';
import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import { timeDigits } from '@dovrane/ui/dates/dates.ts';
import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import { namedDay } from '@dovrane/ui/dates/namedDay.ts';
import { relativeTime } from '@dovrane/ui/dates/relativeTime.ts';
import { wallClockOf } from '@dovrane/ui/dates/wallClock.ts';
import { daysBefore } from '@dovrane/ui/dates/zone.ts';

export { withFirstOfMonth as dayPartsWithFirst } from '@dovrane/ui/dates/namedDay.ts';

// Each text is empty for an instant that is no date. `now` is a parameter so that a page can write
// all its dates as of one moment.

const DAY = 86_400_000;

type AgoStyle = Intl.RelativeTimeFormatStyle;

/** Day and month, and the year when it is another one than this: "3 Mar", "1er mars 2024". */
export function zonedDay(
  instant: number,
  locale: string,
  zone: string,
  month: Intl.DateTimeFormatOptions['month'] = 'short',
  now = Date.now(),
): string {
  return isDate(instant) ? namedDay(instant, locale, zone, now, month) : '';
}

/** 14:07, in each of our languages. */
export function zonedTime(instant: number, _locale: string, zone: string): string {
  return isDate(instant) ? timeDigits(wallClockOf(instant, zone)) : '';
}

export function zonedTimeWithSeconds(instant: number, _locale: string, zone: string): string {
  return isDate(instant) ? timeDigits(wallClockOf(instant, zone), true) : '';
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
  const days = daysBefore(instant, now, zone);
  if (days === 0) return zonedTime(instant, locale, zone);
  return days === 1 ? relativeTime(locale, -1, 'day') : namedDay(instant, locale, zone, now);
}

/** "today", "3 days ago", and from a week on the day itself. */
export function zonedRecentDay(
  instant: number,
  locale: string,
  zone: string,
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const days = daysBefore(instant, now, zone);
  return days < 7 ? relativeTime(locale, -days, 'day') : namedDay(instant, locale, zone, now);
}

/** "today", "tomorrow", a day's name within the week, else the day. */
export function zonedDayAhead(
  instant: number,
  locale: string,
  zone: string,
  now = Date.now(),
): string {
  if (!isDate(instant)) return '';
  const days = -daysBefore(instant, now, zone);
  if (days <= 1) return relativeTime(locale, Math.max(0, days), 'day');
  if (days < 7) return written(instant, locale, { timeZone: zone, weekday: 'long' });
  return namedDay(instant, locale, zone, now);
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
  return recentAgo(instant, locale, now, { timeZone: zone });
}

/** Days, weeks, months or years, where nobody needs the date. */
export function roughAgo(instant: number, locale: string, now = Date.now()): string {
  if (!isDate(instant)) return '';
  const days = Math.round((now - instant) / DAY);
  if (days < 7) return relativeTime(locale, -days, 'day');
  if (days < 30) return relativeTime(locale, -Math.round(days / 7), 'week');
  if (days < 365) return relativeTime(locale, -Math.round(days / 30), 'month');
  return relativeTime(locale, -Math.round(days / 365), 'year');
}

/** A date in the device's own zone, for what has none: an instant or a date text. */
export function formatLocalDate(value: number | string, locale: string): string {
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString(formatLocale(locale));
}

function written(instant: number, locale: string, options: Intl.DateTimeFormatOptions): string {
  return isDate(instant) ? dateFormat(locale, options).format(instant) : '';
}

function isDate(instant: number): boolean {
  return !Number.isNaN(new Date(instant).getTime());
}
