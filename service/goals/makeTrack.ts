import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { MOST_TRACKS } from '@dovrane/engines/goals/contract.ts';
import type { GoalTrack } from '@dovrane/engines/goals/records.ts';
import { trackBody, type CheckedTrack } from '@dovrane/engines/goals/trackBody.ts';
import * as v from 'valibot';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { decksOf } from '../revision/decks.ts';
import { returnDecks } from './givenDecks.ts';
import { insertItem, type NewItem } from './items.ts';
import { refuseDue } from './refuseDue.ts';
import { rhythmOf } from './rhythms.ts';
import { tellGoal, todayOf } from './tellGoal.ts';
import { deckIdsOf, findTrack } from './tracks.ts';

/** `given` is checked here, for pages as for agents: a refusal says what is wrong with it. */
export function createTrack(
  service: Service,
  accountId: string,
  goalId: string,
  given: unknown,
): GoalTrack | Refusal {
  const { database, clock } = service;
  const goal = database.sql.get`SELECT
      (SELECT count(*) FROM goal_tracks WHERE goal_id = goals.id) AS tracks
    FROM goals WHERE id = ${goalId} AND account_id = ${accountId}`;
  if (!goal) return notFound('goal');
  const { success, output: track, issues } = v.safeParse(trackBody, given);
  if (!success) return refuse(422, v.summarize(issues));
  if (Number(goal['tracks']) >= MOST_TRACKS)
    return refuse(409, `A goal has at most ${MOST_TRACKS} tracks.`, { reason: 'track_cap' });
  if (track.method === 'milestones') {
    const dues = track.items.map(({ planned: { due } }) => due);
    const refused = refuseDue(service, accountId, goalId, dues);
    if (refused) return refused;
  }
  if (track.method === 'memorize') {
    const own = new Set(decksOf(service, accountId).map(({ id }) => id));
    if (!track.deckIds.every((id) => own.has(id))) return notFound('deck');
  }
  const id = randomUUID();
  return database.transaction(() => {
    database.sql.run`INSERT INTO goal_tracks
        (id, goal_id, name, method, settings, target, since, created_at)
      VALUES (${id}, ${goalId}, ${track.name}, ${track.method},
      ${settingsIn(track)}, ${targetIn(track)}, ${todayOf(service, accountId)}, ${clock.next()})`;
    for (const item of newItems(track)) insertItem(service, id, item);
    tellGoal(service, accountId, goalId);
    return findTrack(service, accountId, id) ?? notFound('track');
  });
}

const settingsOf = (track: CheckedTrack) => ('settings' in track ? track.settings : {});
const settingsIn = (track: CheckedTrack) => JSON.stringify(settingsOf(track));
const targetIn = (track: CheckedTrack) =>
  'target' in track && track.target ? JSON.stringify(track.target) : null;

function newItems(track: CheckedTrack): NewItem[] {
  if (track.method === 'memorize')
    return [...new Set(track.deckIds)].map((deckId) => ({ deckId, planned: {} }));
  return 'items' in track ? track.items : [];
}

export const trackChange = v.strictObject({
  name: v.optional(v.string()),
  settings: v.optional(v.record(v.string(), v.unknown()), {}),
  target: v.optional(v.nullable(v.record(v.string(), v.unknown()))),
});

/** Each setting takes the place of the one that was there; the others stay. */
export function changeTrack(
  service: Service,
  accountId: string,
  trackId: string,
  changes: v.InferOutput<typeof trackChange>,
): GoalTrack | Refusal {
  const track = findTrack(service, accountId, trackId);
  if (!track) return notFound('track');
  const changed = readChange(track, changes);
  if ('ok' in changed) return changed;
  const { database } = service;
  // Who sets another rhythm is reminded by it, whatever they chose when they joined a programme.
  const isNewRhythm = !isDeepStrictEqual(
    rhythmOf(track),
    rhythmOf({ settings: settingsOf(changed) }),
  );
  return database.transaction(() => {
    if (isNewRhythm) database.sql.run`UPDATE goal_tracks SET reminds = NULL WHERE id = ${trackId}`;
    database.sql
      .run`UPDATE goal_tracks SET name = ${changed.name}, settings = ${settingsIn(changed)},
      target = ${targetIn(changed)} WHERE id = ${trackId}`;
    tellGoal(service, accountId, track.goalId);
    return findTrack(service, accountId, trackId) ?? notFound('track');
  });
}

/** The track as it would be then, or what is wrong with it. */
export function readChange(
  track: GoalTrack,
  { name, settings, target }: v.InferOutput<typeof trackChange>,
): CheckedTrack | Refusal {
  const wanted = {
    ...track,
    name: name ?? track.name,
    settings: { ...track.settings, ...settings },
    target: target === undefined ? track.target : (target ?? undefined),
  };
  const { success, output, issues } = v.safeParse(trackBody, bodyOf(wanted));
  return success ? output : refuse(422, v.summarize(issues));
}

/** A track as somebody would make it anew: so it is held against the same rules. */
function bodyOf(
  track: Pick<GoalTrack, 'method' | 'name' | 'settings' | 'items'> & {
    target?: object | undefined;
  },
): object {
  const { method, name, settings, target, items } = track;
  return {
    method,
    name,
    ...(Object.keys(settings).length > 0 && { settings }),
    ...(target && { target }),
    ...(method === 'memorize' && { deckIds: deckIdsOf(track) }),
    ...(method !== 'memorize' && items.length > 0 && { items }),
  };
}

export function removeTrack(
  service: Service,
  accountId: string,
  trackId: string,
): GoalTrack | Refusal {
  const track = findTrack(service, accountId, trackId);
  if (!track) return notFound('track');
  service.database.transaction(() => {
    service.database.sql.run`DELETE FROM goal_tracks WHERE id = ${trackId}`;
    returnDecks(service, accountId);
    tellGoal(service, accountId, track.goalId);
  });
  return track;
}
