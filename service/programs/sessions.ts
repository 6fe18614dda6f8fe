import { randomBytes, randomUUID } from 'node:crypto';
import type {
  JoinRefusal,
  ProgramSession,
  RosterEntry,
  SessionMode,
  SessionStatus,
} from '#lib/programs/records.ts';
import { iso } from '../common/clock.ts';
import { refuseStale, type WriteConditions } from '../common/etag.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { tellGoal, todayOf } from '../goals/tellGoal.ts';
import { colleaguesOf } from '../groups/groups.ts';
import { nameOf } from '../settings/profile.ts';
import { etagOf } from './programs.ts';
import {
  readEnrolments,
  readSessions,
  readShares,
  readVersions,
  type StoredProgram,
  type StoredSession,
} from './stored.ts';

export const statusOf = (service: Service, session: StoredSession): SessionStatus =>
  session.endsOn !== null && session.endsOn < todayOf(service, session.leaderId)
    ? 'ended'
    : session.status;

export function followersOf(service: Service, sessionId: string): ProgramSession['followers'] {
  const rows = service.database.sql.all`SELECT account_id AS id FROM program_followers
    WHERE session_id = ${sessionId}`;
  return rows
    .map(({ id }) => ({ userId: String(id), name: nameOf(service, String(id))?.name ?? '' }))
    .toSorted((one, other) => one.name.localeCompare(other.name));
}

export function wireSession(service: Service, session: StoredSession): ProgramSession {
  const {
    leaderId: _,
    versionId,
    versionNumber,
    createdAt: _at,
    changes: _count,
    ...own
  } = session;
  return {
    ...own,
    version: { id: versionId, number: versionNumber },
    status: statusOf(service, session),
    followers: followersOf(service, session.id),
    etag: etagOf(session),
  };
}

interface NewSession {
  title: string;
  versionId: string;
  mode: SessionMode;
  startsOn: string;
  endsOn?: string | undefined;
  maxParticipants: number;
}

const END_BEFORE_START = refuse(422, 'It would end before it begins.');

export function makeSession(
  service: Service,
  program: StoredProgram,
  { title, versionId, mode, startsOn, endsOn, maxParticipants }: NewSession,
): ProgramSession | Refusal {
  const [version] = readVersions(service, { id: versionId });
  if (version?.programId !== program.id || version.publishedAt === null)
    return notFound('published version');
  if (endsOn !== undefined && endsOn < startsOn) return END_BEFORE_START;
  const { database, clock } = service;
  const id = randomUUID();
  return database.transaction(() => {
    database.sql
      .run`INSERT INTO program_sessions (id, program_id, version_id, title, mode, starts_on,
        ends_on, status, max_participants, link_token, created_at)
      VALUES (${id}, ${program.id}, ${versionId}, ${title}, ${mode}, ${startsOn}, ${endsOn ?? null},
        'open', ${maxParticipants}, ${randomBytes(24).toString('base64url')}, ${clock.next()})`;
    return told(service, id);
  });
}

/** Its leader's pages read it anew. */
function told(service: Service, id: string): ProgramSession | Refusal {
  const [session] = readSessions(service, { id });
  if (!session) return notFound('session');
  tellSession(service, session);
  return wireSession(service, session);
}

export const tellSession = (
  { events }: Service,
  { id: sessionId, leaderId }: Pick<StoredSession, 'id' | 'leaderId'>,
): void => events.note(leaderId, 'program.session', { sessionId });

interface SessionChange {
  title?: string | undefined;
  endsOn?: string | null | undefined;
  status?: SessionStatus | undefined;
  maxParticipants?: number | undefined;
}

