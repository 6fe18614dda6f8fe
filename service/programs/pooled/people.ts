import { TRACK_METHODS } from '@dovrane/engines/goals/contract.ts';
import { isAdjusted, type VersionPlan } from '@dovrane/engines/goals/versions/plans.ts';
import * as v from 'valibot';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import type { Service } from '../../common/service.ts';
import { loggedFor } from '../../goals/loggedEntries.ts';
import { zoneOfAccount } from '../../settings/profile.ts';
import type { StoredEnrolment, StoredVersion } from '../stored.ts';
import { versionPlanOf } from '../versions/versionPlan.ts';
import type { PooledTrack } from './pooledTrack.ts';

interface ShapedTrack extends PooledTrack {
  /** All that the person can change in it, as one text: most people have the same. */
  shape: string;
}

/** Somebody of a session, as far as its figures know them. */
export interface PooledPerson {
  accountId: string;
  versionId: string;
  isActive: boolean;
  planStart: string;
  start: string;
  /** Or the day on which they left. */
  today: string;
  /** By their keys in the programme. */
  tracks: ReadonlyMap<string, ShapedTrack>;
}

const json = v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown()));
const trackRows = v.array(
  v.object({
    id: v.string(),
    goalId: v.string(),
    key: v.string(),
    deadline: v.nullable(v.string()),
    shape: v.string(),
    itemIds: v.pipe(v.string(), v.parseJson(), v.array(v.string())),
  }),
);
const shapeSchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.strictTuple([
    v.string(),
    v.picklist(TRACK_METHODS),
    json,
    v.nullable(json),
    v.array(
      v.strictTuple([v.nullable(v.string()), v.nullable(v.string()), v.nullable(v.string()), json]),
    ),
  ]),
);

/** Who has joined and has not taken back what they did; of who has left, what was logged until then. */
export function peopleOf(
  service: Service,
  sessionId: string,
  enrolments: readonly StoredEnrolment[],
): PooledPerson[] {
  const joined = enrolments.filter(
    ({ joinedAt, withdrawn, goalId, startsOn }) =>
      joinedAt !== null && !withdrawn && goalId !== null && startsOn !== null,
  );
  const tracksOf = Map.groupBy(trackRowsOf(service, sessionId), ({ goalId }) => goalId);
  const idsOf = (goalId: string | null) => tracksOf.get(goalId ?? '')?.map(({ id }) => id) ?? [];
  const present = joined.filter(({ leftAt }) => leftAt === null);
  const logged = loggedFor(
    service,
    present.flatMap(({ goalId }) => idsOf(goalId)),
  );
  const shapeOf = rememberedShapes();
  return joined.map(({ accountId, versionId, goalId, startsOn, joinedAt, leftAt }) => {
    const zone = zoneOfAccount(service, accountId);
    const joinedOn = calendarDayOf(joinedAt ?? 0, zone);
    const planStart = startsOn ?? joinedOn;
    const start = planStart > joinedOn ? planStart : joinedOn;
    const today = calendarDayOf(leftAt ?? service.clock.now(), zone);
    const own = leftAt === null ? logged : loggedFor(service, idsOf(goalId), leftAt);
    const tracks = (tracksOf.get(goalId ?? '') ?? []).map(({ itemIds, ...track }) => {
      const { items, ...shape } = shapeOf(track.shape);
      return {
        ...shape,
        ...track,
        accountId,
        planStart,
        start,
        today,
        items: items.map((item, position) => ({ ...item, id: itemIds[position] ?? '', position })),
        keys: new Map(items.map(({ key }, position) => [itemIds[position] ?? '', key])),
        logged: own.get(track.id) ?? [],
      };
    });
    const byKey = new Map(tracks.map((track) => [track.key, track]));
    return {
      accountId,
      versionId,
      isActive: leftAt === null,
      planStart,
      start,
      today,
      tracks: byKey,
    };
  });
}

const trackRowsOf = ({ database: { sql } }: Service, sessionId: string) =>
  v.parse(
    trackRows,
    sql.all`SELECT t.id, t.goal_id AS goalId, program_key AS key, deadline,
        json_array(name, method, settings, t.target, json((SELECT json_group_array(
            json_array(program_key, label, deck_id, planned) ORDER BY place)
          FROM goal_items WHERE track_id = t.id AND hidden = 0))) AS shape,
        (SELECT json_group_array(id ORDER BY place)
          FROM goal_items WHERE track_id = t.id AND hidden = 0) AS itemIds
      FROM program_enrolments AS e JOIN goals AS g ON g.id = e.goal_id
      JOIN goal_tracks AS t ON t.goal_id = g.id
      WHERE session_id = ${sessionId} AND program_key IS NOT NULL`,
  );

function rememberedShapes() {
  const known = new Map<string, ReturnType<typeof readShape>>();
  return (text: string) => {
    const shape = known.get(text) ?? readShape(text);
    known.set(text, shape);
    return shape;
  };
}

function readShape(text: string) {
  const [name, method, settings, target, items] = v.parse(shapeSchema, text);
  return {
    name,
    method,
    settings,
    ...(target && { target }),
    items: items.map(([key, label, deckId, planned]) => ({
      key,
      ...(label !== null && { label }),
      ...(deckId !== null && { deckId }),
      planned,
    })),
  };
}

/** Tells whether somebody has made something else of a track, or has taken it out. */
export function adjustedBy(service: Service, versions: ReadonlyMap<string, StoredVersion>) {
  const plans = new Map<string, VersionPlan>();
  const known = new Map<string, boolean>();
  return ({ versionId, planStart, tracks }: PooledPerson, key: string): boolean => {
    const [version, held] = [versions.get(versionId), tracks.get(key)];
    if (!version || !held) return true;
    const place = `${versionId} ${planStart}`;
    const plan = plans.get(place) ?? versionPlanOf(service, version, planStart);
    plans.set(place, plan);
    const question = `${place} ${key} ${held.shape}`;
    const answer = known.get(question) ?? isOther(held, plan, key);
    known.set(question, answer);
    return answer;
  };
}

function isOther(held: PooledTrack, { tracks }: VersionPlan, key: string): boolean {
  const track = tracks.find((one) => one.key === key);
  const items = held.items.map((item) => ({
    ...item,
    deckId: item.deckId ?? undefined,
    key: held.keys.get(item.id) ?? null,
    hidden: false,
    isLogged: false,
  }));
  return !track || isAdjusted({ ...held, key, items, isLogged: false }, track);
}
