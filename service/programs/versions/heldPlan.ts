import { randomUUID } from 'node:crypto';
import { GOAL_AREAS, goalTarget, TRACK_METHODS } from '@dovrane/engines/goals/contract.ts';
import type { HeldItem, HeldPlan, HeldTrack } from '@dovrane/engines/goals/versions/plans.ts';
import * as v from 'valibot';
import type { Service } from '../../common/service.ts';
import { returnDecks } from '../../goals/givenDecks.ts';
import { tellGoal, todayOf } from '../../goals/tellGoal.ts';
import { giveDeck } from '../../revision/deckCopies.ts';

// The plan of a participant as it stands in the tables of goals, with the keys under which the programme knows its parts.

export interface PlanOwner {
  accountId: string;
  goalId: string;
}

const json = v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown()));
const yes = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);
const goalRow = v.object({
  title: v.string(),
  detail: v.string(),
  category: v.picklist(GOAL_AREAS),
  deadline: v.nullable(v.string()),
  target: v.nullable(v.pipe(v.string(), v.parseJson(), goalTarget)),
});
const trackRows = v.array(
  v.object({
    id: v.string(),
    key: v.nullable(v.string()),
    name: v.string(),
    method: v.picklist(TRACK_METHODS),
    settings: json,
    target: v.nullable(json),
    isLogged: yes,
  }),
);
const itemRows = v.array(
  v.object({
    id: v.string(),
    trackId: v.string(),
    key: v.nullable(v.string()),
    label: v.nullable(v.string()),
    deckId: v.nullable(v.string()),
    planned: json,
    hidden: yes,
    isLogged: yes,
  }),
);

export function readPlan(
  { database: { sql } }: Service,
  { accountId, goalId }: PlanOwner,
  removed: string[],
): HeldPlan {
  const { detail, target, ...goal } = v.parse(
    goalRow,
    sql.get`SELECT title, detail, category, deadline, target FROM goals WHERE id = ${goalId}`,
  );
  const tracks = v.parse(
    trackRows,
    sql.all`SELECT id, program_key AS key, name, method, settings, target,
        EXISTS (SELECT 1 FROM goal_entries WHERE track_id = goal_tracks.id) AS isLogged
      FROM goal_tracks WHERE goal_id = ${goalId} ORDER BY created_at`,
  );
  const items = v.parse(
    itemRows,
    // Cards are answered where people revise.
    sql.all`SELECT i.id, track_id AS trackId, i.program_key AS key, label, deck_id AS deckId, planned, hidden,
        EXISTS (SELECT 1 FROM goal_entries WHERE item_id = i.id) OR EXISTS (
          SELECT 1 FROM deck_cards AS c JOIN card_answers AS a ON a.card_id = learnt_as
          WHERE c.deck_id = i.deck_id AND a.account_id = ${accountId}
        ) AS isLogged
      FROM goal_items AS i JOIN goal_tracks AS t ON t.id = track_id
      WHERE goal_id = ${goalId} ORDER BY place`,
  );
  return {
    goal: { ...goal, ...(detail && { detail }), ...(target && { target }) },
    tracks: tracks.map(({ target: wanted, ...track }) => {
      const own = items.filter(({ trackId }) => trackId === track.id).map(heldItem);
      return {
        ...track,
        ...(wanted && { target: wanted }),
        items: own,
        isLogged: track.isLogged || own.some(({ isLogged }) => isLogged),
      };
    }),
    removed,
  };
}

const heldItem = ({
  trackId: _track,
  label,
  deckId,
  ...item
}: v.InferOutput<typeof itemRows>[number]): HeldItem => ({
  ...item,
  ...(label !== null && { label }),
  ...(deckId !== null && { deckId }),
});

/** In the transaction that also says which version is followed now. */
export function storePlan(
  service: Service,
  owner: PlanOwner,
  before: HeldPlan,
  { goal, tracks }: HeldPlan,
): void {
  const { accountId, goalId } = owner;
  const { sql } = service.database;
  const { title, detail = '', category, deadline, target } = goal;
  sql.run`UPDATE goals SET title = ${title}, detail = ${detail}, category = ${category},
    deadline = ${deadline}, target = ${target ? JSON.stringify(target) : null} WHERE id = ${goalId}`;
  const staying = new Set(tracks.map(({ id }) => id));
  for (const { id } of before.tracks)
    if (!staying.has(id)) sql.run`DELETE FROM goal_tracks WHERE id = ${id}`;
  for (const track of tracks) if (!before.tracks.includes(track)) storeTrack(service, owner, track);
  const decksOf = (plan: readonly HeldTrack[]) =>
    new Set(plan.flatMap(({ items }) => items.flatMap(({ deckId }) => deckId ?? [])));
  for (const deckId of decksOf(tracks).difference(decksOf(before.tracks)))
    giveDeck(service, accountId, deckId);
  returnDecks(service, accountId);
  tellGoal(service, accountId, goalId);
}

function storeTrack(service: Service, { accountId, goalId }: PlanOwner, track: HeldTrack): void {
  const { sql } = service.database;
  const { id = null, key, name, method, settings, target, items } = track;
  const trackId = id ?? randomUUID();
  sql.run`INSERT INTO goal_tracks
      (id, goal_id, name, method, settings, target, since, created_at, program_key, reminds)
    VALUES (${trackId}, ${goalId}, ${name}, ${method}, ${JSON.stringify(settings)},
      ${target ? JSON.stringify(target) : null}, ${todayOf(service, accountId)}, ${service.clock.next()}, ${key}, 0)
    ON CONFLICT (id) DO UPDATE SET name = excluded.name, settings = excluded.settings,
      target = excluded.target`;
  const staying = JSON.stringify(items.flatMap((item) => item.id ?? []));
  sql.run`DELETE FROM goal_items WHERE track_id = ${trackId}
    AND id NOT IN (SELECT value FROM json_each(${staying}))`;
  for (const [place, item] of items.entries()) {
    const { label = null, deckId = null, planned, hidden } = item;
    sql.run`INSERT INTO goal_items (id, track_id, place, label, deck_id, planned, program_key, hidden)
      VALUES (${item.id ?? randomUUID()}, ${trackId}, ${place}, ${label}, ${deckId},
        ${JSON.stringify(planned)}, ${item.key}, ${Number(hidden)})
      ON CONFLICT (id) DO UPDATE SET place = excluded.place, label = excluded.label,
        deck_id = excluded.deck_id, planned = excluded.planned, hidden = excluded.hidden`;
  }
}
