import { writeNumber } from '@dovrane/ui/dates/numbers.ts';
import { dynamicTextIn } from '@dovrane/ui/languages/lookup.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { ParamName, TextKey } from '#lib/core/texts/dictionary.ts';

/**
 * A text that is written when it is read, in the language of that moment: one of the interface's, a
 * text as it stands, or several joined.
 */
export type FactText =
  | { key: TextKey; params?: Readonly<Record<string, FactValue>> }
  | { text: string }
  | { join: string; parts: readonly FactText[] };

/** A bare number is written in plain digits; an amount follows the language. */
export type FactValue = number | string | Amount;

type Amount =
  | { number: number; minimumFractionDigits?: number; maximumFractionDigits?: number }
  | { bytes: number };

type ValuesOf<Key extends TextKey> = [ParamName<Key>] extends [never]
  ? []
  : [values: Readonly<Record<ParamName<Key>, FactValue>>];

const BETWEEN = ' · ';

export function phrase<Key extends TextKey>(key: Key, ...[params]: ValuesOf<Key>): FactText {
  return params ? { key, params } : { key };
}

export function literal(text: string): FactText {
  return { text };
}

/** Joins what there is; nothing when there is nothing. */
export function joined(
  parts: readonly (FactText | undefined)[],
  join = BETWEEN,
): FactText | undefined {
  const present = parts.filter((part) => part !== undefined);
  return present.length > 1 ? { join, parts: present } : present[0];
}

export function factTextIn(locale: string, fact: FactText): string {
  if ('text' in fact) return fact.text;
  if ('join' in fact) return fact.parts.map((part) => factTextIn(locale, part)).join(fact.join);
  const params = Object.entries(fact.params ?? {}).map(([name, value]) => [
    name,
    typeof value === 'object' ? amountIn(locale, value) : value,
  ]);
  return dynamicTextIn(locale, fact.key, Object.fromEntries(params));
}

function amountIn(locale: string, amount: Amount): string {
  if ('bytes' in amount) return formatBytes(amount.bytes, locale);
  const { number, ...digits } = amount;
  return writeNumber(number, locale, digits);
}
