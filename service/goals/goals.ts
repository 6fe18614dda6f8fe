import { randomUUID } from 'node:crypto';
import {
  GOAL_AREAS,
  goalTarget,
  LONGEST_GOAL_DETAIL,
  LONGEST_GOAL_TITLE,
  MOST_ACTIVE_GOALS,
} from '@dovrane/engines/goals/contract.ts';
import type { PersonalGoal, WeeklyReview } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import { removeAlong } from '../area/goesWith.ts';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { nextTime } from '../common/timetable.ts';
import { returnDecks } from './givenDecks.ts';
import { openProposals } from './proposals.ts';
import { pauseReview, REVIEW } from './reviewTimes.ts';
import { tellGoal } from './tellGoal.ts';
import { tracksOf } from './tracks.ts';

const members = {
  title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(LONGEST_GOAL_TITLE)),
  detail: v.optional(v.pipe(v.string(), v.trim(), v.maxLength(LONGEST_GOAL_DETAIL)), ''),
  category: v.picklist(GOAL_AREAS),
  deadline: v.optional(v.nullable(v.pipe(v.string(), v.isoDate())), null),
  target: v.optional(v.nullable(goalTarget), null),
};
export const goalBody = v.strictObject(members);
export const goalChange = v.partial(
  v.strictObject({
    ...members,
    detail: v.unwrap(members.detail),
    deadline: v.unwrap(members.deadline),
    target: v.unwrap(members.target),
    status: v.picklist(['active', 'done']),
  }),
);

const goalRows = v.array(
  v.object({
    id: v.string(),
    title: v.string(),
    detail: v.string(),
    category: v.picklist(GOAL_AREAS),
    deadline: v.nullable(v.string()),
    target: v.nullable(v.pipe(v.string(), v.parseJson(), goalTarget)),
    createdAt: v.number(),
    doneAt: v.nullable(v.number()),
    reviewId: v.nullable(v.string()),
  }),
);

/** What a person wants to reach, the newest first, with all that belongs to it as it stands today. */
export function goalsOf(
  service: Service,
  accountId: string,
  goalId: string | null = null,
): PersonalGoal[] {
  const rows = v.parse(
    goalRows,
    service.database.sql.all`SELECT goals.id, title, detail, category, deadline, target,
        created_at AS createdAt, done_at AS doneAt, goal_reviews.id AS reviewId
      FROM goals LEFT JOIN goal_reviews ON goal_id = goals.id
      WHERE account_id = ${accountId} AND (${goalId} IS NULL OR goals.id = ${goalId})
      ORDER BY created_at DESC`,
  );
  const all = tracksOf(service, accountId, { goalId });
  const proposals = openProposals(service, accountId, all);
  const programs = service.handedIn.map((area) => area.programsOfGoals?.(service, accountId));
  return rows.map(({ target, reviewId, detail, createdAt, doneAt, ...goal }) => {
    const tracks = all.filter((track) => track.goalId === goal.id);
    const program = programs.map((badges) => badges?.get(goal.id)).find(Boolean);
    const cadences = tracks.flatMap(({ nextRun }) => (nextRun === undefined ? [] : { nextRun }));
    return {
      ...goal,
      ...(detail && { detail }),
      ...(target && { target }),
      status: doneAt === null ? 'active' : 'done',
      createdAt: iso(createdAt),
      doneAt: iso(doneAt),
      ...(cadences.length > 0 && { cadences }),
      tracks,
      weeklyReview: reviewId === null ? null : reviewOf(service, reviewId),
      pendingProposal: proposals.get(goal.id) ?? null,
      ...(program && { program }),
    };
  });
}

export const findGoal = (
  service: Service,
  accountId: string,
  goalId: string,
): PersonalGoal | undefined => goalsOf(service, accountId, goalId)[0];

function reviewOf(service: Service, scheduleId: string): WeeklyReview {
  const next = nextTime(service, REVIEW, scheduleId) ?? null;
  return { scheduleId, status: next === null ? 'paused' : 'active', nextRun: iso(next) };
}

export function createGoal(
  service: Service,
  accountId: string,
  { title, detail, category, deadline, target }: v.InferOutput<typeof goalBody>,
): PersonalGoal | Refusal {
  const { database, clock } = service;
  const full = refuseMore(service, accountId);
  if (full) return full;
  const id = randomUUID();
  return database.transaction(() => {
    database.sql
      .run`INSERT INTO goals VALUES (${id}, ${accountId}, ${title}, ${detail}, ${category},
      ${deadline}, ${target && JSON.stringify(target)}, ${clock.next()}, NULL)`;
    tellGoal(service, accountId, id);
    return findGoal(service, accountId, id) ?? notFound('goal');
  });
}

function refuseMore({ database: { sql } }: Service, accountId: string): Refusal | undefined {
  const row = sql.get`SELECT count(*) AS active FROM goals
    WHERE account_id = ${accountId} AND done_at IS NULL`;
  return Number(row?.['active']) >= MOST_ACTIVE_GOALS
    ? refuse(409, `Nobody can follow more than ${MOST_ACTIVE_GOALS} goals.`, { reason: 'goal_cap' })
    : undefined;
}

/** A goal that is reached pauses its review. */
export function changeGoal(
  service: Service,
  accountId: string,
  goalId: string,
  changes: v.InferOutput<typeof goalChange>,
): PersonalGoal | Refusal {
  const goal = findGoal(service, accountId, goalId);
  if (!goal) return notFound('goal');
  const { status = goal.status, title = goal.title, category = goal.category } = changes;
  const { detail = goal.detail ?? '', deadline = goal.deadline } = changes;
  const { target = goal.target ?? null } = changes;
  const full = status === 'active' && goal.status === 'done' && refuseMore(service, accountId);
  if (full) return full;
  const { database, clock } = service;
  return database.transaction(() => {
    database.sql.run`UPDATE goals SET title = ${title}, detail = ${detail}, category = ${category},
      deadline = ${deadline}, target = ${target && JSON.stringify(target)} WHERE id = ${goalId}`;
    if (status !== goal.status)
      database.sql.run`UPDATE goals SET done_at = ${status === 'done' ? clock.next() : null}
        WHERE id = ${goalId}`;
    if (status === 'done') pauseReview(service, goalId);
    tellGoal(service, accountId, goalId);
    return findGoal(service, accountId, goalId) ?? notFound('goal');
  });
}

export function removeGoal(
  service: Service,
  accountId: string,
  goalId: string,
): { ok: true } | Refusal {
  const { database } = service;
  const own = database.sql
    .get`SELECT 1 FROM goals WHERE id = ${goalId} AND account_id = ${accountId}`;
  if (!own) return notFound('goal');
  removeAlong(service, 'goal', accountId, goalId);
  database.transaction(() => {
    pauseReview(service, goalId);
    // Who follows it is found by the goal.
    tellGoal(service, accountId, goalId);
    database.sql.run`DELETE FROM goals WHERE id = ${goalId}`;
    returnDecks(service, accountId);
  });
  return { ok: true };
}
