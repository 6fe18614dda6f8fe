/** Calendar days as texts, "2027-01-03", and as numbers that can be counted with. They belong to no zone. */

const DAY = 24 * 60 * 60 * 1000;

/** The last one that a field takes: without it, browsers let people type years of six digits. */
export const LAST_DAY = '9999-12-31';

/** Many tracks have entries on the same days, so what a day is gets worked out once. */
const numbers = new Map<string, number>();
const texts = new Map<number, string>();

export function dayNumber(day: string): number {
  const known = numbers.get(day);
  if (known !== undefined) return known;
  const number = Math.round(Date.parse(`${day}T00:00Z`) / DAY);
  numbers.set(day, number);
  return number;
}

export function dayOfNumber(number: number): string {
  const known = texts.get(number);
  if (known !== undefined) return known;
  const text = new Date(number * DAY).toISOString().slice(0, 10);
  texts.set(number, text);
  return text;
}

export const addDays = (day: string, days: number): string => dayOfNumber(dayNumber(day) + days);

/** Negative for a day before the anchor, null for none. */
export const dayOffset = (anchor: string, day: string): number | null =>
  day === '' ? null : dayNumber(day) - dayNumber(anchor);

/** 1 is Monday. */
export const weekdayOf = (day: string): number => ((((dayNumber(day) + 3) % 7) + 7) % 7) + 1;
export const mondayOf = (day: string): string => addDays(day, 1 - weekdayOf(day));

/** "2027-W03": the year of a week is that of its Thursday. */
export function weekOf(day: string): string {
  const thursday = addDays(mondayOf(day), 3);
  const year = thursday.slice(0, 4);
  const week = Math.floor((dayNumber(thursday) - dayNumber(`${year}-01-01`)) / 7) + 1;
  return `${year}-W${`${week}`.padStart(2, '0')}`;
}

export const weekAfter = (day: string, weeks: number): string => weekOf(addDays(day, 7 * weeks));
