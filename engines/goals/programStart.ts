import * as v from 'valibot';

/** Programmes begin between these days: whatever counts from there has a year of four digits. */
export const EARLIEST_START = '2000-01-01';
export const LATEST_START = '2199-12-31';

const exists = (day: string): boolean => {
  const at = Date.parse(`${day}T00:00Z`);
  return !Number.isNaN(at) && new Date(at).toISOString().startsWith(`${day}T`);
};

export const programStart = v.pipe(
  v.string(),
  v.isoDate(),
  v.minValue(EARLIEST_START),
  v.maxValue(LATEST_START),
  v.check(exists, 'There is no such day.'),
);

export const isProgramStart = (day: string): boolean => v.is(programStart, day);
