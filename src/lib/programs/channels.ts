import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { route } from '#lib/bridge/channels/route.ts';
import type {
  EnrolmentPreview,
  EnrolmentShares,
  FollowShare,
  FollowView,
  JoinPayload,
  Program,
  ProgramEnrolment,
  ProgramSession,
  ProgramVersion,
  RosterEntry,
  SessionAggregate,
  SessionMode,
  SessionStatus,
  SharePayload,
  VersionOffer,
  VersionPreview,
} from './records.ts';

interface OfProgram {
  programId: string;
}
interface OfSession {
  sessionId: string;
}
interface OfEnrolment {
  enrolmentId: string;
}
/** What a write replaces; refused when somebody changed it since. */
interface Replaces {
  etag?: string;
}

const replaces = ({ etag }: Replaces) => (etag ? { 'If-Match': quoteEtag(etag) } : undefined);

interface NewSession extends OfProgram {
  title: string;
  versionId: string;
  mode: SessionMode;
  startsOn: string;
  endsOn?: string;
  maxParticipants: number;
}

interface SessionChange extends OfSession, Replaces {
  title?: string;
  endsOn?: string | null;
  status?: SessionStatus;
  maxParticipants?: number;
}

interface ProgramChange extends OfProgram, Replaces {
  title?: string;
  summary?: string | null;
  archived?: boolean;
}

