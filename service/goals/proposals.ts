import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import {
  plannedWeek,
  PROPOSAL_ANSWERED,
  PROPOSAL_STALE,
  trackRhythm,
} from '@dovrane/engines/goals/contract.ts';
import { weekOf } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, PendingProposal, PlanChange } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { readPlanned } from './items.ts';
import { changeTrack, readChange } from './makeTrack.ts';
import { tellGoal, todayOf } from './tellGoal.ts';
import { tracksOf } from './tracks.ts';

// What the coach would change of a plan. Nothing of it holds until the person says yes.

const record = v.record(v.string(), v.unknown());

/** Also agents write it, and read in the refusal what is wrong. */
export const proposalBody = v.object({
  sentence: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(600)),
  changes: v.pipe(
    v.array(
      v.variant('kind', [
        v.object({
          kind: v.literal('week'),
          trackId: v.string(),
          week: v.pipe(v.string(), v.regex(/^\d{4}-W\d{2}$/, 'A week is written like "2027-W03".')),
          after: v.omit(plannedWeek, ['week']),
        }),
        v.object({
          kind: v.literal('item'),
          trackId: v.string(),
          itemId: v.string(),
          after: record,
        }),
        v.object({
          kind: v.literal('rhythm'),
          trackId: v.string(),
          after: v.strictObject({ rhythm: trackRhythm }),
        }),
      ]),
    ),
    v.minLength(1),
    v.maxLength(60),
  ),
});

const storedChange = v.object({
  kind: v.picklist(['week', 'item', 'rhythm']),
  trackId: v.string(),
  week: v.exactOptional(v.string()),
  itemId: v.exactOptional(v.string()),
  before: record,
  after: record,
});
const proposalRow = v.object({
  id: v.string(),
  goalId: v.string(),
  sentence: v.string(),
  changes: v.pipe(v.string(), v.parseJson(), v.array(storedChange)),
  outcome: v.nullable(v.string()),
});

/** The one that waits for an answer, by goal. */
export function openProposals(
  service: Service,
  accountId: string,
  tracks: readonly GoalTrack[],
): ReadonlyMap<string, PendingProposal> {
  const { sql } = service.database;
  const today = todayOf(service, accountId);
  const rows = v.parse(
    v.array(proposalRow),
    sql.all`SELECT plan_proposals.id, goal_id AS goalId, sentence, changes, outcome FROM plan_proposals
      JOIN goals ON goals.id = goal_id WHERE account_id = ${accountId} AND outcome IS NULL`,
  );
  return new Map(
    rows.map(({ goalId, outcome: _none, ...proposal }) => [
      goalId,
      { proposal, stale: isStale(proposal.changes, tracks, today) },
    ]),
  );
}

/** Something that it names has changed, or the day has passed for which it plans. */
const isStale = (changes: readonly PlanChange[], tracks: readonly GoalTrack[], today: string) =>
  changes.some(
    (change) =>
      !isDeepStrictEqual(plannedNow(change, tracks), change.before) || isPast(change, today),
  );

/** A step that was late before may stay so, such as when only its instruction changes. */
function isPast({ week, before, after }: PlanChange, today: string): boolean {
  const due = dueIn(after);
  return (
    (week !== undefined && week < weekOf(today)) ||
    (due !== undefined && due !== dueIn(before) && due < today)
  );
}

const dueIn = ({ due }: Readonly<Record<string, unknown>>) =>
  typeof due === 'string' ? due : undefined;

/** What stands there of the thing that a change names; undefined when it is gone. */
function plannedNow(
  { kind, trackId, week, itemId }: Omit<PlanChange, 'before' | 'after'>,
  tracks: readonly GoalTrack[],
): Record<string, unknown> | undefined {
  const track = tracks.find(({ id }) => id === trackId);
  if (!track) return undefined;
  if (kind === 'rhythm') {
    const { rhythm } = track.settings;
    return rhythm === undefined ? {} : { rhythm };
  }
  if (kind === 'item') {
    const item = track.items.find(({ id }) => id === itemId);
    return item && { ...item.planned };
  }
  if (track.method !== 'train') return undefined;
  const { week: _, ...planned } = weeksOf(track).find((one) => one.week === week) ?? { week };
  return planned;
}

const weeksOf = ({ settings }: GoalTrack) =>
  v.parse(v.optional(v.array(plannedWeek), []), settings['weeks']);

