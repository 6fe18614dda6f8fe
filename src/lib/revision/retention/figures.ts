import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import type { RetentionReport } from '../records.ts';

// How the figures of a report are written. The service has counted them.

export const NO_RATE = '—';
const GOOD = 0.85;
const MID = 0.7;

export const rateText = (rate: number | null): string =>
  rate === null ? NO_RATE : `${Math.round(rate * 100)}%`;

export function rateClass(rate: number | null): 'none' | 'good' | 'mid' | 'low' {
  if (rate === null) return 'none';
  if (rate >= GOOD) return 'good';
  return rate >= MID ? 'mid' : 'low';
}

/** In points, against the period before; null when one of both is not known. */
export const changeOf = ({ rate, previous }: RetentionReport['retention']): number | null =>
  rate === null || previous === null ? null : Math.round((rate - previous) * 100);

export const minutesFor = ({ count, paceSeconds }: RetentionReport['due']): number | null =>
  paceSeconds ? Math.max(1, Math.round((count * paceSeconds) / 60)) : null;

/** What was revised most comes first, then what comes back soonest. */
export const mostRevised = (decks: RetentionReport['decks']): RetentionReport['decks'] =>
  decks.toSorted(
    (one, other) =>
      other.reviews - one.reviews || (one.nextDue ?? Infinity) - (other.nextDue ?? Infinity) || 0,
  );

export const isToday = (day: string, zone: string, now = Date.now()): boolean =>
  day === calendarDayOf(now, zone);

/** "Mon 07.03", whatever zone the page is read in. */
export function weekdayText(day: string, locale: string): string {
  const date = new Date(`${day}T00:00Z`);
  if (Number.isNaN(date.getTime())) return day;
  const weekday = dateFormat(locale, { weekday: 'short', timeZone: 'UTC' }).format(date);
  return `${weekday} ${day.slice(8)}.${day.slice(5, 7)}`;
}
