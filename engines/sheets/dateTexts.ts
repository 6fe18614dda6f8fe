import type { WorkbookCell } from './records.ts';
import { sectionFor, withoutLetters } from './numberFormats.ts';

/** Seconds. */
const DAY = 86_400;

/** Days are counted from the last of December 1899; the file format has a 29 February 1900, which never was. */
export function dateOfSerial(serial: number, date1904: boolean): Date {
  const days = date1904 ? serial + 1462 : serial < 60 ? serial + 1 : serial;
  return new Date(Date.UTC(1899, 11, 30) + Math.round(days * DAY) * 1000);
}

const writers = new Map<string, Intl.DateTimeFormat>();

/** The day comes first, as on all pages. */
function write(date: Date, locale: string, fields: Fields): string {
  const key = locale + Object.entries(fields).join();
  let writer = writers.get(key);
  if (!writer) {
    const region = locale === 'en' || locale === 'en-US' ? 'en-GB' : locale;
    writer = new Intl.DateTimeFormat(region, { ...fields, timeZone: 'UTC' });
    writers.set(key, writer);
  }
  return writer.format(date);
}

type Fields = Intl.DateTimeFormatOptions;

const TWO = '2-digit';
const FULL = { day: TWO, month: TWO, year: 'numeric' } as const;

export function dateText(
  serial: number,
  format: string,
  date1904: boolean,
  locale: string,
): string {
  const date = dateOfSerial(serial, date1904);
  if (Number.isNaN(date.getTime())) return String(serial);
  return write(date, locale, FULL) + timeIn(date, format);
}

const timeIn = (date: Date, format: string) =>
  /[hs]/i.test(withoutLetters(format)) ? ` ${date.toISOString().slice(11, 16)}` : '';

/** A date in less room, the longest first: with what its format has of it, and then in digits alone. */
export function shorterDates(
  { type, value, numFmt }: WorkbookCell,
  { date1904, locale }: { date1904: boolean; locale: string },
): readonly string[] {
  const serial = type === 'n' && value ? Number(value) : Number.NaN;
  const { format, kind } = sectionFor(numFmt, serial);
  const date = dateOfSerial(serial, date1904);
  if (kind !== 'date' || Number.isNaN(date.getTime())) return [];
  const signs = withoutLetters(format).toLowerCase();
  const has = (sign: RegExp) => sign.test(signs);
  const time = Number.isInteger(serial) ? '' : timeIn(date, format);
  // With an hour before it, "m" tells minutes.
  const hasMonth = has(/(?<![hs]\W*)m(?!\W*s)/);
  const digits: Fields = {
    ...(has(/(?<!d)d{1,2}(?!d)/) && { day: 'numeric' }),
    ...(hasMonth && { month: 'numeric' }),
  };
  const year: Fields = has(/y/) ? { year: has(/yyy/) ? 'numeric' : TWO } : {};
  const own: Fields = { ...digits, ...(has(/mmm/) && { month: 'short' }), ...year };
  const short: Fields = year.year ? { ...digits, year: TWO } : digits;
  return [own, { ...digits, ...year }, short]
    .filter((fields) => Object.keys(fields).length > 0)
    .map((fields) => write(date, locale, fields) + time);
}