/** A newer one takes the place of an older. What a change leaves out stays as it was. */
export function propose(
  service: Service,
  accountId: string,
  goalId: string,
  given: unknown,
): PendingProposal | Refusal {
  const { success, output, issues } = v.safeParse(proposalBody, given);
  if (!success) return refuse(422, v.summarize(issues));
  const tracks = tracksOf(service, accountId, { goalId });
  const changes: PlanChange[] = [];
  for (const change of output.changes) {
    const before = plannedNow(change, tracks);
    const track = tracks.find(({ id }) => id === change.trackId);
    if (!before || !track)
      return refuse(422, `This goal has nothing like ${JSON.stringify(change)}.`);
    if (change.kind === 'item') {
      const wanted = { ...before, ...change.after };
      const read = readPlanned(service, accountId, track, wanted, dueIn(before));
      if ('ok' in read) return read;
      changes.push({ ...change, before, after: read.planned });
    } else changes.push({ ...change, before, after: { ...before, ...change.after } });
  }
  if (changes.some((change) => isPast(change, todayOf(service, accountId))))
    return refuse(422, 'Nothing can be planned for a week that is over.', {
      reason: 'plan_before_today',
    });
  // What could not be carried out is refused now, while the one who proposes it can mend it.
  for (const track of tracks) {
    const settings = settingsAfter(track, changes);
    const checked = settings && readChange(track, { settings });
    if (checked && 'ok' in checked) return checked;
  }
  const { database, clock } = service;
  const id = randomUUID();
  const { sentence } = output;
  database.transaction(() => {
    database.sql.run`UPDATE plan_proposals SET outcome = 'replaced'
      WHERE goal_id = ${goalId} AND outcome IS NULL`;
    database.sql.run`INSERT INTO plan_proposals
      VALUES (${id}, ${goalId}, ${sentence}, ${JSON.stringify(changes)}, ${clock.next()}, NULL)`;
    tellGoal(service, accountId, goalId);
  });
  return { proposal: { id, sentence, changes }, stale: false };
}

export function answerProposal(
  service: Service,
  accountId: string,
  proposalId: string,
  outcome: 'accepted' | 'declined',
): { ok: true } | Refusal {
  const { sql } = service.database;
  const row = sql.get`SELECT plan_proposals.id, goal_id AS goalId, sentence, changes, outcome
    FROM plan_proposals JOIN goals ON goals.id = goal_id
    WHERE plan_proposals.id = ${proposalId} AND account_id = ${accountId}`;
  if (!row) return notFound('proposal');
  const proposal = v.parse(proposalRow, row);
  const { goalId, changes } = proposal;
  if (proposal.outcome !== null)
    return refuse(409, 'It was answered already.', { reason: PROPOSAL_ANSWERED });
  const tracks = tracksOf(service, accountId, { goalId });
  if (outcome === 'accepted' && isStale(changes, tracks, todayOf(service, accountId)))
    return refuse(409, 'The plan was changed since.', { reason: PROPOSAL_STALE });
  service.database.transaction(() => {
    if (outcome === 'accepted')
      for (const track of tracks) carryOut(service, accountId, track, changes);
    sql.run`UPDATE plan_proposals SET outcome = ${outcome} WHERE id = ${proposalId}`;
    tellGoal(service, accountId, goalId);
  });
  return { ok: true };
}

function carryOut(
  service: Service,
  accountId: string,
  track: GoalTrack,
  changes: readonly PlanChange[],
): void {
  for (const { kind, trackId, itemId = '', after } of changes)
    if (kind === 'item' && trackId === track.id)
      service.database.sql.run`UPDATE goal_items SET planned = ${JSON.stringify(after)}
        WHERE id = ${itemId} AND track_id = ${track.id}`;
  const settings = settingsAfter(track, changes);
  const changed = settings && changeTrack(service, accountId, track.id, { settings });
  // Nothing of it may hold when a part of it cannot.
  if (changed && 'ok' in changed)
    throw new Error(`A proposal could not be carried out: ${changed.detail}`);
}

/** The settings of a track that the changes give another value; undefined when they leave all as they are. */
function settingsAfter(
  track: GoalTrack,
  all: readonly PlanChange[],
): Record<string, unknown> | undefined {
  const changes = all.filter(({ trackId, kind }) => trackId === track.id && kind !== 'item');
  if (changes.length === 0) return undefined;
  const rhythm = changes.find(({ kind }) => kind === 'rhythm')?.after;
  if (track.method !== 'train') return { ...rhythm };
  const weeks = new Map(weeksOf(track).map((week) => [`${week.week}`, week]));
  for (const { kind, week = '', after } of changes)
    if (kind === 'week') weeks.set(week, v.parse(plannedWeek, { week, ...after }));
  const inOrder = [...weeks.values()].toSorted((one, other) => (one.week < other.week ? -1 : 1));
  return { ...rhythm, weeks: inOrder };
}
