import { swiss, type ZoneOptions } from './zone.ts';

/** An ISO 8601 text or epoch milliseconds. */
type DateValue = string | number;

/** 05.03.2025; the empty text for a value that is no date. */
export function shortDate(value: DateValue, { timeZone }: ZoneOptions = {}): string {
  const moment = momentOf(value);
  return Number.isNaN(moment) ? '' : swiss('date', moment, timeZone);
}

/** 05.03.2025, 14:07; the empty text for a value that is no date. */
export function fullDate(
  value: DateValue,
  { seconds = false, timeZone }: ZoneOptions & { seconds?: boolean | undefined } = {},
): string {
  const moment = momentOf(value);
  if (Number.isNaN(moment)) return '';
  const time = swiss(seconds ? 'seconds' : 'time', moment, timeZone);
  return `${swiss('date', moment, timeZone)}, ${time}`;
}

/** NaN for a value that is no date, also for numbers beyond the calendar. */
export function momentOf(value: DateValue): number {
  return new Date(value).getTime();
}
