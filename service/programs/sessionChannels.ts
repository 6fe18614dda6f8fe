import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../common/endpoints.ts';
import { refuse } from '../common/refusal.ts';

const later = () => refuse(501, 'There are no programmes yet.');

export const sessionChannels = {
  'programSessions:list': endpoint({ handle: later }),
  'programSessions:create': endpoint({ handle: later }),
  'programSessions:get': endpoint({ handle: later }),
  'programSessions:roster': endpoint({ handle: later }),
  'programSessions:update': endpoint({ handle: later }),
  'programSessions:removeEnrolment': endpoint({ handle: later }),
  'programSessions:setFollowers': endpoint({ handle: later }),
  'programSessions:invite': endpoint({ handle: later }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