export function changeSession(
  service: Service,
  session: StoredSession,
  conditions: WriteConditions,
  {
    title = session.title,
    endsOn = session.endsOn,
    status = session.status,
    ...more
  }: SessionChange,
): ProgramSession | Refusal {
  const { maxParticipants = session.maxParticipants } = more;
  const stale = refuseStale(conditions, etagOf(session));
  if (stale) return stale;
  if (endsOn !== null && endsOn < session.startsOn) return END_BEFORE_START;
  return service.database.transaction(() => {
    service.database.sql.run`UPDATE program_sessions SET title = ${title}, ends_on = ${endsOn},
      status = ${status}, max_participants = ${maxParticipants}, changes = changes + 1
      WHERE id = ${session.id}`;
    return told(service, session.id);
  });
}

/** Who is taken out loses at once what participants had shared with them. */
export function setFollowers(
  service: Service,
  session: StoredSession,
  conditions: WriteConditions,
  userIds: readonly string[],
): ProgramSession | Refusal {
  const stale = refuseStale(conditions, etagOf(session));
  if (stale) return stale;
  const before = new Set(followersOf(service, session.id).map(({ userId }) => userId));
  const wanted = new Set(userIds);
  const colleagues = new Set(colleaguesOf(service, session.leaderId).map(({ id }) => id));
  if ([...wanted].some((id) => !before.has(id) && !colleagues.has(id)))
    return notFound('colleague');
  const { sql } = service.database;
  return service.database.transaction(() => {
    for (const id of wanted.difference(before))
      sql.run`INSERT INTO program_followers VALUES (${session.id}, ${id})`;
    for (const id of before.difference(wanted)) {
      const shares = readShares(service, { followerId: id });
      sql.run`DELETE FROM program_followers WHERE session_id = ${session.id} AND account_id = ${id}`;
      const left = new Set(readShares(service, { followerId: id }).map((share) => share.id));
      for (const { id: shareId } of shares) {
        if (left.has(shareId)) continue;
        sql.run`DELETE FROM program_shares WHERE id = ${shareId}`;
        service.events.note(id, 'program.follow', { shareId });
      }
    }
    sql.run`UPDATE program_sessions SET changes = changes + 1 WHERE id = ${session.id}`;
    return told(service, session.id);
  });
}

/** Who takes part, and nothing of how they get on. */
export const rosterOf = (service: Service, { id }: StoredSession): RosterEntry[] =>
  readEnrolments(service, { sessionId: id })
    .map(({ id: enrolmentId, accountId, status, joinedAt }) => ({
      enrolmentId,
      name: nameOf(service, accountId)?.name ?? '',
      status,
      joinedAt: iso(joinedAt),
    }))
    .toSorted((one, other) => one.name.localeCompare(other.name));

/** The participant keeps the goal as their own. What they shared is gone, and so is their part in the figures. */
export function removeParticipant(
  service: Service,
  session: StoredSession,
  enrolmentId: string,
): object | Refusal {
  const [enrolment] = readEnrolments(service, { id: enrolmentId });
  if (enrolment?.sessionId !== session.id) return notFound('participant');
  const { accountId, goalId } = enrolment;
  service.database.transaction(() => {
    for (const { id: shareId, followerId } of readShares(service, { enrolmentId }))
      service.events.note(followerId, 'program.follow', { shareId });
    service.database.sql.run`DELETE FROM program_enrolments WHERE id = ${enrolmentId}`;
    service.events.note(accountId, 'program.enrolment');
    if (goalId !== null) tellGoal(service, accountId, goalId);
    tellSession(service, session);
  });
  return {};
}

/** Why nobody new gets in. */
export function refuseJoining(service: Service, session: StoredSession): Refusal | undefined {
  const status = statusOf(service, session);
  if (status !== 'open') return noEntry(status, 'Nobody new joins this session.');
  return session.joined >= session.maxParticipants
    ? noEntry('full', 'The session has as many participants as it can.')
    : undefined;
}

export const noEntry = (reason: JoinRefusal, detail: string): Refusal =>
  refuse(reason === 'unknown' ? 404 : 409, detail, { reason });
