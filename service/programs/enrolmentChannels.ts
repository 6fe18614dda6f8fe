import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../common/endpoints.ts';
import { refuse } from '../common/refusal.ts';

const later = () => refuse(501, 'There are no programmes yet.');

export const enrolmentChannels = {
  'programLinks:join': endpoint({ handle: later }),
  'programEnrolments:list': endpoint({ handle: later }),
  'programEnrolments:preview': endpoint({ handle: later }),
  'programEnrolments:accept': endpoint({ handle: later }),
  'programEnrolments:decline': endpoint({ handle: later }),
  'programEnrolments:leave': endpoint({ handle: later }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
