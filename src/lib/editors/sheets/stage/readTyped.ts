import type { Written } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import { typedCell } from '@dovrane/engines/sheets/typedCell.ts';
import { decimalSign, groupSign, wordFor } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { kindOf, lettersAround, sectionFor } from '@dovrane/engines/sheets/numberFormats.ts';
import { readFormula } from './readFormula.ts';
import { momentOf, type TypedNumber, type TypedOptions } from './readMoment.ts';

/**
 * What somebody typed, in the form of files: numbers with a point, days counted. A cell takes on the format in which its
 * number is written; `numFmt` is what it has. In a cell for texts, and where digits would be lost, a number stays a text.
 */
export function readTyped(typed: string, numFmt: string, options: TypedOptions): Written {
  if (typed.startsWith('=') && typed.length > 1) {
    const read = readFormula(typed, options.locale);
    // Where nobody can be asked about it, as in what is pasted.
    return 'slip' in read ? { value: typed, isText: true } : { value: read.formula };
  }
  if (numFmt === '@') return { value: typed, isText: true };
  const text = typed.trim();
  if (/^(?:0\d+|\d{16,})$/.test(text)) return { value: text, isText: true };
  const read = momentOf(text, options) ?? numberOf(text, options.locale);
  if (read) {
    const { number, numFmt: written } = read;
    if (written !== undefined) {
      return { value: String(number), ...(isNews(written, numFmt) && { numFmt: written }) };
    }
    // Whoever writes 15 among percentages means 15 %.
    const isPercent = kindOf(numFmt) === 'percent' && Math.abs(number) >= 1;
    return { value: String(isPercent ? hundredth(number) : number) };
  }
  for (const isTrue of [true, false]) {
    if (text.toUpperCase() === wordFor(isTrue, options.locale)) {
      return { value: isTrue ? 'TRUE' : 'FALSE' };
    }
  }
  return { value: typed };
}

/** A cell that shows such numbers already goes on as it did. */
function isNews(written: string, now: string): boolean {
  const roughly = (format: string) => {
    const kind = kindOf(format);
    return kind === 'elapsed' ? 'time' : kind;
  };
  const [kind, before] = [roughly(written), roughly(now)];
  if (before === 'general' || kind !== 'number') return kind !== before;
  const isNamed = (format: string) =>
    lettersAround(sectionFor(format).format).some((letters) => letters.trim() !== '');
  return before === kind && isNamed(written) && !isNamed(now);
}

const CURRENCY = String.raw`CHF|S?Fr\.|EUR|USD|GBP|[€$£]`;
const NUMBER = new RegExp(
  String.raw`^([+-]?)((?:${CURRENCY})\s*)?(-?)([\d.,'’\s]*\d)(\s*(?:%|${CURRENCY}))?$`,
  'i',
);

/** "1.234,5" in German, "12 %" and "CHF 20.50" everywhere. */
function numberOf(text: string, locale: string): TypedNumber | undefined {
  const [, sign = '', before = '', inner = '', digits = '', behind = ''] = NUMBER.exec(text) ?? [];
  const read =
    digitsOf(digits, decimalSign(locale), groupSign(locale)) ?? digitsOf(digits, '.', '');
  const isPercent = behind.endsWith('%');
  // With a plus before its groups, it is the number of a telephone.
  if (!read || (sign && inner) || (before && behind) || (sign === '+' && read.isGrouped)) {
    const plain = typedCell(text);
    return plain.kind === 'number' ? { number: Number(plain.value) } : undefined;
  }
  const { isGrouped, decimals } = read;
  const number = sign === '-' || inner ? -read.number : read.number;
  const isMoney = before !== '' || (behind !== '' && !isPercent);
  if (!isMoney && !isPercent && !isGrouped) return { number };
  const shape =
    (isMoney || isGrouped ? '#,##0' : '0') + (decimals > 0 ? `.${'0'.repeat(decimals)}` : '');
  if (isPercent) return { number: hundredth(number), numFmt: `${shape}%` };
  const quoted = (letters: string) => letters && `"${letters}"`;
  return { number, numFmt: quoted(before) + shape + quoted(behind) };
}

function digitsOf(digits: string, point: string, group: string) {
  const [whole = '', part = '', more] = digits.split(point);
  // Thousands are three digits long.
  const groups = whole.split(new RegExp(`[${group}'’\\s]`));
  const isGrouped = groups.length > 1;
  const isWhole = isGrouped
    ? groups.every((one, at) => (at === 0 ? /^[1-9]\d{0,2}$/ : /^\d{3}$/).test(one))
    : /^\d*$/.test(whole);
  if (digits === '' || more !== undefined || !isWhole || !/^\d*$/.test(part)) return undefined;
  return { number: Number(`${groups.join('')}.${part || 0}`), isGrouped, decimals: part.length };
}

/** Without the traces of binary fractions. */
const hundredth = (number: number) => Number((number / 100).toPrecision(15));
