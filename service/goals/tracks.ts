import { TRACK_METHODS } from '@dovrane/engines/goals/contract.ts';
import type { GoalTrack, TrackItem } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { knownCards } from '../revision/knownCards.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { loggedFor } from './loggedEntries.ts';
import { progressOf } from './progressOf.ts';
import { reminderRule, remindersOf } from './rhythms.ts';
import { todayOf } from './tellGoal.ts';

const json = v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown()));

const trackRows = v.array(
  v.object({
    id: v.string(),
    goalId: v.string(),
    name: v.string(),
    method: v.picklist(TRACK_METHODS),
    settings: json,
    target: v.nullable(json),
    since: v.string(),
    deadline: v.nullable(v.string()),
    isActive: v.number(),
    reminds: v.nullable(v.number()),
  }),
);

const plannedSchema = v.object({
  due: v.exactOptional(v.string()),
  how: v.exactOptional(v.string()),
  km: v.exactOptional(v.number()),
  sessions: v.exactOptional(v.number()),
});
const itemRows = v.array(
  v.object({
    id: v.string(),
    trackId: v.string(),
    label: v.nullable(v.string()),
    deckId: v.nullable(v.string()),
    deckName: v.nullable(v.string()),
    planned: v.pipe(v.string(), v.parseJson(), plannedSchema),
    position: v.number(),
  }),
);

/** A person's tracks, of all goals or of one, with how far they are today. */
export function tracksOf(
  service: Service,
  accountId: string,
  { goalId = null, trackId = null }: { goalId?: string | null; trackId?: string | null } = {},
): GoalTrack[] {
  const { sql } = service.database;
  const rows = v.parse(
    trackRows,
    sql.all`SELECT goal_tracks.id, goal_id AS goalId, name, method, settings, goal_tracks.target, since,
        deadline, done_at IS NULL AS isActive, reminds
      FROM goal_tracks JOIN goals ON goals.id = goal_id
      WHERE account_id = ${accountId} AND (${goalId} IS NULL OR goal_id = ${goalId})
        AND (${trackId} IS NULL OR goal_tracks.id = ${trackId})
      ORDER BY goal_tracks.created_at`,
  );
  const ids = rows.map(({ id }) => id);
  const items = Map.groupBy(itemsOf(service, ids), (item) => item.trackId);
  const logged = loggedFor(service, ids);
  const decks = [...items.values()].flat().flatMap(({ deckId }) => deckId ?? []);
  const known = knownCards(service, accountId, [...new Set(decks)]);
  const zone = zoneOfAccount(service, accountId);
  const today = todayOf(service, accountId);

  return rows.map(({ since, deadline, isActive, target, reminds, ...row }) => {
    const track = {
      ...row,
      ...(target && { target }),
      ...(reminds !== null && { reminds: reminds === 1 }),
      items: (items.get(row.id) ?? []).map(asItem),
    };
    const rhythm = isActive === 1 ? remindersOf(track, today) : undefined;
    const cards = deckIdsOf(track).flatMap((deckId) => known.get(deckId) ?? []);
    return {
      ...track,
      progress: progressOf(track, logged.get(row.id) ?? [], cards, { today, since, deadline }),
      ...(rhythm && {
        nextRun: iso(nextCronRun(reminderRule(rhythm), zone, service.clock.now())),
      }),
    };
  });
}

export const findTrack = (
  service: Service,
  accountId: string,
  trackId: string,
): GoalTrack | undefined => tracksOf(service, accountId, { trackId })[0];

export const deckIdsOf = ({ items }: Pick<GoalTrack, 'items'>): string[] =>
  items.flatMap(({ deckId }) => deckId ?? []);

const itemsOf = ({ database: { sql } }: Service, trackIds: readonly string[]) =>
  v.parse(
    itemRows,
    sql.all`SELECT goal_items.id, track_id AS trackId, label, deck_id AS deckId, decks.name AS deckName,
        planned, place AS position
      FROM goal_items LEFT JOIN decks ON decks.id = deck_id
      WHERE track_id IN (SELECT value FROM json_each(${JSON.stringify(trackIds)})) AND NOT hidden
      ORDER BY track_id, place`,
  );

const asItem = ({
  trackId: _track,
  label,
  deckId,
  deckName,
  ...item
}: v.InferOutput<typeof itemRows>[number]): TrackItem => ({
  ...item,
  ...(label !== null && { label }),
  ...(deckId !== null && { deckId, deckName }),
});
