import { randomUUID } from 'node:crypto';
import { layOut } from '@dovrane/engines/goals/versions/layOut.ts';
import type { ProgramBadge } from '@dovrane/engines/goals/records.ts';
import type { EnrolmentPreview, ProgramEnrolment } from '#lib/programs/records.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { tellGoal, todayOf } from '../goals/tellGoal.ts';
import { previewDecks } from './handedDecks.ts';
import { resourcesOf } from './resources.ts';
import { followersOf, noEntry, refuseJoining, tellSession } from './sessions.ts';
import {
  readEnrolments,
  readSessions,
  readShares,
  readVersions,
  type StoredEnrolment,
  type StoredSession,
} from './stored.ts';

/** Invites whoever has the link. The same person gets the same enrolment, however often they open it. */
export function openLink(
  service: Service,
  accountId: string,
  linkToken: string,
): { id: string } | Refusal {
  const [session] = readSessions(service, { linkToken });
  if (!session) return noEntry('unknown', 'There is no such link.');
  const own = readEnrolments(service, { accountId }).find((one) => one.sessionId === session.id);
  if (own?.status === 'active') return { id: own.id };
  return refuseJoining(service, session) ?? { id: invite(service, session, accountId) };
}

/**
 * To the version that the session runs now: what they accept is what they have read. Who has left is still known by the version that
 * they followed, until they accept.
 */
export function invite(service: Service, session: StoredSession, accountId: string): string {
  const { database, clock } = service;
  return database.transaction(() => {
    const row = database.sql.get`INSERT INTO program_enrolments
        (id, session_id, account_id, status, version_id, invited_at)
      VALUES (${randomUUID()}, ${session.id}, ${accountId}, 'invited', ${session.versionId}, ${clock.next()})
      ON CONFLICT (session_id, account_id) DO UPDATE
        SET status = 'invited', version_id = iif(left_at IS NULL, excluded.version_id, version_id),
          offered_id = iif(left_at IS NULL, NULL, excluded.version_id)
      RETURNING id`;
    tellEnrolment(service, { accountId, sessionId: session.id, leaderId: session.leaderId });
    return String(row?.['id']);
  });
}

/** The version that somebody follows, or is invited to. */
export const versionAsked = ({ status, versionId, offeredId }: StoredEnrolment): string =>
  status === 'invited' ? (offeredId ?? versionId) : versionId;

export function tellEnrolment(
  service: Service,
  { accountId, sessionId, leaderId }: Pick<StoredEnrolment, 'accountId' | 'sessionId' | 'leaderId'>,
): void {
  service.events.note(accountId, 'program.enrolment');
  tellSession(service, { id: sessionId, leaderId });
}

export function wireEnrolment(service: Service, enrolment: StoredEnrolment): ProgramEnrolment {
  const { id, status, goalId, programId, programTitle, summary, leaderId, offered } = enrolment;
  const [version] = readVersions(service, { id: versionAsked(enrolment) });
  const [session] = readSessions(service, { id: enrolment.sessionId });
  return {
    id,
    status,
    goalId,
    program: { id: programId, title: programTitle, summary },
    session: {
      id: enrolment.sessionId,
      title: enrolment.sessionTitle,
      isOpen: session !== undefined && refuseJoining(service, session) === undefined,
    },
    version: { number: version?.number ?? enrolment.version },
    offered: status !== 'active' || offered === null ? null : { number: offered },
    resources: version ? resourcesOf(service, version, leaderId) : [],
  };
}

/** After a change. */
export function changedEnrolment(service: Service, id: string): ProgramEnrolment | Refusal {
  const [enrolment] = readEnrolments(service, { id });
  return enrolment ? wireEnrolment(service, enrolment) : notFound('enrolment');
}

/** All who begin together count their days from the first one of the session. */
export const startFor = (service: Service, session: StoredSession, accountId: string): string =>
  session.mode === 'cohort' ? session.startsOn : todayOf(service, accountId);

/** What the version asks of this person. */
export function previewFor(
  service: Service,
  enrolment: StoredEnrolment,
): EnrolmentPreview | Refusal {
  const { accountId, sessionId } = enrolment;
  const [session] = readSessions(service, { id: sessionId });
  const [version] = readVersions(service, { id: versionAsked(enrolment) });
  if (!session || !version) return notFound('session');
  const startsOn =
    (enrolment.status === 'active' ? enrolment.startsOn : null) ??
    startFor(service, session, accountId);
  return {
    enrolment: wireEnrolment(service, enrolment),
    startsOn,
    tracks: layOut(version.spec, startsOn).tracks,
    decks: previewDecks(service, version),
    resources: resourcesOf(service, version, session.leaderId),
    followers: followersOf(service, sessionId).filter(({ userId }) => userId !== accountId),
  };
}

/** Who had taken part before, and does not want to again, has still left. */
export function decline(service: Service, enrolment: StoredEnrolment): ProgramEnrolment | Refusal {
  if (enrolment.status === 'active')
    return refuse(409, 'Who takes part can only leave.', { reason: 'has_joined' });
  if (enrolment.status === 'invited') {
    const status = enrolment.leftAt === null ? 'declined' : 'left';
    service.database.transaction(() => {
      service.database.sql.run`UPDATE program_enrolments SET status = ${status}, offered_id = NULL
        WHERE id = ${enrolment.id}`;
      tellEnrolment(service, enrolment);
    });
  }
  return changedEnrolment(service, enrolment.id);
}

/** The goal stays as the person's own. With `withdraw`, what they shared is gone at once. */
export function leave(
  service: Service,
  enrolment: StoredEnrolment,
  withdraw: boolean,
): ProgramEnrolment | Refusal {
  const { id, accountId, goalId, status } = enrolment;
  if (status !== 'active') return refuse(409, 'They do not take part.', { reason: 'not_joined' });
  const { sql } = service.database;
  service.database.transaction(() => {
    for (const { id: shareId, followerId } of readShares(service, { enrolmentId: id }))
      service.events.note(followerId, 'program.follow', { shareId });
    if (withdraw) sql.run`DELETE FROM program_shares WHERE enrolment_id = ${id}`;
    sql.run`UPDATE program_enrolments SET status = 'left', left_at = ${service.clock.now()},
      withdrawn = ${Number(withdraw)}, offered_id = NULL WHERE id = ${id}`;
    tellEnrolment(service, enrolment);
    if (goalId !== null) tellGoal(service, accountId, goalId);
  });
  return changedEnrolment(service, id);
}

/** Who deletes the goal has left, with all that they shared. */
export function leaveWithGoal(service: Service, accountId: string, goalId: string): void {
  const enrolment = readEnrolments(service, { accountId }).find((one) => one.goalId === goalId);
  if (enrolment?.status === 'active') leave(service, enrolment, true);
}

/** What the goals of a person say of the programmes that they come from. */
export const programsOfGoals = (
  service: Service,
  accountId: string,
): ReadonlyMap<string, ProgramBadge> =>
  new Map(
    readEnrolments(service, { accountId }).flatMap(({ goalId, ...enrolment }) =>
      goalId === null
        ? []
        : [
            [
              goalId,
              {
                enrolmentId: enrolment.id,
                title: enrolment.programTitle,
                status: enrolment.status === 'active' ? 'active' : 'left',
                version: enrolment.version,
                offered: enrolment.status === 'active' ? enrolment.offered : null,
                cadenceEvents: enrolment.cadenceEvents,
              },
            ] as const,
          ],
    ),
  );
