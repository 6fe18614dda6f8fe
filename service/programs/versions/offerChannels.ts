import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';
import { seeing } from '../access.ts';
import { changedEnrolment } from '../enrolments.ts';
import { acceptVersion, declineVersion, offerOf, offerVersion } from './offers.ts';

const OTHER_OFFER = refuse(409, 'Another version is offered by now.', { reason: 'offer_changed' });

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
    body: v.object({ keepMine: v.array(v.string()), version: v.optional(v.number()) }),
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) => {
        const { service, body } = call;
        const { keepMine, version = enrolment.offered } = body;
        if (version !== enrolment.offered) return OTHER_OFFER;
        return (
          acceptVersion(service, enrolment, keepMine) ?? changedEnrolment(service, enrolment.id)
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
