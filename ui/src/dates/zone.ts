import { wallClockOf } from './wallClock.ts';

const DAY_MS = 86_400_000;

export interface ZoneOptions {
  timeZone?: string | undefined;
}

/** The zone in which dates are reckoned: that of Switzerland when the caller names none. */
export function zoneOf({ timeZone }: ZoneOptions): string {
  return timeZone || 'Europe/Zurich';
}

/** How many calendar days the moment lies before `now` in the zone: 0 is today, 1 yesterday. */
export function daysBefore(moment: number, now: number, zone: string): number {
  return today(now, zone) - dayNumber(moment, zone);
}

/** Long lists ask for the same day again and again. */
let lastToday = { key: '', day: 0 };

function today(now: number, zone: string): number {
  const key = `${zone} ${Math.floor(now / 60_000)}`;
  if (lastToday.key !== key) lastToday = { key, day: dayNumber(now, zone) };
  return lastToday.day;
}

function dayNumber(moment: number, zone: string): number {
  const { year, month, day } = wallClockOf(moment, zone);
  return Date.UTC(year, month - 1, day) / DAY_MS;
}
