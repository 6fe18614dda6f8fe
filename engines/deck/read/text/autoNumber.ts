import { writeNumber } from '../../../text/writeNumber.ts';

const KINDS: Readonly<Record<string, string>> = {
  alphaLc: 'lowerLetter',
  alphaUc: 'upperLetter',
  romanLc: 'lowerRoman',
  romanUc: 'upperRoman',
  arabic: 'decimal',
};
const AROUND: Readonly<Record<string, [string, string]>> = {
  Plain: ['', ''],
  Period: ['', '.'],
  ParenR: ['', ')'],
  ParenBoth: ['(', ')'],
  Minus: ['', '-'],
};
const DIGITS: Readonly<Record<string, string>> = {
  arabicDb: 'fullwide',
  thaiNum: 'thai',
  hindiNum: 'deva',
};
const HAN = ['', ...'一二三四五六七八九'];

/** A number as a list writes it, by the name that files have for its form: "alphaLcParenR" is "b)". */
export function autoNumber(number: number, form: string): string {
  const [, kind = '', sign = ''] = /^(.*?)(Plain|Period|ParenR|ParenBoth|Minus)$/.exec(form) ?? [];
  const [before, after] = AROUND[sign] ?? ['', '.'];
  return before + written(number, kind) + after;
}

function written(number: number, kind: string): string {
  if (kind.startsWith('circleNum')) return circled(number, kind === 'circleNumWdBlack');
  if (kind.startsWith('ea1')) return han(number);
  const digits = DIGITS[kind];
  if (digits) return number.toLocaleString(`en-u-nu-${digits}`, { useGrouping: false });
  return writeNumber(number, KINDS[kind] ?? 'decimal');
}

function circled(number: number, black: boolean): string {
  if (black && number <= 10) return String.fromCodePoint(0x2775 + number);
  return writeNumber(number, 'decimalEnclosedCircle');
}

function han(number: number): string {
  const [tens, ones] = [Math.floor(number / 10), number % 10];
  if (tens > 9) return String(number);
  return (tens > 1 ? (HAN[tens] ?? '') : '') + (tens > 0 ? '十' : '') + (HAN[ones] ?? '');
}
