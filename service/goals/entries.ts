import { randomUUID } from 'node:crypto';
import type { SQLOutputValue } from 'node:sqlite';
import {
  isPairUnit,
  measureReading,
  measureSettings,
  type TrackMethod,
} from '@dovrane/engines/goals/contract.ts';
import { addDays } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, TrackEntry, TrackProgress } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import type { LoggedEntry } from '#lib/goals/channels.ts';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { latestAnswers } from '../revision/knownCards.ts';
import { ENTRY_MEMBERS, loggedIn } from './loggedEntries.ts';
import { tellGoal, todayOf } from './tellGoal.ts';
import { deckIdsOf, findTrack } from './tracks.ts';

export const entryBody = v.strictObject({
  itemId: v.optional(v.string()),
  occurredAt: v.pipe(v.string(), v.isoDate()),
  measures: v.record(v.string(), v.unknown()),
  note: v.optional(v.pipe(v.string(), v.trim(), v.maxLength(2000))),
  clientKey: v.pipe(v.string(), v.minLength(1), v.maxLength(200)),
});

const positive = (most: number) => v.pipe(v.number(), v.gtValue(0), v.maxValue(most));

/** What an entry says, by the method of its track. */
const MEASURES = {
  habit: v.strictObject({ value: v.optional(v.pipe(positive(1000), v.integer())) }),
  measure: measureReading,
  milestones: v.strictObject({}),
  repertoire: v.strictObject({ outcome: v.picklist(['ok', 'failed']) }),
  train: v.pipe(
    v.strictObject({
      distanceM: v.optional(positive(1_000_000)),
      durationS: v.optional(positive(7 * 24 * 3600)),
      effort: v.optional(v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(10))),
    }),
    v.check(
      ({ distanceM, durationS }) => distanceM !== undefined || durationS !== undefined,
      'a session has a distance or a duration',
    ),
  ),
} as const satisfies Record<Exclude<TrackMethod, 'memorize'>, v.GenericSchema>;

type Measures = TrackEntry['measures'] & Pick<TrackEntry, 'effort'>;

/** Stores at most one entry under a key; sent again, the first one is answered. */
export function logEntry(
  service: Service,
  accountId: string,
  trackId: string,
  { itemId, occurredAt: day, note, clientKey, ...body }: v.InferOutput<typeof entryBody>,
): LoggedEntry | Refusal {
  const { database, clock } = service;
  const { sql } = database;
  const track = findTrack(service, accountId, trackId);
  if (!track) return notFound('track');
  const logged = (created: boolean) => {
    const [entry] = read(
      sql.all`SELECT * FROM goal_entries WHERE track_id = ${trackId} AND client_key = ${clientKey}`,
    );
    const progress = findTrack(service, accountId, trackId)?.progress;
    if (!entry || !progress) throw new Error(`The entry ${clientKey} was not stored`);
    return { entry, progress, created };
  };
  if (sql.get`SELECT 1 FROM goal_entries WHERE track_id = ${trackId} AND client_key = ${clientKey}`)
    return logged(false);

  // Somebody's page may stand in a zone where tomorrow has begun.
  if (day > addDays(todayOf(service, accountId), 1))
    return refuse(422, 'That day is still to come.');
  if (
    itemId === undefined
      ? NEEDS_ITEM.has(track.method)
      : !track.items.some(({ id }) => id === itemId)
  )
    return notFound('item of this track');
  const measures = readMeasures(track, body.measures);
  if ('ok' in measures) return measures;
  const { value = null, value2 = null, outcome = null, effort = null } = measures;
  const { distanceM = null, durationS = null } = measures;
  return database.transaction(() => {
    sql.run`INSERT INTO goal_entries VALUES (${randomUUID()}, ${trackId}, ${itemId ?? null}, ${day},
      ${clock.next()}, ${clientKey}, ${value}, ${value2}, ${outcome}, ${distanceM}, ${durationS},
      ${effort}, ${note || null})`;
    tellGoal(service, accountId, track.goalId);
    return logged(true);
  });
}

const NEEDS_ITEM: ReadonlySet<TrackMethod> = new Set(['milestones', 'repertoire']);

function readMeasures({ method, settings }: GoalTrack, given: unknown): Measures | Refusal {
  if (method === 'memorize') return refuse(422, 'Its cards are answered where people revise.');
  const { success, output, issues } = v.safeParse<v.GenericSchema<unknown, Measures>>(
    MEASURES[method],
    given,
  );
  if (!success) return refuse(422, v.summarize(issues));
  const needsPair = method === 'measure' && isPairUnit(v.parse(measureSettings, settings).unit);
  if (needsPair !== (output.value2 !== undefined))
    return refuse(422, 'A reading has as many values as its unit.');
  return output;
}

/** Gone for good, and its key is free again. Answers how the track stands then. */
export function removeEntry(
  service: Service,
  accountId: string,
  entryId: string,
): TrackProgress | Refusal {
  const { database } = service;
  const row = database.sql.get`SELECT track_id AS trackId FROM goal_entries WHERE id = ${entryId}`;
  const track = row && findTrack(service, accountId, String(row['trackId']));
  if (!track) return notFound('entry');
  return database.transaction(() => {
    database.sql.run`DELETE FROM goal_entries WHERE id = ${entryId}`;
    tellGoal(service, accountId, track.goalId);
    return findTrack(service, accountId, track.id)?.progress ?? notFound('track');
  });
}

/** The newest first; of cards, their latest answers. */
export function entriesOf(
  service: Service,
  accountId: string,
  trackId: string,
  limit: number,
): TrackEntry[] | Refusal {
  const track = findTrack(service, accountId, trackId);
  if (!track) return notFound('track');
  if (track.method === 'memorize') {
    return latestAnswers(service, accountId, deckIdsOf(track), limit).map(
      ({ id, at, correct }) => ({
        id: `${id}`,
        occurredAt: iso(at),
        kind: 'review',
        measures: { rating: correct === 1 ? 3 : 1 },
      }),
    );
  }
  return read(
    service.database.sql.all`SELECT * FROM goal_entries WHERE track_id = ${trackId}
      ORDER BY day DESC, at DESC LIMIT ${limit}`,
  );
}

type Row = Record<string, SQLOutputValue>;

const read = (rows: readonly Row[]): TrackEntry[] =>
  rows.map(({ id, note, ...row }) => {
    const { day, ...logged } = loggedIn(ENTRY_MEMBERS.map((member) => row[member]));
    return {
      id: String(id),
      occurredAt: day,
      kind: 'log',
      ...logged,
      ...(typeof note === 'string' && { note }),
    };
  });
