import { leftAsTheyAre, versionChanges } from '@dovrane/engines/goals/versions/changes.ts';
import type { HeldPlan, VersionPlan } from '@dovrane/engines/goals/versions/plans.ts';
import { takeVersion } from '@dovrane/engines/goals/versions/takeVersion.ts';
import * as v from 'valibot';
import type { VersionOffer } from '#lib/programs/records.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { todayOf } from '../../goals/tellGoal.ts';
import { tellEnrolment } from '../enrolments.ts';
import { statusOf } from '../sessions.ts';
import { readVersions, type StoredEnrolment, type StoredSession } from '../stored.ts';
import { readPlan, storePlan, type PlanOwner } from './heldPlan.ts';
import { cadenceEventsOf } from './cadenceEvents.ts';
import { versionPlanOf } from './versionPlan.ts';

/**
 * From then on the session runs that version. Whoever takes part is asked, in place of what they were asked before; whoever has an
 * invitation open accepts what they have read, and is asked then.
 */
export function offerVersion(
  service: Service,
  session: StoredSession,
  versionId: string,
): object | Refusal {
  const { id, programId, versionNumber, leaderId } = session;
  const [version] = readVersions(service, { id: versionId });
  if (!version || version.programId !== programId || version.publishedAt === null)
    return notFound('version');
  if (statusOf(service, session) === 'ended')
    return refuse(409, 'The session has ended.', { reason: 'ended' });
  if (version.number <= versionNumber)
    return refuse(409, 'The session runs that version or a newer one already.');
  const { database, events } = service;
  const { sql } = database;
  database.transaction(() => {
    sql.run`UPDATE program_sessions SET version_id = ${versionId}, changes = changes + 1
      WHERE id = ${id}`;
    const asked = sql.all`UPDATE program_enrolments SET offered_id = ${versionId}
      WHERE session_id = ${id} AND status = 'active' RETURNING account_id AS accountId`;
    for (const { accountId } of asked) events.note(String(accountId), 'program.enrolment');
    events.note(leaderId, 'program.session', { sessionId: id });
  });
  return {};
}

interface Offered {
  owner: PlanOwner;
  plan: HeldPlan;
  from: VersionPlan;
  to: VersionPlan;
  numbers: Pick<VersionOffer, 'from' | 'to'>;
  versionId: string;
}

const keys = v.pipe(v.string(), v.parseJson(), v.array(v.string()));

/** Undefined when nothing waits for their answer. */
function offeredTo(service: Service, enrolment: StoredEnrolment): Offered | undefined {
  const { id, accountId, goalId, offeredId, startsOn, status } = enrolment;
  const [old, next] = [enrolment.versionId, offeredId].map(
    (version) => readVersions(service, { id: version })[0],
  );
  if (status !== 'active' || goalId === null || !old || !next) return undefined;
  const start = startsOn ?? todayOf(service, accountId);
  const owner = { accountId, goalId };
  const row = service.database.sql.get`SELECT removed_tracks AS removed FROM program_enrolments
    WHERE id = ${id}`;
  return {
    owner,
    plan: readPlan(service, owner, v.parse(keys, row?.['removed'])),
    from: versionPlanOf(service, old, start),
    to: versionPlanOf(service, next, start),
    numbers: { from: { number: old.number }, to: { number: next.number } },
    versionId: next.id,
  };
}

export function offerOf(service: Service, enrolment: StoredEnrolment): VersionOffer | Refusal {
  const offered = offeredTo(service, enrolment);
  if (!offered) return notFound('offer');
  const { plan, from, to, numbers } = offered;
  return { enrolmentId: enrolment.id, ...numbers, changes: versionChanges(plan, from, to) };
}

/** The tracks of these keys stay as the person has them, and so does what they were not asked about. */
export function acceptVersion(
  service: Service,
  enrolment: StoredEnrolment,
  keepMine: readonly string[],
): Refusal | undefined {
  const { database } = service;
  return database.transaction(() => {
    const offered = offeredTo(service, enrolment);
    if (!offered) return notFound('offer');
    const { owner, plan, from, to, versionId } = offered;
    const kept = new Set([...keepMine, ...leftAsTheyAre(plan, from, to)]);
    const next = takeVersion(plan, from, to, kept);
    const reminders = cadenceEventsOf(service, owner, plan, next);
    storePlan(service, owner, plan, next);
    database.sql.run`UPDATE program_enrolments SET version_id = ${versionId}, offered_id = NULL,
        cadence_events = ${JSON.stringify(reminders)}, removed_tracks = ${JSON.stringify(next.removed)}
      WHERE id = ${enrolment.id}`;
    tellEnrolment(service, enrolment);
    return undefined;
  });
}

/** They go on with the version that they follow, until a newer one is offered. */
export function declineVersion(service: Service, enrolment: StoredEnrolment): Refusal | undefined {
  if (enrolment.offeredId === null) return notFound('offer');
  const { database } = service;
  database.transaction(() => {
    database.sql.run`UPDATE program_enrolments SET offered_id = NULL WHERE id = ${enrolment.id}`;
    tellEnrolment(service, enrolment);
  });
  return undefined;
}
