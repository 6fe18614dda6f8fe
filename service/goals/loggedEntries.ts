import type { Logged } from '@dovrane/engines/goals/progress/logged.ts';
import type { Service } from '../common/service.ts';

/**
 * All that was logged for some tracks, by track and in the order of the days. Years of entries are read at once, so each track comes
 * as one text, and its members are taken as they were stored, without a schema.
 */
export function loggedFor(
  { database: { sql } }: Service,
  trackIds: readonly string[],
  /** Only what was logged before. */
  until = Number.MAX_SAFE_INTEGER,
): ReadonlyMap<string, Logged[]> {
  const rows = sql.all`SELECT track_id AS trackId, json_group_array(json_array(day, item_id, value,
      value2, outcome, distance_m, duration_s, effort) ORDER BY day, at) AS entries
    FROM goal_entries WHERE track_id IN (SELECT value FROM json_each(${JSON.stringify(trackIds)}))
      AND at <= ${until}
    GROUP BY track_id`;
  return new Map(rows.map(({ trackId, entries }) => [String(trackId), read(String(entries))]));
}

function read(entries: string): Logged[] {
  const rows: unknown = JSON.parse(entries);
  return Array.isArray(rows) ? rows.map(loggedIn) : [];
}

export const ENTRY_MEMBERS = [
  'day',
  'item_id',
  'value',
  'value2',
  'outcome',
  'distance_m',
  'duration_s',
  'effort',
] as const;

/** From the members of an entry in this order. */
export function loggedIn(members: readonly unknown[]): Logged {
  const [day, itemId, value, value2, outcome, distanceM, durationS, effort] = members;
  const logged: Logged = { day: String(day), measures: {} };
  const { measures } = logged;
  if (typeof itemId === 'string') logged.itemId = itemId;
  if (typeof effort === 'number') logged.effort = effort;
  if (typeof value === 'number') measures.value = value;
  if (typeof value2 === 'number') measures.value2 = value2;
  if (outcome === 'ok' || outcome === 'failed') measures.outcome = outcome;
  if (typeof distanceM === 'number') measures.distanceM = distanceM;
  if (typeof durationS === 'number') measures.durationS = durationS;
  return logged;
}

/** The tracks for which something was logged on a day. */
export const tracksLoggedOn = (
  { database: { sql } }: Service,
  accountId: string,
  day: string,
): ReadonlySet<string> =>
  new Set(
    sql.all`SELECT DISTINCT track_id AS id FROM goal_entries
      JOIN goal_tracks ON goal_tracks.id = track_id JOIN goals ON goals.id = goal_id
      WHERE account_id = ${accountId} AND day = ${day}`.map(({ id }) => String(id)),
  );
