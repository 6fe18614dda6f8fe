import { randomUUID } from 'node:crypto';
import {
  MOST_PIECES,
  MOST_SESSION_TYPES,
  MOST_STEPS,
  type TrackMethod,
} from '@dovrane/engines/goals/contract.ts';
import type { GoalTrack, TrackItem } from '@dovrane/engines/goals/records.ts';
import { ITEM_PLANS, shortName } from '@dovrane/engines/goals/trackBody.ts';
import * as v from 'valibot';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { refuseDue } from './refuseDue.ts';
import { tellGoal } from './tellGoal.ts';
import { findTrack } from './tracks.ts';

// The steps, pieces and kinds of sessions of a track.

export interface NewItem {
  label?: string;
  deckId?: string;
  planned: object;
  /** Under which its programme knows it. */
  programKey?: string;
}

/** At the end of its track. */
export function insertItem(
  { database: { sql } }: Service,
  trackId: string,
  { label, deckId, planned, programKey }: NewItem,
): string {
  const id = randomUUID();
  sql.run`INSERT INTO goal_items (id, track_id, place, label, deck_id, planned, program_key)
    VALUES (${id}, ${trackId},
    (SELECT coalesce(max(place), -1) + 1 FROM goal_items WHERE track_id = ${trackId}),
    ${label ?? null}, ${deckId ?? null}, ${JSON.stringify(planned)},
    ${programKey ?? null})`;
  return id;
}

const MOST: Partial<Record<TrackMethod, number>> = {
  milestones: MOST_STEPS,
  repertoire: MOST_PIECES,
  train: MOST_SESSION_TYPES,
};

const planned = v.record(v.string(), v.unknown());
export const itemBody = v.strictObject({ label: shortName, planned: v.optional(planned, {}) });
export const itemChange = v.strictObject({
  label: v.optional(shortName),
  planned: v.optional(planned),
});

export function addItem(
  service: Service,
  accountId: string,
  trackId: string,
  { label, planned }: v.InferOutput<typeof itemBody>,
): TrackItem | Refusal {
  const track = findTrack(service, accountId, trackId);
  if (!track) return notFound('track');
  const checked = readPlanned(service, accountId, track, planned);
  if ('ok' in checked) return checked;
  if (track.items.length >= (MOST[track.method] ?? 0))
    return refuse(409, `This track has at most ${MOST[track.method]} items.`);
  return service.database.transaction(() => {
    const id = insertItem(service, trackId, { label, planned: checked.planned });
    return told(service, accountId, track, id);
  });
}

export function changeItem(
  service: Service,
  accountId: string,
  itemId: string,
  changes: v.InferOutput<typeof itemChange>,
): TrackItem | Refusal {
  const { track, item } = findItem(service, accountId, itemId) ?? {};
  if (!track || !item) return notFound('item');
  const wanted = { ...item.planned, ...changes.planned };
  // An instruction can still be written for a step that is late.
  const checked = readPlanned(service, accountId, track, wanted, item.planned.due);
  if ('ok' in checked) return checked;
  return service.database.transaction(() => {
    service.database.sql.run`UPDATE goal_items SET label = ${changes.label ?? item.label ?? null},
      planned = ${JSON.stringify(checked.planned)} WHERE id = ${itemId}`;
    return told(service, accountId, track, itemId);
  });
}

/** What was logged for it goes along. */
export function removeItem(
  service: Service,
  accountId: string,
  itemId: string,
): TrackItem | Refusal {
  const { track, item } = findItem(service, accountId, itemId) ?? {};
  if (!track || !item) return notFound('item');
  service.database.transaction(() => {
    service.database.sql.run`DELETE FROM goal_items WHERE id = ${itemId}`;
    tellGoal(service, accountId, track.goalId);
  });
  return item;
}

export function findItem(
  service: Service,
  accountId: string,
  itemId: string,
): { track: GoalTrack; item: TrackItem } | undefined {
  const row = service.database.sql
    .get`SELECT track_id AS trackId FROM goal_items WHERE id = ${itemId}`;
  const track = row && findTrack(service, accountId, String(row['trackId']));
  const item = track?.items.find(({ id }) => id === itemId);
  return item && track && { track, item };
}

/** Checks what is planned for an item by the method of its track. An empty instruction takes the old one away. */
export function readPlanned(
  service: Service,
  accountId: string,
  { method, goalId }: Pick<GoalTrack, 'method' | 'goalId'>,
  planned: Readonly<Record<string, unknown>>,
  dueBefore?: string,
): { planned: TrackItem['planned'] } | Refusal {
  if (method !== 'milestones' && method !== 'repertoire' && method !== 'train')
    return refuse(422, `Nothing is planned for the items of a track of the kind ${method}.`);
  const { how, ...others } = planned;
  const read = v.safeParse<v.GenericSchema<unknown, TrackItem['planned']>>(ITEM_PLANS[method], {
    ...others,
    ...(how !== undefined && how !== null && how !== '' && { how }),
  });
  if (!read.success) return refuse(422, v.summarize(read.issues));
  const { due } = read.output;
  const refused = due === dueBefore ? undefined : refuseDue(service, accountId, goalId, [due]);
  return refused ?? { planned: read.output };
}

function told(service: Service, accountId: string, { id, goalId }: GoalTrack, itemId: string) {
  tellGoal(service, accountId, goalId);
  const items = findTrack(service, accountId, id)?.items ?? [];
  return items.find((item) => item.id === itemId) ?? notFound('item');
}
