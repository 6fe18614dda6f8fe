import { formatLocale } from './formatLocale.ts';

/** Formatters are slow to make, and a list writes many numbers in one form. */
const formats = new Map<string, Intl.NumberFormat>();

/** A number as people write it in an interface language. */
export function writeNumber(
  number: number,
  locale: string,
  options: Intl.NumberFormatOptions = {},
): string {
  const form = JSON.stringify(options);
  // Small counts read the same in all our languages, and the first formatter of a page takes long.
  if (form === '{}' && Number.isInteger(number) && number >= 0 && number < 1000) return `${number}`;
  const key = locale + form;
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
