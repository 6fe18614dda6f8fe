import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { seeing } from '../access.ts';
import { changedEnrolment } from '../enrolments.ts';
import { acceptVersion, declineVersion, offerOf, offerVersion } from './offers.ts';

export const offerChannels = {
  'programSessions:offerVersion': endpoint({
    body: v.object({ versionId: v.string() }),
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        offerVersion(call.service, session, call.body.versionId),
      ),
  }),
  'programEnrolments:offer': endpoint({
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) =>
        offerOf(call.service, enrolment),
      ),
  }),
  'programEnrolments:acceptVersion': endpoint({
    body: v.object({ keepMine: v.array(v.string()) }),
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) => {
        const { service, body } = call;
        return (
          acceptVersion(service, enrolment, body.keepMine) ??
          changedEnrolment(service, enrolment.id)
        );
      }),
  }),
  'programEnrolments:declineVersion': endpoint({
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) => {
        const { service } = call;
        return declineVersion(service, enrolment) ?? changedEnrolment(service, enrolment.id);
      }),
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
