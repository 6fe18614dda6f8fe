import { programStart } from '@dovrane/engines/goals/programStart.ts';
import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import {
  LONGEST_PROGRAM_TITLE,
  MOST_PARTICIPANTS,
  SESSION_MODES,
  SESSION_STATUSES,
} from '#lib/programs/records.ts';
import { endpoint, reply, type Endpoints } from '../common/endpoints.ts';
import { notFound } from '../common/refusal.ts';
import { see, seeing } from './access.ts';
import { sendInvitations } from './invitations.ts';
import {
  changeSession,
  makeSession,
  removeParticipant,
  rosterOf,
  setFollowers,
  wireSession,
} from './sessions.ts';
import { withPlayed } from './played/playedClass.ts';
import { readSessions } from './stored.ts';

const title = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(LONGEST_PROGRAM_TITLE));
const maxParticipants = v.pipe(
  v.number(),
  v.integer(),
  v.minValue(1),
  v.maxValue(MOST_PARTICIPANTS),
);
const ids = v.pipe(v.array(v.string()), v.maxLength(MOST_PARTICIPANTS));

export const sessionChannels = {
  'programSessions:list': endpoint({
    query: v.object({ programId: v.optional(v.string()) }),
    handle({ service, account, query: { programId } }) {
      if (programId !== undefined && !see(service, account.id, 'program', programId))
        return notFound('program');
      const sessions = readSessions(service, programId ? { programId } : { leaderId: account.id });
      return reply(sessions.map((session) => wireSession(service, withPlayed(service, session))));
    },
  }),
  'programSessions:create': endpoint({
    body: v.object({
      programId: v.string(),
      title,
      versionId: v.string(),
      mode: v.picklist(SESSION_MODES),
      startsOn: programStart,
      endsOn: v.optional(programStart),
      maxParticipants,
    }),
    handle: (call) =>
      seeing(call, 'program', call.body.programId, (program) =>
        makeSession(call.service, program, call.body),
      ),
  }),
  'programSessions:get': endpoint({
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        wireSession(call.service, withPlayed(call.service, session)),
      ),
  }),
  'programSessions:roster': endpoint({
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        rosterOf(call.service, withPlayed(call.service, session)),
      ),
  }),
  'programSessions:update': endpoint({
    body: v.object({
      title: v.optional(title),
      endsOn: v.optional(v.nullable(programStart)),
      status: v.optional(v.picklist(SESSION_STATUSES)),
      maxParticipants: v.optional(maxParticipants),
    }),
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        changeSession(call.service, session, call, call.body),
      ),
  }),
  'programSessions:removeEnrolment': endpoint({
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        removeParticipant(call.service, session, call.params.enrolmentId),
      ),
  }),
  'programSessions:setFollowers': endpoint({
    body: v.object({ userIds: ids }),
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        setFollowers(call.service, session, call, call.body.userIds),
      ),
  }),
  'programSessions:invite': endpoint({
    body: v.object({ userIds: ids, groupIds: ids }),
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        sendInvitations(call.service, session, call.body),
      ),
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