export const programRoutes = {
  'programs:list': route<object, { programs: Program[] }>()({
    method: 'GET',
    address: '/v1/programs',
  }),
  'programs:create': route<{ title: string }, Program>()({
    method: 'POST',
    address: '/v1/programs',
    body: ({ title }) => ({ title }),
  }),
  'programs:get': route<OfProgram, Program>()({
    method: 'GET',
    address: '/v1/programs/:programId',
  }),
  'programs:versions': route<OfProgram, ProgramVersion[]>()({
    method: 'GET',
    address: '/v1/programs/:programId/versions',
  }),
  'programs:update': route<ProgramChange, Program>()({
    method: 'PATCH',
    address: '/v1/programs/:programId',
    headers: replaces,
    body: ({ title, summary, archived }) => ({ title, summary, archived }),
  }),
  'programs:saveDraft': route<OfProgram & Replaces & { spec: ProgramSpec }, Program>()({
    method: 'PUT',
    address: '/v1/programs/:programId/draft',
    headers: replaces,
    body: ({ spec }) => spec,
  }),
  'programs:publish': route<OfProgram & Replaces, object>()({
    method: 'POST',
    address: '/v1/programs/:programId/publish',
    headers: replaces,
  }),
  'programs:delete': route<OfProgram, object>()({
    method: 'DELETE',
    address: '/v1/programs/:programId',
  }),

  'programVersions:get': route<{ versionId: string }, ProgramVersion & { spec: ProgramSpec }>()({
    method: 'GET',
    address: '/v1/program-versions/:versionId',
  }),
  'programVersions:preview': route<{ versionId: string; start: string }, VersionPreview>()({
    method: 'GET',
    address: '/v1/program-versions/:versionId/preview',
    query: ({ start }) => ({ start }),
  }),

  'programSessions:list': route<{ programId?: string }, ProgramSession[]>()({
    method: 'GET',
    address: '/v1/program-sessions',
    query: ({ programId }) => ({ programId }),
  }),
  'programSessions:create': route<NewSession, ProgramSession>()({
    method: 'POST',
    address: '/v1/program-sessions',
    body: (session) => session,
  }),
  'programSessions:get': route<OfSession, ProgramSession>()({
    method: 'GET',
    address: '/v1/program-sessions/:sessionId',
  }),
  'programSessions:roster': route<OfSession, RosterEntry[]>()({
    method: 'GET',
    address: '/v1/program-sessions/:sessionId/roster',
  }),
  'programSessions:aggregate': route<OfSession, SessionAggregate>()({
    method: 'GET',
    address: '/v1/program-sessions/:sessionId/aggregate',
  }),
  'programSessions:update': route<SessionChange, object>()({
    method: 'PATCH',
    address: '/v1/program-sessions/:sessionId',
    headers: replaces,
    body: ({ title, endsOn, status, maxParticipants }) => ({
      title,
      endsOn,
      status,
      maxParticipants,
    }),
  }),
  'programSessions:removeEnrolment': route<OfSession & OfEnrolment, object>()({
    method: 'DELETE',
    address: '/v1/program-sessions/:sessionId/enrolments/:enrolmentId',
  }),
  'programSessions:setFollowers': route<OfSession & Replaces & { userIds: string[] }, object>()({
    method: 'PUT',
    address: '/v1/program-sessions/:sessionId/followers',
    headers: replaces,
    body: ({ userIds }) => ({ userIds }),
  }),
  'programSessions:offerVersion': route<OfSession & { versionId: string }, object>()({
    method: 'POST',
    address: '/v1/program-sessions/:sessionId/offer',
    body: ({ versionId }) => ({ versionId }),
  }),
  /** Sends the link to people and to all of some groups. */
  'programSessions:invite': route<
    OfSession & { userIds: string[]; groupIds: string[] },
    { invited: number }
  >()({
    method: 'POST',
    address: '/v1/program-sessions/:sessionId/invitations',
    body: ({ userIds, groupIds }) => ({ userIds, groupIds }),
  }),

  /** Invites the person; the same link gives the same enrolment. */
  'programLinks:join': route<{ token: string }, { id: string }>()({
    method: 'POST',
    address: '/v1/program-links/:token/join',
    enveloped: true,
  }),

  'programEnrolments:list': route<object, ProgramEnrolment[]>()({
    method: 'GET',
    address: '/v1/program-enrolments',
    enveloped: true,
  }),
  'programEnrolments:preview': route<OfEnrolment, EnrolmentPreview>()({
    method: 'GET',
    address: '/v1/program-enrolments/:enrolmentId/preview',
    enveloped: true,
  }),
  'programEnrolments:accept': route<OfEnrolment & JoinPayload, ProgramEnrolment>()({
    method: 'POST',
    address: '/v1/program-enrolments/:enrolmentId/accept',
    body: ({ cadences, baseline, shares }) => ({ cadences, baseline, shares }),
  }),
  'programEnrolments:decline': route<OfEnrolment, ProgramEnrolment>()({
    method: 'POST',
    address: '/v1/program-enrolments/:enrolmentId/decline',
  }),
  'programEnrolments:shares': route<OfEnrolment, EnrolmentShares>()({
    method: 'GET',
    address: '/v1/program-enrolments/:enrolmentId/shares',
  }),
  'programEnrolments:setShares': route<
    OfEnrolment & { shares: SharePayload[] },
    ProgramEnrolment
  >()({
    method: 'PUT',
    address: '/v1/program-enrolments/:enrolmentId/shares',
    body: ({ shares }) => ({ shares }),
  }),
  'programEnrolments:leave': route<OfEnrolment & { withdraw: boolean }, ProgramEnrolment>()({
    method: 'POST',
    address: '/v1/program-enrolments/:enrolmentId/leave',
    body: ({ withdraw }) => ({ withdraw }),
  }),
  'programEnrolments:offer': route<OfEnrolment, VersionOffer>()({
    method: 'GET',
    address: '/v1/program-enrolments/:enrolmentId/offer',
  }),
  /** With the number of the version that somebody has read about, they never answer to a newer one unseen. */
  'programEnrolments:acceptVersion': route<
    OfEnrolment & { keepMine: string[]; version?: number },
    ProgramEnrolment
  >()({
    method: 'POST',
    address: '/v1/program-enrolments/:enrolmentId/accept-version',
    body: ({ keepMine, version }) => ({ keepMine, version }),
  }),
  'programEnrolments:declineVersion': route<OfEnrolment & { version?: number }, ProgramEnrolment>()(
    {
      method: 'POST',
      address: '/v1/program-enrolments/:enrolmentId/decline-version',
      body: ({ version }) => ({ version }),
    },
  ),

  'programFollow:list': route<object, FollowShare[]>()({
    method: 'GET',
    address: '/v1/program-follows',
  }),
  'programFollow:get': route<{ shareId: string }, FollowView>()({
    method: 'GET',
    address: '/v1/program-follows/:shareId',
  }),
};
