import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, reply, type Endpoints } from '../common/endpoints.ts';
import { accept, joinBody } from './accept.ts';
import { isRefusal, seeing } from './access.ts';
import { decline, leave, openLink, previewFor, wireEnrolment } from './enrolments.ts';
import { readEnrolments } from './stored.ts';

export const enrolmentChannels = {
  'programLinks:join': endpoint({
    handle({ service, account, params: { token } }) {
      const opened = openLink(service, account.id, token);
      return isRefusal(opened) ? opened : reply(opened);
    },
  }),
  'programEnrolments:list': endpoint({
    handle: ({ service, account }) =>
      reply(
        readEnrolments(service, { accountId: account.id }).map((enrolment) =>
          wireEnrolment(service, enrolment),
        ),
      ),
  }),
  'programEnrolments:preview': endpoint({
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) =>
        previewFor(call.service, enrolment),
      ),
  }),
  'programEnrolments:accept': endpoint({
    body: joinBody,
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) =>
        accept(call.service, enrolment, call.body),
      ),
  }),
  'programEnrolments:decline': endpoint({
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) =>
        decline(call.service, enrolment),
      ),
  }),
  'programEnrolments:leave': endpoint({
    body: v.object({ withdraw: v.boolean() }),
    handle: (call) =>
      seeing(call, 'enrolment', call.params.enrolmentId, (enrolment) =>
        leave(call.service, enrolment, call.body.withdraw),
      ),
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
