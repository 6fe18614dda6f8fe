import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';
import { seeing } from '../access.ts';
import { changedEnrolment } from '../enrolments.ts';
import type { StoredEnrolment } from '../stored.ts';
import { acceptVersion, declineVersion, offerOf, offerVersion } from './offers.ts';

const OTHER_OFFER = refuse(409, 'Another version is offered by now.', { reason: 'offer_changed' });

/** Whether somebody answers to a version that is not the one they are asked about now. */
const isOther = ({ offered }: StoredEnrolment, version: number | undefined): boolean =>
  offered !== null && version !== undefined && version !== offered;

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
        const { keepMine, version } = body;
        if (isOther(enrolment, version)) return OTHER_OFFER;
        return (
          acceptVersion(service, enrolment, keepMine) ?? changedEnrolment(service, enrolment.id)
        );
      }),
  }),
  'programEnrolments:declineVersion': endpoint({
    body: v.optional(v.object({ version: v.optional(v.number()) })),
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) => {
        const { service, body } = call;
        if (isOther(enrolment, body?.version)) return OTHER_OFFER;
        return declineVersion(service, enrolment) ?? changedEnrolment(service, enrolment.id);
      }),
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
