import { formatLocale } from './formatLocale.ts';

/** The zone in which dates are reckoned when the caller names none. */
const DEFAULT_ZONE = 'Europe/Zurich';

const DAY_MS = 86_400_000;

const STYLES = {
  date: { day: '2-digit', month: '2-digit', year: 'numeric' },
  time: { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' },
  seconds: { hour: '2-digit', minute: '2-digit', second: '2-digit', hourCycle: 'h23' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>;

export interface ZoneOptions {
  timeZone?: string | undefined;
}

/** Formatters cost far more to make than to use, so each is made once. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/** A date or a time as it is written in Switzerland, whatever the interface language. */
export function swiss(
  style: keyof typeof STYLES,
  moment: number,
  timeZone: string | undefined,
): string {
  const zone = timeZone || DEFAULT_ZONE;
  const key = `${style} ${zone}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = new Intl.DateTimeFormat('de-CH', { ...STYLES[style], timeZone: zone });
    formatters.set(key, formatter);
  }
  return formatter.format(moment);
}

/** A day and a month in words, in the reader's language; the year only when it is asked for. */
export function namedDay(
  locale: string,
  timeZone: string | undefined,
  withYear: boolean,
): Intl.DateTimeFormat {
  const zone = timeZone || DEFAULT_ZONE;
  const key = `${locale} ${zone} ${withYear}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = new Intl.DateTimeFormat(formatLocale(locale), {
      day: 'numeric',
      month: 'short',
      ...(withYear ? { year: 'numeric' } : {}),
      timeZone: zone,
    });
    formatters.set(key, formatter);
  }
  return formatter;
}

export function yearOf(moment: number, timeZone: string | undefined): string {
  return swiss('date', moment, timeZone).slice(6);
}

/** How many calendar days the moment lies before `now` in the zone: 0 is today, 1 yesterday. */
export function daysBefore(moment: number, now: number, timeZone: string | undefined): number {
  return today(now, timeZone) - dayNumber(moment, timeZone);
}

/** Long lists ask for the same day again and again. */
let lastToday = { key: '', day: 0 };

function today(now: number, timeZone: string | undefined): number {
  const key = `${timeZone} ${Math.floor(now / 60_000)}`;
  if (lastToday.key !== key) lastToday = { key, day: dayNumber(now, timeZone) };
  return lastToday.day;
}

function dayNumber(moment: number, timeZone: string | undefined): number {
  const [day = 1, month = 1, year = 1970] = swiss('date', moment, timeZone).split('.').map(Number);
  return Date.UTC(year, month - 1, day) / DAY_MS;
}
