import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_GOALS, DEP_PROGRAMS, depFollow, depProgramSession } from '#lib/core/loadKeys.ts';

export const programEvents = {
  /** A programme of the person's own, or one of its versions. */
  'program.changed': liveEvent({ schema: v.object({}), stale: () => [DEP_PROGRAMS] }),
  /** A session that the person leads: what somebody set, who joined or left. */
  'program.session': liveEvent({
    schema: v.object({ sessionId: aboutSchema }),
    stale: ({ sessionId }) => [depProgramSession(sessionId), DEP_PROGRAMS],
  }),
  /** The person's own part in one: an invitation, a new version. */
  'program.enrolment': liveEvent({ schema: v.object({}), stale: () => [DEP_GOALS] }),
  /** What a participant shares with the person, or what they logged of it. */
  'program.follow': liveEvent({
    schema: v.object({ shareId: aboutSchema }),
    stale: ({ shareId }) => [depFollow(shareId), DEP_PROGRAMS],
  }),
};
