import { roundToThousandths } from '../contract.ts';

// Numbers as people type them into the forms of goals.

/** What stands between thousands, in the languages where it could also begin the decimals. */
const GROUPS = new Map([
  ['en', ','],
  ['es', '.'],
  ['it', '.'],
]);
const GROUPED = /^[+-]?[1-9]\d{0,2}([.,])\d{3}(?:\1\d{3})*(?!\1)(?:[.,]\d+)?$/;

/**
 * Blanks and apostrophes group, point and comma both begin the decimals: "12,5" is "12.5". Only a lone one
 * before exactly three digits is read as the language does: "1,234" is 1234 in English, 1.234 elsewhere.
 */
export function readNumber(text: string, locale: string): number | null {
  const plain = text.replaceAll(/[\s'’]/g, '').replace('−', '-');
  const group = GROUPED.exec(plain)?.[1];
  const isLone = plain.search(/[.,]/) === Math.max(plain.lastIndexOf('.'), plain.lastIndexOf(','));
  const isGrouped = group && (!isLone || GROUPS.get(locale.slice(0, 2)) === group);
  const number = (isGrouped ? plain.replaceAll(group, '') : plain).replace(',', '.');
  return /^[+-]?(?:\d+\.?\d*|\.\d+)$/.test(number) ? Number(number) : null;
}

const WITH_POINT = ['en', 'de'];

/** As a field shows it: at most three decimals, no grouping; nothing for no number. */
export function typedNumber(number: number | null | undefined, locale: string): string {
  if (number === null || number === undefined) return '';
  const text = `${roundToThousandths(number)}`;
  return WITH_POINT.includes(locale.slice(0, 2)) ? text : text.replace('.', ',');
}
