import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';

/** Whether the day or the month comes first in 3/4/2026. */
export type DateOrder = 'day' | 'month';

const TIME = String.raw`(?:[T,]? *(?<time>[012]?\d:[0-5]\d(?::[0-5]\d)?)(?:\.\d+)?(?:Z|[+-]\d\d:?\d\d)?)?`;
const YEAR_FIRST = new RegExp(String.raw`^(?<y>\d{4})([-/.])(?<m>\d\d?)\2(?<d>\d\d?)${TIME}$`);
const YEAR_LAST = new RegExp(
  String.raw`^(?<a>\d\d?)(?<gap>[-/.]) ?(?<b>\d\d?)\k<gap> ?(?<y>\d{4}|\d\d)${TIME}$`,
);
const NAMED_MONTH =
  /^(?:(?<d>\d\d?)(?:\.|er|º|°|th|st|nd|rd)?[ -](?:de )?(?<name>\p{L}{3,})\.?|(?<name2>\p{L}{3,})\.? (?<d2>\d\d?)(?:th|st|nd|rd)?,?)[ -](?:de )?(?<y>\d{4}|\d\d)$/u;

/** A date as people write it, as "2026-04-03" with the time that stands beside it, or undefined. */
export function readDate(text: string, order: DateOrder): string | undefined {
  if (text.length < 6 || text.length > 40 || !/\d/.test(text)) return undefined;
  const first = YEAR_FIRST.exec(text)?.groups;
  if (first) return dateOf(first['y'], first['m'], first['d'], first['time']);
  const last = YEAR_LAST.exec(text)?.groups;
  if (last) {
    const { a, b, y, time, gap } = last;
    // With points the day comes first everywhere.
    return order === 'day' || gap === '.' ? dateOf(y, b, a, time) : dateOf(y, a, b, time);
  }
  const named = NAMED_MONTH.exec(text)?.groups;
  const month = named && MONTHS.get(plainStart(named['name'] ?? named['name2'] ?? ''));
  if (month === undefined) return undefined;
  return dateOf(named?.['y'], String(month), named?.['d'] ?? named?.['d2']);
}

function dateOf(year = '', month = '', day = '', time?: string): string | undefined {
  const full = year.length === 2 ? `${Number(year) < 70 ? '20' : '19'}${year}` : year;
  const date = `${full}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  const at = new Date(`${date}T00:00:00Z`);
  // There is no 31st of February.
  if (Number.isNaN(at.getTime()) || !at.toISOString().startsWith(date)) return undefined;
  return time === undefined ? date : `${date} ${time.padStart(time.length > 5 ? 8 : 5, '0')}`;
}

/** The beginnings of the months' names in all languages, which no two months share. */
const MONTHS: ReadonlyMap<string, number> = new Map(
  SUPPORTED_LOCALES.flatMap((locale) =>
    (['long', 'short'] as const).flatMap((month) => {
      const { format } = new Intl.DateTimeFormat(locale, { month, timeZone: 'UTC' });
      return Array.from({ length: 12 }, (_, index): [string, number] => [
        plainStart(format(Date.UTC(2026, index, 1))),
        index + 1,
      ]);
    }),
  ),
);

/** "juin" and "juillet" differ in their fourth letter only. */
function plainStart(name: string): string {
  const plain = name
    .normalize('NFD')
    .replace(/[^\p{L}]/gu, '')
    .toLowerCase();
  return plain.slice(0, plain.startsWith('jui') ? 4 : 3);
}
