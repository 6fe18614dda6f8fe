import type { CadenceShape } from '#lib/core/cron/cronRules.ts';

/** One part of the time that a rhythm is drawn on. */
export interface CadenceCell {
  isOn: boolean;
  /** The weekday, where parts are days of the week; Sunday is 0. */
  weekday?: number;
}

const WEEK = [1, 2, 3, 4, 5, 6, 0];

/** The week, the month, or the hours of a day, with those on which something runs. */
export function cadenceCells(shape: CadenceShape): CadenceCell[] {
  switch (shape.every) {
    case 'minutes':
    case 'hour':
      return Array.from({ length: 24 }, () => ({ isOn: true }));
    case 'month':
      return Array.from({ length: 31 }, (_, at) => ({ isOn: at + 1 === shape.day }));
    case 'day':
    case 'weekday':
    case 'week':
      return WEEK.map((weekday) => ({
        weekday,
        isOn:
          shape.every === 'day' ||
          (shape.every === 'week' ? weekday === shape.weekday : weekday !== 0 && weekday !== 6),
      }));
  }
}
