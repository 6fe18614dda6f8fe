import { wallClockOf, type WallClock } from '@dovrane/ui/dates/wallClock.ts';

export { wallClockOf };

export const FALLBACK_ZONE = 'Europe/Zurich';

/** Tells the service where the reader lives; the page's boot script keeps it. */
export const READER_ZONE_COOKIE = 'dovrane_tz';

/** The zone when the platform knows it, else the fallback (by default the device's own zone). */
export function resolveZone(zone: string | null | undefined, fallback?: string | null): string {
  if (isZone(zone)) return zone;
  const second = fallback ?? deviceZone();
  return isZone(second) ? second : FALLBACK_ZONE;
}

export function deviceZone(): string {
  // The first formatter of a page would hold it back.
  return typeof Temporal === 'undefined'
    ? new Intl.DateTimeFormat().resolvedOptions().timeZone
    : Temporal.Now.timeZoneId();
}

/**
 * The instant at which clocks in the zone show a time. One that clocks skip comes out an hour later,
 * and of one that they show twice it is the second.
 */
export function zonedToUtc(
  year: number,
  month: number,
  day: number,
  hour: number,
  minute: number,
  zone: string,
): number {
  const target = utcOf({ year, month, day, hour, minute, second: 0 });
  let guess = target;
  for (let pass = 0; pass < 2; pass++) guess -= utcOf(wallClockOf(guess, zone)) - target;
  return guess;
}

/** The zones that a form offers. */
export function timeZoneList(): string[] {
  let zones = FEW_ZONES;
  try {
    zones = Intl.supportedValuesOf('timeZone');
  } catch {
    // Older platforms do not list their zones.
  }
  return zones.includes('UTC') ? zones : [...zones, 'UTC'];
}

const FEW_ZONES = [
  'Europe/Paris',
  'Europe/Zurich',
  'Europe/London',
  'Europe/Berlin',
  'Europe/Madrid',
  'Europe/Rome',
  'America/New_York',
  'America/Chicago',
  'America/Denver',
  'America/Los_Angeles',
  'Asia/Tokyo',
  'Asia/Shanghai',
  'Asia/Singapore',
  'Asia/Dubai',
  'Asia/Kolkata',
  'Australia/Sydney',
  'Pacific/Auckland',
];

function isZone(zone: string | null | undefined): zone is string {
  // Temporal also finds the zone in the text of a date.
  if (!zone || /^\d/.test(zone)) return false;
  try {
    return Boolean(wallClockOf(0, zone));
  } catch {
    return false;
  }
}

/** The wall time read as if it were UTC; days and months beyond the end roll over. */
function utcOf({ year, month, day, hour, minute, second }: WallClock): number {
  // `Date.UTC` would take the years 0 to 99 for those of the last century.
  const date = new Date(0);
  date.setUTCFullYear(year, month - 1, day);
  return date.setUTCHours(hour, minute, second);
}
