import type { WorkbookCell } from './records.ts';
import { decimalsOf, lettersAround, numFmtClass, withoutLetters } from './numberFormats.ts';

interface DisplayOptions {
  date1904?: boolean;
  /** The page's language; French without one, with plain numbers as the file has them. */
  locale?: string;
}

/** What stands in a cell, as people read it. */
export function cellDisplayText(
  { type, value, numFmt }: WorkbookCell,
  { date1904 = false, locale }: DisplayOptions = {},
): string {
  if (value === undefined || value === '') return '';
  const language = locale ?? 'fr';
  if (type === 'b') return wordFor(value === '1', language);
  const number = type === 'n' ? Number(value) : Number.NaN;
  if (!Number.isFinite(number)) return value;
  const format = numFmt || 'General';
  switch (numFmtClass(format)) {
    case 'percent':
      return written(number, language, decimalsOf(format), true, 'percent');
    case 'number': {
      const isGrouped = withoutLetters(format).includes(',');
      const digits = written(Math.abs(number), language, decimalsOf(format), isGrouped);
      return (number < 0 ? '-' : '') + lettersAround(format).join(digits);
    }
    case 'date':
      return dateText(number, format, date1904, language);
    case 'time':
      return clock(Math.round((number - Math.floor(number)) * DAY) % DAY, /s/i.test(format), true);
    case 'elapsed':
      return elapsed(number, format);
    case 'general':
    case 'unread':
      // What programs calculate has up to fifteen digits that mean something.
      return locale === undefined ? value : plain(number, language);
  }
}

/** Seconds. */
const DAY = 86_400;

const TRUTH: Readonly<Record<string, readonly [string, string]>> = {
  fr: ['VRAI', 'FAUX'],
  en: ['TRUE', 'FALSE'],
  de: ['WAHR', 'FALSCH'],
  it: ['VERO', 'FALSO'],
  es: ['VERDADERO', 'FALSO'],
  pt: ['VERDADEIRO', 'FALSO'],
};

/** Also how people type them. */
export const wordFor = (isTrue: boolean, locale: string): string =>
  (TRUTH[locale.slice(0, 2)] ?? ['TRUE', 'FALSE'])[isTrue ? 0 : 1];

const formats = new Map<string, Intl.NumberFormat>();

function written(
  number: number,
  locale: string,
  decimals: number,
  isGrouped: boolean,
  style: 'percent' | 'decimal' = 'decimal',
): string {
  const digits = Math.min(decimals, 20);
  const key = [locale, digits, isGrouped, style].join();
  let format = formats.get(key);
  if (!format) {
    format = new Intl.NumberFormat(locale, {
      style,
      minimumFractionDigits: digits,
      maximumFractionDigits: digits,
      useGrouping: isGrouped ? 'always' : false,
    });
    formats.set(key, format);
  }
  return format.format(number).replace(/[\u00a0\u202f](?=%)/, ' ');
}

function plain(number: number, locale: string): string {
  const short = String(Number(number.toPrecision(15)));
  return short.replace('.', decimalSign(locale));
}

const signs = new Map<string, string>();

export function decimalSign(locale: string): string {
  const known = signs.get(locale) ?? written(0.5, locale, 1, false).charAt(1);
  signs.set(locale, known);
  return known;
}

/** What stands between thousands. */
export const groupSign = (locale: string): string => written(1e5, locale, 0, true).charAt(3);

/** Days are counted from the last of December 1899; the file format has a 29 February 1900, which never was. */
export function dateOfSerial(serial: number, date1904: boolean): Date {
  const days = date1904 ? serial + 1462 : serial < 60 ? serial + 1 : serial;
  return new Date(Date.UTC(1899, 11, 30) + Math.round(days * DAY) * 1000);
}

const dates = new Map<string, Intl.DateTimeFormat>();

function dateText(serial: number, format: string, date1904: boolean, locale: string): string {
  const date = dateOfSerial(serial, date1904);
  if (Number.isNaN(date.getTime())) return String(serial);
  const numeric = '2-digit';
  const writer =
    dates.get(locale) ??
    new Intl.DateTimeFormat(locale, {
      day: numeric,
      month: numeric,
      year: 'numeric',
      timeZone: 'UTC',
    });
  dates.set(locale, writer);
  const time = /[hs]/i.test(withoutLetters(format)) ? ` ${date.toISOString().slice(11, 16)}` : '';
  return writer.format(date) + time;
}

function elapsed(days: number, format: string): string {
  const [bracket = ''] = /\[[hms]+\]/i.exec(format) ?? [];
  const withSeconds = /s/i.test(withoutLetters(format.replace(bracket, ''))) || /s/i.test(bracket);
  const seconds = Math.round(days * DAY);
  return (seconds < 0 ? '-' : '') + clock(Math.abs(seconds), withSeconds, false);
}

function clock(seconds: number, withSeconds: boolean, isPadded: boolean): string {
  const two = (number: number) => String(Math.floor(number)).padStart(2, '0');
  const hours = isPadded ? two(seconds / 3600) : String(Math.floor(seconds / 3600));
  return `${hours}:${two((seconds / 60) % 60)}${withSeconds ? `:${two(seconds % 60)}` : ''}`;
}
