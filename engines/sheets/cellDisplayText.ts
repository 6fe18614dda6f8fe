import type { WorkbookCell } from './records.ts';
import { dateText } from './dateTexts.ts';
import { digitsOf, lettersAround, sectionFor, withoutLetters } from './numberFormats.ts';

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
  const { format, kind, hasSign } = sectionFor(numFmt || 'General', number);
  // Its own part of the format says what stands in place of a minus.
  const shown = hasSign ? Math.abs(number) : number;
  switch (kind) {
    case 'percent':
    case 'number':
      return numberText(shown, format, language, kind === 'percent');
    case 'date':
      return dateText(number, format, date1904, language);
    case 'time':
      return clock(Math.round((number - Math.floor(number)) * DAY) % DAY, /s/i.test(format), true);
    case 'elapsed':
      return elapsed(number, format);
    case 'general':
    case 'unread': {
      // What programs calculate has up to fifteen digits that mean something.
      const text = locale === undefined ? String(hasSign ? shown : value) : plain(shown, language);
      return format.includes('General') ? lettersAround(format).join(text) : text;
    }
  }
}

/** With the letters of its format, such as a currency. */
function numberText(number: number, format: string, locale: string, isPercent: boolean): string {
  const signs = withoutLetters(format);
  // Nobody reads shares such as 1 1/4 here.
  if (/[0#?]\s*\/\s*[0-9#?]/.test(signs)) return plain(number, locale);
  const around = lettersAround(format);
  if (!/[0#?]/.test(signs)) return around.join('').trim();
  const { decimals, whole, isGrouped, per } = digitsOf(format);
  const size = Math.abs(number) / per;
  let digits = written(size, locale, {
    decimals,
    whole,
    isGrouped: isGrouped || isPercent,
    isPercent,
  });
  // Where no digit has to stand, nothing is none at all.
  if (whole === 0 && Number(size.toFixed(Math.min(decimals[1], 20))) === 0)
    digits = decimals[0] > 0 ? digits : '';
  return ((number < 0 ? '-' : '') + around.join(digits)).trim();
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

interface Shape {
  decimals?: readonly [least: number, most: number];
  whole?: number;
  isGrouped?: boolean;
  isPercent?: boolean;
}

function written(number: number, locale: string, shape: Shape): string {
  const { decimals = [0, 0], whole = 1, isGrouped = false, isPercent = false } = shape;
  const [least, most] = decimals.map((count) => Math.min(count, 20));
  const key = [locale, least, most, whole, isGrouped, isPercent].join();
  let format = formats.get(key);
  if (!format) {
    format = new Intl.NumberFormat(locale, {
      style: isPercent ? 'percent' : 'decimal',
      minimumIntegerDigits: Math.min(Math.max(whole, 1), 21),
      ...(least !== undefined && { minimumFractionDigits: least }),
      ...(most !== undefined && { maximumFractionDigits: most }),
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
  const known = signs.get(locale) ?? written(0.5, locale, { decimals: [1, 1] }).charAt(1);
  signs.set(locale, known);
  return known;
}

/** What stands between thousands. */
export const groupSign = (locale: string): string =>
  written(1e5, locale, { isGrouped: true }).charAt(3);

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
