import { dateFormat } from './dateFormat.ts';

/** What a clock on the wall shows: the month counts from 1, the hour from 0 to 23. */
export interface WallClock {
  readonly year: number;
  readonly month: number;
  readonly day: number;
  readonly hour: number;
  readonly minute: number;
  readonly second: number;
}

/** Throws for a moment that is no date, and for a zone that the platform does not know. */
export function wallClockOf(moment: number, zone: string): WallClock {
  // Without Temporal it takes a formatter, which is slow to make.
  return typeof Temporal === 'undefined'
    ? formattedClock(moment, zone)
    : new Date(moment).toTemporalInstant().toZonedDateTimeISO(zone);
}

function formattedClock(moment: number, timeZone: string): WallClock {
  const clock = { year: 0, month: 0, day: 0, hour: 0, minute: 0, second: 0 };
  const format = dateFormat('en-u-ca-gregory-nu-latn', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  for (const { type, value } of format.formatToParts(moment)) {
    if (Object.hasOwn(clock, type)) Object.assign(clock, { [type]: Number(value) });
  }
  return clock;
}
