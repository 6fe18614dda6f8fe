import { programSpec } from '@dovrane/engines/goals/programSpec.ts';
import * as v from 'valibot';
import { SESSION_MODES, SESSION_STATUSES } from '#lib/programs/records.ts';
import type { Service } from '../common/service.ts';

// How the tables are read. None of this knows who asks: `access.ts` does.

const yes = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);
const json = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.pipe(v.string(), v.parseJson(), schema);

const programRow = v.object({
  id: v.string(),
  /** Its author. */
  accountId: v.string(),
  title: v.string(),
  summary: v.nullable(v.string()),
  archived: yes,
  createdAt: v.number(),
  changes: v.number(),
});
export type StoredProgram = v.InferOutput<typeof programRow>;

export const readPrograms = (
  { database: { sql } }: Service,
  { id = null, accountId = null }: { id?: string | null; accountId?: string | null },
): StoredProgram[] =>
  v.parse(
    v.array(programRow),
    sql.all`SELECT id, account_id AS accountId, title, summary, archived, created_at AS createdAt, changes
      FROM programs WHERE id = ${id} OR account_id = ${accountId} ORDER BY archived, created_at DESC`,
  );

const versionRow = v.object({
  id: v.string(),
  programId: v.string(),
  number: v.number(),
  spec: json(programSpec),
  /** Null for the draft. */
  publishedAt: v.nullable(v.number()),
});
export type StoredVersion = v.InferOutput<typeof versionRow>;

/** The newest first. */
export const readVersions = (
  { database: { sql } }: Service,
  { id = null, programId = null }: { id?: string | null; programId?: string | null },
): StoredVersion[] =>
  v.parse(
    v.array(versionRow),
    sql.all`SELECT id, program_id AS programId, number, spec, published_at AS publishedAt
      FROM program_versions WHERE id = ${id} OR program_id = ${programId} ORDER BY number DESC`,
  );

const sessionRow = v.object({
  id: v.string(),
  programId: v.string(),
  programTitle: v.string(),
  /** The author of its programme. */
  leaderId: v.string(),
  title: v.string(),
  versionId: v.string(),
  versionNumber: v.number(),
  mode: v.picklist(SESSION_MODES),
  startsOn: v.string(),
  endsOn: v.nullable(v.string()),
  /** As its leader set it; after its last day it has ended all the same. */
  status: v.picklist(SESSION_STATUSES),
  maxParticipants: v.number(),
  linkToken: v.string(),
  createdAt: v.number(),
  changes: v.number(),
  joined: v.number(),
});
export type StoredSession = v.InferOutput<typeof sessionRow>;

interface SessionsBy {
  id?: string | null;
  linkToken?: string | null;
  programId?: string | null;
  leaderId?: string | null;
}

/** The one that begins last comes first. */
export const readSessions = (
  { database: { sql } }: Service,
  { id = null, linkToken = null, programId = null, leaderId = null }: SessionsBy,
): StoredSession[] =>
  v.parse(
    v.array(sessionRow),
    sql.all`SELECT s.id, s.program_id AS programId, p.title AS programTitle, p.account_id AS leaderId,
        s.title, version_id AS versionId, number AS versionNumber, mode, starts_on AS startsOn,
        ends_on AS endsOn, status, max_participants AS maxParticipants, link_token AS linkToken,
        s.created_at AS createdAt, s.changes, (SELECT count(*) FROM program_enrolments AS e
          WHERE e.session_id = s.id AND e.status = 'active') AS joined
      FROM program_sessions AS s JOIN programs AS p ON p.id = s.program_id
      JOIN program_versions AS v ON v.id = version_id
      WHERE s.id = ${id} OR link_token = ${linkToken} OR s.program_id = ${programId}
        OR p.account_id = ${leaderId}
      ORDER BY starts_on DESC, s.created_at DESC`,
  );

const enrolmentRow = v.object({
  id: v.string(),
  sessionId: v.string(),
  sessionTitle: v.string(),
  programId: v.string(),
  programTitle: v.string(),
  summary: v.nullable(v.string()),
  leaderId: v.string(),
  /** The participant. */
  accountId: v.string(),
  status: v.picklist(['invited', 'active', 'declined', 'left']),
  /** Of whoever has accepted, until they delete it: then they have left. */
  goalId: v.nullable(v.string()),
  versionId: v.string(),
  version: v.number(),
  offeredId: v.nullable(v.string()),
  offered: v.nullable(v.number()),
  /** The day from which the days of the plan count; none before they have accepted. */
  startsOn: v.nullable(v.string()),
  cadenceEvents: json(v.array(v.picklist(['added', 'changed', 'removed']))),
  invitedAt: v.number(),
  joinedAt: v.nullable(v.number()),
  /** Stays when somebody who has left opens the link again, until they accept. */
  leftAt: v.nullable(v.number()),
  withdrawn: yes,
});
export type StoredEnrolment = v.InferOutput<typeof enrolmentRow>;

interface EnrolmentsBy {
  id?: string | null;
  sessionId?: string | null;
  accountId?: string | null;
}

/** The newest first. */
export const readEnrolments = (
  { database: { sql } }: Service,
  { id = null, sessionId = null, accountId = null }: EnrolmentsBy,
): StoredEnrolment[] =>
  v.parse(
    v.array(enrolmentRow),
    sql.all`SELECT e.id, session_id AS sessionId, s.title AS sessionTitle, p.id AS programId,
        p.title AS programTitle, summary, p.account_id AS leaderId, e.account_id AS accountId,
        e.status,
        goal_id AS goalId, e.version_id AS versionId, v.number AS version, offered_id AS offeredId,
        o.number AS offered, e.starts_on AS startsOn, cadence_events AS cadenceEvents,
        invited_at AS invitedAt, joined_at AS joinedAt, left_at AS leftAt, withdrawn
      FROM program_enrolments AS e JOIN program_sessions AS s ON s.id = session_id
      JOIN programs AS p ON p.id = s.program_id JOIN program_versions AS v ON v.id = e.version_id
      LEFT JOIN program_versions AS o ON o.id = offered_id
      WHERE e.id = ${id} OR e.session_id = ${sessionId} OR e.account_id = ${accountId}
      ORDER BY invited_at DESC, e.id`,
  );

const shareRow = v.object({
  id: v.string(),
  enrolmentId: v.string(),
  /** Who may look. */
  followerId: v.string(),
  scope: v.picklist(['all', 'tracks']),
  trackKeys: json(v.array(v.string())),
  level: v.picklist(['progress', 'log']),
});
export type StoredShare = v.InferOutput<typeof shareRow>;

interface SharesBy {
  id?: string | null;
  enrolmentId?: string | null;
  followerId?: string | null;
}

/** Only of those who may still follow the session. */
export const readShares = (
  { database: { sql } }: Service,
  { id = null, enrolmentId = null, followerId = null }: SharesBy,
): StoredShare[] =>
  v.parse(
    v.array(shareRow),
    sql.all`SELECT h.id, enrolment_id AS enrolmentId, h.account_id AS followerId, scope,
        track_keys AS trackKeys, level
      FROM program_shares AS h JOIN program_enrolments AS e ON e.id = enrolment_id
      JOIN program_followers AS f ON f.session_id = e.session_id AND f.account_id = h.account_id
      WHERE h.id = ${id} OR enrolment_id = ${enrolmentId} OR h.account_id = ${followerId}
      ORDER BY invited_at DESC, h.id`,
  );
