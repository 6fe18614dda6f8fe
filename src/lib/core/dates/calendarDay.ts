import { wallClockOf, zonedToUtc } from './zones.ts';

/** From 00:00 of a day to 00:00 of the next: 23, 24 or 25 hours. */
export interface DayBounds {
  from: number;
  to: number;
}

/** The day on which an instant falls in a zone. */
export function dayBoundsOf(instant: number, zone: string): DayBounds {
  const { year, month, day } = wallClockOf(instant, zone);
  return {
    from: zonedToUtc(year, month, day, 0, 0, zone),
    to: zonedToUtc(year, month, day + 1, 0, 0, zone),
  };
}

/** The day on which an instant falls in a zone, as "2025-03-30". */
export function calendarDayOf(instant: number, zone: string): string {
  const { year, month, day } = wallClockOf(instant, zone);
  return dayText(year, month, day);
}

/** Reads "2024-02-29"; null for another form, or for a day that does not exist. */
export function parseCalendarDay(
  text: string,
): { year: number; month: number; day: number } | null {
  const [, year, month, day] = (/^(\d{4})-(\d{2})-(\d{2})$/.exec(text) ?? []).map(Number);
  if (year === undefined || month === undefined || day === undefined) return null;
  const exists = text === isoDay(new Date(`${text}T00:00Z`));
  return exists ? { year, month, day } : null;
}

/** The calendar day that many days later, or earlier. */
export function addCalendarDays(day: string, days: number): string {
  demandDay(day);
  const date = new Date(`${day}T00:00Z`);
  date.setUTCDate(date.getUTCDate() + days);
  return isoDay(date);
}

/** The instant at which a calendar day begins in a zone. */
export function dayStartOf(text: string, zone: string): number {
  const { year, month, day } = demandDay(text);
  return zonedToUtc(year, month, day, 0, 0, zone);
}

function demandDay(text: string) {
  const day = parseCalendarDay(text);
  if (!day) throw new RangeError(`not a calendar day: ${text}`);
  return day;
}

function isoDay(date: Date): string {
  return Number.isNaN(date.getTime())
    ? ''
    : dayText(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());
}

function dayText(year: number, month: number, day: number): string {
  const twoDigits = (part: number) => String(part).padStart(2, '0');
  return `${String(year).padStart(4, '0')}-${twoDigits(month)}-${twoDigits(day)}`;
}
