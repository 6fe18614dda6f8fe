const swissCount = new Intl.NumberFormat('de-CH', { maximumFractionDigits: 2 });

/** 1’234’567.89: platforms disagree on the separator of de-CH, so it is always set here. */
export function formatCount(count: number): string {
  return swissCount
    .formatToParts(count)
    .map(({ type, value }) => (type === 'group' ? '\u2019' : value))
    .join('');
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

const sizes = new Map<string, Intl.NumberFormat>();

/** 1.5 kB, unbroken; the empty text for a count that cannot be a size. */
export function formatByteSize(bytes: number, locale: string): string {
  if (!Number.isFinite(bytes) || bytes < 0) return '';
  const { unit, value, decimals } = byteScaleOf(bytes);
  const key = `${locale} ${unit}`;
  let format = sizes.get(key);
  if (!format) {
    format = new Intl.NumberFormat(locale, {
      style: 'unit',
      unit,
      unitDisplay: 'short',
      maximumFractionDigits: decimals,
    });
    sizes.set(key, format);
  }
  return format.format(value).replace(/\s/g, '\u00A0');
}
