import { formatLocale } from './formatLocale.ts';
import { writeNumber } from './numbers.ts';

/** 1’234’567.89, in every language. */
export function formatCount(count: number): string {
  return writeNumber(count, 'de-CH', Number.isInteger(count) ? {} : { maximumFractionDigits: 2 });
}

export const BYTE_SCALE = {
  base: 1000,
  rungs: [
    { unit: 'byte', decimals: 0 },
    { unit: 'kilobyte', decimals: 1 },
    { unit: 'megabyte', decimals: 1 },
    { unit: 'gigabyte', decimals: 1 },
    { unit: 'terabyte', decimals: 1 },
  ],
} as const;

type Rung = (typeof BYTE_SCALE.rungs)[number];
export type ByteRung = Rung & { readonly value: number };

/** The unit in which a byte count reads best: 999,960 bytes are 1 MB, never 1000 kB. */
export function byteScaleOf(bytes: number): ByteRung {
  const [lowest, ...higher] = BYTE_SCALE.rungs;
  let rung: Rung = lowest;
  let value = bytes;
  for (const next of higher) {
    const precision = 10 ** rung.decimals;
    if (Math.round(value * precision) / precision < BYTE_SCALE.base) break;
    value /= BYTE_SCALE.base;
    rung = next;
  }
  return { ...rung, value };
}

/** 1.5 kB, unbroken; the empty text for a count that cannot be a size. */
export function formatByteSize(bytes: number, locale: string): string {
  if (!Number.isFinite(bytes) || bytes < 0) return '';
  const rung = byteScaleOf(bytes);
  return (usualSize(rung, locale) ?? platformSize(rung, locale)).replace(/\s/g, '\u00A0');
}

function platformSize({ unit, value, decimals }: ByteRung, locale: string): string {
  return writeNumber(value, locale, {
    style: 'unit',
    unit,
    // The short form of some languages has no plural.
    unitDisplay: unit === 'byte' ? 'long' : 'short',
    maximumFractionDigits: decimals,
  });
}

/** The decimal sign, one byte, several, and what greater units end in, as the platform writes them. */
const SIZE_WORDS: Readonly<Record<string, readonly [string, string, string, string]>> = {
  'de-CH': ['.', 'Byte', 'Byte', 'B'],
  'en-GB': ['.', 'byte', 'bytes', 'B'],
  'pt-PT': [',', 'byte', 'bytes', 'B'],
  es: [',', 'byte', 'bytes', 'B'],
  fr: [',', 'octet', 'octets', 'o'],
  it: [',', 'byte', 'byte', 'B'],
};

const PREFIXES = { kilobyte: 'k', megabyte: 'M', gigabyte: 'G', terabyte: 'T' };

/** Without a formatter, whose making would hold back a conversation that has files. */
function usualSize({ unit, value, decimals }: ByteRung, locale: string): string | undefined {
  const words = SIZE_WORDS[formatLocale(locale)];
  const rounded = Math.round(value * 10 ** decimals) / 10 ** decimals;
  if (!words || rounded < 1 || rounded >= BYTE_SCALE.base) return undefined;
  const [sign, one, several, ending] = words;
  const bytes = rounded === 1 ? one : several;
  return `${rounded} ${unit === 'byte' ? bytes : PREFIXES[unit] + ending}`.replace('.', sign);
}
