import type { CadenceShape } from '#lib/core/cron/cronRules.ts';

export type Rhythm = CadenceShape['every'];
export const RHYTHMS = ['minutes', 'hour', 'day', 'weekday', 'week', 'month'] as const;

/** Another rhythm, at the same time of day as far as both have one. */
export function shapeFor(every: Rhythm, from: CadenceShape): CadenceShape {
  const minute = 'minute' in from ? from.minute : 0;
  const hour = 'hour' in from ? from.hour : 8;
  switch (every) {
    case 'minutes':
      return { every, step: 30 };
    case 'hour':
      return { every, minute };
    case 'day':
    case 'weekday':
      return { every, hour, minute };
    case 'week':
      return { every, weekday: 1, hour, minute };
    case 'month':
      return { every, day: 1, hour, minute };
  }
}
