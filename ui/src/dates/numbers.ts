import { formatLocale } from './formatLocale.ts';

/** Formatters are slow to make, and a list writes many numbers in one form. */
const formats = new Map<string, Intl.NumberFormat>();

/** A number as people write it in an interface language. */
export function writeNumber(
  number: number,
  locale: string,
  options: Intl.NumberFormatOptions = {},
): string {
  const key = locale + JSON.stringify(options);
  let format = formats.get(key);
  if (!format) {
    format = new Intl.NumberFormat(formatLocale(locale), options);
    formats.set(key, format);
  }
  const { locale: written } = format.resolvedOptions();
  if (written !== 'de-CH') return format.format(number);
  // Platforms disagree on what stands between the thousands there.
  return format
    .formatToParts(number)
    .map(({ type, value }) => (type === 'group' ? '\u2019' : value))
    .join('');
}
