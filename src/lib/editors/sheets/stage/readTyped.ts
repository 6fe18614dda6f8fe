import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { typedCell } from '@dovrane/engines/sheets/typedCell.ts';
import { dateOfSerial, decimalSign, wordFor } from '../grid/cellDisplayText.ts';
import { numFmtClass } from '../grid/numberFormats.ts';

interface TypedOptions {
  locale: string;
  date1904: boolean;
}

/**
 * What somebody typed, in the form of files: numbers with a point, dates as their days. In a cell for texts, and with a
 * zero before it, a number stays the text that it is.
 */
export function readTyped(
  typed: string,
  cell: WorkbookCell | undefined,
  { locale, date1904 }: TypedOptions,
): Pick<SheetEdit, 'value' | 'isText'> {
  if (cell?.numFmt === '@' && !typed.startsWith('=')) return { value: typed, isText: true };
  if (/^\s*0\d+\s*$/.test(typed)) return { value: typed.trim(), isText: true };
  if (typedCell(typed).kind !== 'text') return { value: typed };
  const text = typed.trim();
  const date = numFmtClass(cell?.numFmt ?? '') === 'date' ? serialOf(text, locale, date1904) : null;
  const number = date ?? numberOf(text, locale);
  if (number !== null) return { value: String(number) };
  for (const isTrue of [true, false]) {
    if (text.toUpperCase() === wordFor(isTrue, locale)) return { value: isTrue ? 'TRUE' : 'FALSE' };
  }
  return { value: typed };
}

/** "1.234,5" in German, "12 %" everywhere. */
function numberOf(text: string, locale: string): number | null {
  const point = decimalSign(locale);
  const [, sign = '', digits = '', percent = ''] =
    /^([+-]?)\s*([\d.,'’\s]*\d)\s*(%?)$/.exec(text) ?? [];
  if (digits === '') return null;
  const [whole = '', part, more] = digits.split(point);
  // Thousands are three digits long.
  const groups = whole.split(/[.,'’\s]/);
  const isGrouped = groups.every((group, at) => (at === 0 ? /^\d{1,3}$/ : /^\d{3}$/).test(group));
  const isPlain = groups.length === 1 && /^\d*$/.test(whole);
  if (more !== undefined || !(isPlain || isGrouped) || !/^\d*$/.test(part ?? '')) return null;
  const number = Number(`${sign}${groups.join('')}.${part ?? 0}`);
  // A hundredth, without the traces of binary fractions.
  return percent ? Number((number / 100).toPrecision(15)) : number;
}

/** A day as the language writes it, or as "2027-01-31". */
function serialOf(text: string, locale: string, date1904: boolean): number | null {
  const iso = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(text);
  const parts = iso ?? /^(\d{1,2})[./\s-]+(\d{1,2})[./\s-]+(\d{4}|\d{2})$/.exec(text);
  if (!parts) return null;
  const [first = 0, second = 0, third = 0] = parts.slice(1).map(Number);
  const monthFirst = new Intl.DateTimeFormat(locale).formatToParts()[0]?.type === 'month';
  const [year, month, day] = iso
    ? [first, second, third]
    : [third < 100 ? 2000 + third : third, ...(monthFirst ? [first, second] : [second, first])];
  const at = Date.UTC(year, (month ?? 0) - 1, day);
  const isReal =
    new Date(at).getUTCDate() === day && new Date(at).getUTCMonth() === (month ?? 0) - 1;
  const zero = dateOfSerial(1000, date1904).getTime();
  return isReal ? 1000 + (at - zero) / 86_400_000 : null;
}
