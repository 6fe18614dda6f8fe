import { wallClockOf } from '../dates/zones.ts';
import { CronError, matchesDay, parseCron, type CronRule } from './parseCron.ts';

/** So far apart things come at least. */
export const MIN_CADENCE_MINUTES = 5;
export const MINUTE_STEPS = [5, 10, 15, 30] as const;
/** Long enough for the next 29 February. */
const CRON_SEARCH_DAYS = 4 * 366;

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

export type CadenceProblem =
  | { reason: 'unreadable'; message: string }
  | { reason: 'too_frequent'; gapMinutes: number; message: string };

/** Null for an expression that tasks may have. */
export function cadenceProblem(expression: string): CadenceProblem | null {
  const message = cronReadProblem(expression);
  if (message !== null) return { reason: 'unreadable', message };
  const gap = smallestCadenceGap(parseCron(expression));
  if (gap === null || gap >= MIN_CADENCE_MINUTES) return null;
  return {
    reason: 'too_frequent',
    gapMinutes: gap,
    message: `a cadence fires at most every ${MIN_CADENCE_MINUTES} minutes, and this one fires ${gap} ${gap === 1 ? 'minute' : 'minutes'} apart`,
  };
}

function cronReadProblem(expression: string): string | null {
  try {
    parseCron(expression);
    return null;
  } catch (error) {
    return error instanceof CronError ? error.message : 'the expression cannot be read';
  }
}

const inOrder = (numbers: Iterable<number>) => [...numbers].toSorted((one, other) => one - other);

/** In minutes; null when it comes once a day at most, and never on two days in a row. */
function smallestCadenceGap(rule: CronRule): number | null {
  const times = inOrder(rule.hours).flatMap((hour) =>
    inOrder(rule.minutes).map((minute) => hour * 60 + minute),
  );
  const gaps = times.slice(1).map((time, at) => time - (times[at] ?? 0));
  const [first = 0] = times;
  if (firesOnConsecutiveDays(rule)) gaps.push(24 * 60 - (times.at(-1) ?? 0) + first);
  return gaps.length > 0 ? Math.min(...gaps) : null;
}

