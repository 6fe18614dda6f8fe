import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { wallClockOf } from '#lib/core/dates/zones.ts';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** What clocks in a zone show, to the minute, read as if it were UTC. */
function shownAt(at: number, zone: string): number {
  const { year, month, day, hour, minute } = wallClockOf(at, zone);
  return Date.UTC(year, month - 1, day, hour, minute);
}

/**
 * A time of a rule that clocks skip between two instants, when they go forward: the moment of that, and what they would
 * have shown.
 */
export function skippedTime(
  cron: string,
  zone: string,
  from: number,
  until: number,
): { at: number; wall: string } | undefined {
  const aheadAt = (at: number) => shownAt(at, zone) - at;
  const first = Math.floor(from / MINUTE) * MINUTE;
  for (let day = first; day < until; day += DAY) {
    let [before, after] = [day, Math.min(day + DAY, Math.ceil(until / MINUTE) * MINUTE)];
    const ahead = aheadAt(before);
    if (aheadAt(after) <= ahead) continue;
    while (after - before > MINUTE) {
      const middle = Math.floor((before + after) / 2 / MINUTE) * MINUTE;
      if (aheadAt(middle) > ahead) after = middle;
      else before = middle;
    }
    const begin = after + ahead;
    const skipped = nextCronRun(cron, 'UTC', begin - 1);
    if (skipped < shownAt(after, zone) && after > from)
      return { at: after, wall: new Date(skipped).toISOString().slice(11, 16) };
  }
  return undefined;
}
