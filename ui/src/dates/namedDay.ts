import { dateFormat } from './dateFormat.ts';
import { formatLocale } from './formatLocale.ts';
import { wallClockOf } from './wallClock.ts';

/**
 * The short months as Chromium writes them, after what stands behind the day and before the year. A
 * page writes such days as it starts, and making a formatter would hold it back.
 */
const SHORT_MONTHS: Readonly<Record<string, readonly [string, string, string]>> = {
  'de-CH': ['. ', ' ', 'Jan. Feb. März Apr. Mai Juni Juli Aug. Sept. Okt. Nov. Dez.'],
  'en-GB': [' ', ' ', 'Jan Feb Mar Apr May Jun Jul Aug Sept Oct Nov Dec'],
  'pt-PT': ['/', '/', '01 02 03 04 05 06 07 08 09 10 11 12'],
  es: [' ', ' ', 'ene feb mar abr may jun jul ago sept oct nov dic'],
  fr: [' ', ' ', 'janv. févr. mars avr. mai juin juil. août sept. oct. nov. déc.'],
  it: [' ', ' ', 'gen feb mar apr mag giu lug ago set ott nov dic'],
};

/** Day and month, and the year when it is another one than that of `now`: "3 Mar", "1er mars 2024". */
export function namedDay(
  moment: number,
  locale: string,
  zone: string,
  now: number,
  month: Intl.DateTimeFormatOptions['month'] = 'short',
): string {
  const clock = wallClockOf(moment, zone);
  const sameYear = clock.year === wallClockOf(now, zone).year;
  const short = month === 'short' ? SHORT_MONTHS[formatLocale(locale)] : undefined;
  if (!short) {
    const year = sameYear ? undefined : 'numeric';
    const format = dateFormat(locale, { timeZone: zone, day: 'numeric', month, year });
    return withFirstOfMonth(format.formatToParts(moment), locale);
  }
  const [afterDay, beforeYear, months] = short;
  const day = withFirstOfMonth([{ type: 'day', value: String(clock.day) }], locale);
  const text = `${day}${afterDay}${months.split(' ')[clock.month - 1]}`;
  return sameYear ? text : `${text}${beforeYear}${clock.year}`;
}

/** Joins the parts of a date; French and Italian write the first of a month as an ordinal. */
export function withFirstOfMonth(
  parts: readonly Pick<Intl.DateTimeFormatPart, 'type' | 'value'>[],
  locale: string,
): string {
  const language = locale.toLowerCase().split(/[-_]/)[0];
  const first = language === 'fr' ? '1er' : language === 'it' ? '1º' : '1';
  return parts.map(({ type, value }) => (type === 'day' && value === '1' ? first : value)).join('');
}
