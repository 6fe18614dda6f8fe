import { zonedTime } from '#lib/core/dates/dateTexts.ts';

/** A full hour of the day, as clocks of the language show it. */
export function hourText(hour: number, locale: string): string {
  return zonedTime(Date.UTC(2000, 0, 1, hour), locale, 'UTC');
}
