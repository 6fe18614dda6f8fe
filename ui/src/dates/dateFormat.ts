import { formatLocale } from './formatLocale.ts';

/** Formatters are slow to make, and a list writes many dates in one form. */
const formats = new Map<string, Intl.DateTimeFormat>();

/**
 * How the platform writes dates in an interface language. The first one of a page takes long, as does
 * its first one for numbers: what every page writes as it starts does without.
 */
export function dateFormat(
  locale: string,
  options: Intl.DateTimeFormatOptions,
): Intl.DateTimeFormat {
  const key = locale + JSON.stringify(options);
  let format = formats.get(key);
  if (!format) {
    format = new Intl.DateTimeFormat(formatLocale(locale), options);
    formats.set(key, format);
  }
  return format;
}
