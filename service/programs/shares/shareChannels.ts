import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, reply, type Endpoints } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';
import { seeing } from '../access.ts';
import { changedEnrolment } from '../enrolments.ts';
import { playFollowed } from '../played/playedClass.ts';
import { keepShares, sharesBody } from '../storeShares.ts';
import { followsOf, followView } from './follow.ts';
import { sharesOf } from './shares.ts';

const NOT_JOINED = refuse(409, 'They do not take part.', { reason: 'not_joined' });

export const shareChannels = {
  'programEnrolments:shares': endpoint({
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) =>
        sharesOf(call.service, enrolment),
      ),
  }),
  'programEnrolments:setShares': endpoint({
    body: v.object({ shares: sharesBody }),
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) => {
        const { service, body } = call;
        if (enrolment.status !== 'active') return NOT_JOINED;
        keepShares(service, enrolment, body.shares);
        return changedEnrolment(service, enrolment.id);
      }),
  }),
  'programFollow:list': endpoint({
    handle({ service, account }) {
      playFollowed(service, account.id);
      return reply(followsOf(service, account.id));
    },
  }),
  'programFollow:get': endpoint({
    handle(call) {
      playFollowed(call.service, call.account.id);
      return seeing(call, 'share', call.params.shareId, (share) => followView(call.service, share));
    },
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
