/** When something comes back, as read from five fields. */
export interface CronRule {
  minutes: ReadonlySet<number>;
  hours: ReadonlySet<number>;
  daysOfMonth: ReadonlySet<number>;
  /** January is 1. */
  months: ReadonlySet<number>;
  /** Sunday is 0. */
  daysOfWeek: ReadonlySet<number>;
  /** Both fields of days say something: a day then matches when either allows it. */
  dayUnion: boolean;
}

export class CronError extends Error {
  override name = 'CronError';
  /** Which field is at fault, counted from 0; -1 for the whole. */
  readonly field: number;

  constructor(message: string, field = -1) {
    super(message);
    this.field = field;
  }
}

const ALIASES = new Map([
  ['@yearly', '0 0 1 1 *'],
  ['@annually', '0 0 1 1 *'],
  ['@monthly', '0 0 1 * *'],
  ['@weekly', '0 0 * * 0'],
  ['@daily', '0 0 * * *'],
  ['@midnight', '0 0 * * *'],
  ['@hourly', '0 * * * *'],
]);

interface Field {
  index: number;
  name: string;
  min: number;
  max: number;
  /** What its values can be called, from `min` on. */
  names: readonly string[];
}

const MINUTE: Field = { index: 0, name: 'minute', min: 0, max: 59, names: [] };
const HOUR: Field = { index: 1, name: 'hour', min: 0, max: 23, names: [] };
const DAY_OF_MONTH: Field = { index: 2, name: 'day of month', min: 1, max: 31, names: [] };
const MONTH: Field = {
  index: 3,
  name: 'month',
  min: 1,
  max: 12,
  names: ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'],
};
const DAY_OF_WEEK: Field = {
  index: 4,
  name: 'day of week',
  min: 0,
  max: 6,
  names: ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'],
};

/** Throws a `CronError` for what can't be read. */
export function parseCron(expression: string): CronRule {
  const text = expression.trim().toLowerCase();
  if (!text) throw new CronError('the expression is empty');
  const fields = (ALIASES.get(text) ?? text).split(/\s+/);
  const [minute, hour, dayOfMonth, month, dayOfWeek, ...more] = fields;
  if (
    minute === undefined ||
    hour === undefined ||
    dayOfMonth === undefined ||
    month === undefined ||
    dayOfWeek === undefined ||
    more.length > 0
  )
    throw new CronError(`five fields expected, ${fields.length} given`);
  // Of several faults the first in this order is told.
  const daysOfMonth = readCronField(dayOfMonth, DAY_OF_MONTH);
  const daysOfWeek = readCronField(dayOfWeek, DAY_OF_WEEK);
  return {
    minutes: readCronField(minute, MINUTE),
    hours: readCronField(hour, HOUR),
    months: readCronField(month, MONTH),
    daysOfMonth,
    daysOfWeek,
    dayUnion: dayOfMonth !== '*' && dayOfWeek !== '*',
  };
}

const readCronField = (text: string, field: Field): Set<number> =>
  new Set(text.split(',').flatMap((item) => readItem(item, field)));

function readItem(item: string, field: Field): number[] {
  const { index, name, min, max } = field;
  const refuse = (message: string): never => {
    throw new CronError(message, index);
  };
  if (!item) refuse(`the ${name} has an empty item`);
  const [base = '', stepText, ...moreSteps] = item.split('/');
  if (moreSteps.length > 0) refuse(`the ${name} has two steps`);
  if (stepText !== undefined && !/^\d+$/.test(stepText)) refuse(`"${stepText}" is not a step`);
  const step = Number(stepText ?? 1);
  if (step === 0) refuse(`a step of zero in the ${name}`);
  if (base === '*') return stepped(min, max, step);

  const [from = '', to, ...moreEnds] = base.split('-');
  if (moreEnds.length > 0) refuse(`the ${name} has a broken range`);
  const first = readValue(from, field);
  if (to === undefined) return stepText === undefined ? [first] : stepped(first, max, step);
  const last = readValue(to, field);
  if (last >= first) return stepped(first, last, step);
  // The steps go on over the end, as if the smallest value followed the largest.
  const left = (step - ((max - first + 1) % step)) % step;
  return [...stepped(first, max, step), ...stepped(min + left, last, step)];
}

function readValue(text: string, { index, name, min, max, names }: Field): number {
  const named = names.indexOf(text);
  if (named !== -1) return min + named;
  if (!/^\d+$/.test(text)) throw new CronError(`"${text}" is not a ${name}`, index);
  const value = index === DAY_OF_WEEK.index && Number(text) === 7 ? 0 : Number(text);
  if (value < min || value > max)
    throw new CronError(`${value} is outside ${min}–${max} for the ${name}`, index);
  return value;
}

const stepped = (from: number, to: number, step: number): number[] =>
  Array.from(
    { length: Math.max(0, Math.floor((to - from) / step) + 1) },
    (_, at) => from + at * step,
  );

/** Whether a calendar day allows it; `weekday` 0 is Sunday. */
export function matchesDay(
  { months, daysOfMonth, daysOfWeek, dayUnion }: CronRule,
  { month, day, weekday }: { month: number; day: number; weekday: number },
): boolean {
  if (!months.has(month)) return false;
  const [inMonth, inWeek] = [daysOfMonth.has(day), daysOfWeek.has(weekday)];
  return dayUnion ? inMonth || inWeek : inMonth && inWeek;
}
