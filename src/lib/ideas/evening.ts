import { deviceZone, wallClockOf } from '#lib/core/dates/zones.ts';

const EVENING = 17;

/** Whether there is still time to plan something for this evening, by the clocks of a zone or else of the device. */
export const isBeforeEvening = (now = Date.now(), zone = deviceZone()): boolean =>
  wallClockOf(now, zone).hour < EVENING;
