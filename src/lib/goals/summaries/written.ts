import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import { relativeTime } from '@dovrane/ui/dates/relativeTime.ts';
import { zonedDay } from '#lib/core/dates/dateTexts.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';

// Figures and days as the sentences about goals write them.

/** "3 Mar"; a calendar day is the same in every zone. */
export const dayText = (day: string, locale: string): string =>
  zonedDay(Date.parse(`${day.slice(0, 10)}T00:00Z`), locale, 'UTC');

/** "today", "in 3 days", "5 days ago" */
export const daysAway = (days: number, locale: string): string => relativeTime(locale, days, 'day');

/** 1 is Monday. */
export const weekdayName = (day: number, locale: string, weekday: 'long' | 'short'): string =>
  dateFormat(locale, { timeZone: 'UTC', weekday }).format(Date.UTC(2024, 0, day));

export const percentText = (ratio: number, locale: string): string =>
  formatNumber(ratio, locale, { style: 'percent', maximumFractionDigits: 0 });

export const kmText = (km: number, locale: string): string =>
  formatNumber(km, locale, { maximumFractionDigits: 1 });

/** "45 min", "1 h 05 min" */
export function durationText(seconds: number): string {
  const minutes = Math.round(seconds / 60);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  return hours > 0 ? `${hours}\u00A0h ${`${rest}`.padStart(2, '0')}\u00A0min` : `${rest}\u00A0min`;
}

/** "5:30 min/km" */
export function paceText(secondsPerKm: number): string {
  const seconds = Math.round(secondsPerKm);
  return `${Math.floor(seconds / 60)}:${`${seconds % 60}`.padStart(2, '0')}\u00A0min/km`;
}

/** "Monday, Wednesday and Friday" */
export const listText = (parts: readonly string[], locale: string): string =>
  new Intl.ListFormat(formatLocale(locale), { type: 'conjunction' }).format(parts);

export const joined = (parts: readonly (string | false | null | undefined)[]): string =>
  parts.filter(Boolean).join(' · ');
