export const FALLBACK_ZONE = 'Europe/Zurich';

/** Tells the service where the reader lives; the page's boot script keeps it. */
export const READER_ZONE_COOKIE = 'dovrane_tz';

/** What a clock on the wall shows: the month counts from 1, the hour from 0 to 23. */
export interface WallClock {
  year: number;
  month: number;
  day: number;
  hour: number;
  minute: number;
}

/** The zone when the platform knows it, else the fallback (by default the device's own zone). */
export function resolveZone(zone: string | null | undefined, fallback?: string | null): string {
  if (isZone(zone)) return zone;
  const second = fallback ?? deviceZone() ?? new Intl.DateTimeFormat().resolvedOptions().timeZone;
  return isZone(second) ? second : FALLBACK_ZONE;
}

/** Where the platform names it without a formatter, whose making would hold back the first page. */
const deviceZone = () => (typeof Temporal === 'undefined' ? undefined : Temporal.Now.timeZoneId());

/** Formatters are slow to make, and a list asks for the same zone for each of its rows. */
const wallFormats = new Map<string, Intl.DateTimeFormat>();

/** Throws for a zone that the platform does not know. */
function wallFormatOf(zone: string): Intl.DateTimeFormat {
  let format = wallFormats.get(zone);
  if (!format) {
    format = new Intl.DateTimeFormat('en-u-ca-gregory-nu-latn', {
      timeZone: zone,
      hourCycle: 'h23',
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
    });
    wallFormats.set(zone, format);
  }
  return format;
}

export function wallClockOf(instant: number, zone: string): WallClock {
  const clock: WallClock = { year: 0, month: 0, day: 0, hour: 0, minute: 0 };
  for (const { type, value } of wallFormatOf(zone).formatToParts(instant)) {
    if (Object.hasOwn(clock, type)) Object.assign(clock, { [type]: Number(value) });
  }
  return clock;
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
  const target = utcOf({ year, month, day, hour, minute });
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
  if (!zone) return false;
  if (zone === deviceZone()) return true;
  try {
    return Boolean(wallFormatOf(zone));
  } catch {
    return false;
  }
}

/** The wall time read as if it were UTC; days and months beyond the end roll over. */
function utcOf({ year, month, day, hour, minute }: WallClock): number {
  // `Date.UTC` would take the years 0 to 99 for those of the last century.
  const date = new Date(0);
  date.setUTCFullYear(year, month - 1, day);
  return date.setUTCHours(hour, minute);
}
