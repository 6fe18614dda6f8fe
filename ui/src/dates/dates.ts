import { wallClockOf, type WallClock } from './wallClock.ts';
import { zoneOf, type ZoneOptions } from './zone.ts';

/** An ISO 8601 text or epoch milliseconds. */
type DateValue = string | number;

/** 05.03.2025; the empty text for a value that is no date. */
export function shortDate(value: DateValue, options: ZoneOptions = {}): string {
  const moment = momentOf(value);
  return Number.isNaN(moment) ? '' : dayDigits(wallClockOf(moment, zoneOf(options)));
}

/** 05.03.2025, 14:07; the empty text for a value that is no date. */
export function fullDate(
  value: DateValue,
  options: ZoneOptions & { seconds?: boolean | undefined } = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const clock = wallClockOf(moment, zoneOf(options));
  return `${dayDigits(clock)}, ${timeDigits(clock, options.seconds)}`;
}

/** NaN for a value that is no date, also for numbers beyond the calendar. */
export function momentOf(value: DateValue): number {
  return new Date(value).getTime();
}

/** 14:07 or 14:07:09, as each of our languages writes it. */
export function timeDigits({ hour, minute, second }: WallClock, seconds = false): string {
  return [hour, minute, ...(seconds ? [second] : [])].map(twoDigits).join(':');
}

/** As it is written in Switzerland, whatever the interface language. */
function dayDigits({ day, month, year }: WallClock): string {
  return `${twoDigits(day)}.${twoDigits(month)}.${year}`;
}

function twoDigits(part: number): string {
  return String(part).padStart(2, '0');
}