const LONGEST_MONTHS = [31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

function firesOnConsecutiveDays(rule: CronRule): boolean {
  return LONGEST_MONTHS.some((length, at) =>
    Array.from({ length }, (_, day) => day + 1).some((day) =>
      [0, 1, 2, 3, 4, 5, 6].some((weekday) => {
        if (!matchesDay(rule, { month: at + 1, day, weekday })) return false;
        const weekdayAfter = (weekday + 1) % 7;
        return daysAfter(at + 1, day, length).some((next) =>
          matchesDay(rule, { ...next, weekday: weekdayAfter }),
        );
      }),
    ),
  );
}

/** The 28th of February has two. */
function daysAfter(month: number, day: number, length: number): { month: number; day: number }[] {
  const first = { month: (month % 12) + 1, day: 1 };
  if (day === length) return [first];
  return [{ month, day: day + 1 }, ...(month === 2 && day === 28 ? [first] : [])];
}

/**
 * The first instant after another at which it fires. A time that clocks skip does not exist on that day, and one that they show twice
 * fires at the first.
 */
export function nextCronRun(expression: string, zone: string, after: number = Date.now()): number {
  const rule = parseCron(expression);
  const now = clockIn(zone, after);
  const [hours, minutes] = [inOrder(rule.hours), inOrder(rule.minutes)];
  const today = Date.UTC(now.year, now.month - 1, now.day);
  for (let ahead = 0; ahead <= CRON_SEARCH_DAYS; ahead += 1) {
    const date = new Date(today + ahead * DAY);
    const day = {
      month: date.getUTCMonth() + 1,
      day: date.getUTCDate(),
      weekday: date.getUTCDay(),
    };
    if (!matchesDay(rule, day)) continue;
    for (const hour of hours) {
      for (const minute of minutes) {
        if (ahead === 0 && hour * 60 + minute < now.hour * 60 + now.minute) continue;
        const at = resolveWallTime(date.getTime() + (hour * 60 + minute) * MINUTE, zone);
        if (at !== null && at > after) return at;
      }
    }
  }
  throw new CronError(`"${expression}" never fires within ${CRON_SEARCH_DAYS} days`);
}

function clockIn(zone: string, at: number) {
  try {
    return wallClockOf(at, zone);
  } catch {
    throw new CronError(`"${zone}" is not a time zone`);
  }
}

/** What clocks show, as if they stood in UTC, to the minute. */
function shown(at: number, zone: string): number {
  const { year, month, day, hour, minute } = clockIn(zone, at);
  return Date.UTC(year, month - 1, day, hour, minute);
}

function resolveWallTime(wanted: number, zone: string): number | null {
  const offsets = new Set([wanted - DAY, wanted, wanted + DAY].map((at) => shown(at, zone) - at));
  const [first = null] = inOrder(
    [...offsets].map((offset) => wanted - offset).filter((at) => shown(at, zone) === wanted),
  );
  return first;
}

/** What a form offers. */
export type CadenceShape =
  | { every: 'minutes'; step: number }
  | { every: 'hour'; minute: number }
  | { every: 'day' | 'weekday'; hour: number; minute: number }
  | { every: 'week'; weekday: number; hour: number; minute: number }
  | { every: 'month'; day: number; hour: number; minute: number };

export function cronOfShape(shape: CadenceShape): string {
  switch (shape.every) {
    case 'minutes':
      return `*/${shape.step} * * * *`;
    case 'hour':
      return `${shape.minute} * * * *`;
    case 'day':
      return `${shape.minute} ${shape.hour} * * *`;
    case 'weekday':
      return `${shape.minute} ${shape.hour} * * 1-5`;
    case 'week':
      return `${shape.minute} ${shape.hour} * * ${shape.weekday}`;
    case 'month':
      return `${shape.minute} ${shape.hour} ${shape.day} * *`;
  }
}

/** Null for whatever no form offers. */
export function shapeOfCron(expression: string): CadenceShape | null {
  const { minutes, hours, daysOfMonth, months, daysOfWeek } = parseCron(expression);
  if (months.size < 12) return null;
  const [allHours, allDays, allWeekdays] = [
    hours.size === 24,
    daysOfMonth.size === 31,
    daysOfWeek.size === 7,
  ];
  if (allHours && allDays && allWeekdays) {
    const step = MINUTE_STEPS.find(
      (one) => minutes.size === 60 / one && [...minutes].every((minute) => minute % one === 0),
    );
    if (step) return { every: 'minutes', step };
  }
  const [minute] = minutes;
  if (minutes.size !== 1 || minute === undefined) return null;
  if (allHours) return allDays && allWeekdays ? { every: 'hour', minute } : null;
  const [hour] = hours;
  if (hours.size !== 1 || hour === undefined) return null;
  if (allDays) {
    if (allWeekdays) return { every: 'day', hour, minute };
    const [weekday] = daysOfWeek;
    if (daysOfWeek.size === 1 && weekday !== undefined)
      return { every: 'week', weekday, hour, minute };
    const isWorkWeek = daysOfWeek.size === 5 && !daysOfWeek.has(0) && !daysOfWeek.has(6);
    return isWorkWeek ? { every: 'weekday', hour, minute } : null;
  }
  const [day] = daysOfMonth;
  return allWeekdays && daysOfMonth.size === 1 && day !== undefined
    ? { every: 'month', day, hour, minute }
    : null;
}

/** Words for a cadence, in some language. */
export interface CadencePhrases {
  everyMinutes(step: number): string;
  everyDay: string;
  everyWeekday: string;
  everyHourAt(minute: string): string;
  weeklyOn(weekday: string, time: string): string;
  monthlyOn(day: number, time: string): string;
  at(time: string): string;
  /** Sunday first. */
  days: readonly string[];
}

const twoDigits = (part: number) => `${part}`.padStart(2, '0');

/** The expression itself where there are no words for it. */
export function describeCron(expression: string, phrases: CadencePhrases): string {
  let shape: CadenceShape | null;
  try {
    shape = shapeOfCron(expression);
  } catch {
    // A list of tasks always has something to show.
    return expression;
  }
  if (!shape) return expression;
  if (shape.every === 'minutes') return phrases.everyMinutes(shape.step);
  if (shape.every === 'hour') return phrases.everyHourAt(twoDigits(shape.minute));
  const time = `${twoDigits(shape.hour)}:${twoDigits(shape.minute)}`;
  switch (shape.every) {
    case 'day':
      return `${phrases.everyDay} ${phrases.at(time)}`;
    case 'weekday':
      return `${phrases.everyWeekday} ${phrases.at(time)}`;
    case 'week':
      return phrases.weeklyOn(phrases.days[shape.weekday] ?? `${shape.weekday}`, time);
    case 'month':
      return phrases.monthlyOn(shape.day, time);
  }
}
