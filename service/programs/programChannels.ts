import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../common/endpoints.ts';
import { refuse } from '../common/refusal.ts';

const later = () => refuse(501, 'There are no programmes yet.');

export const programChannels = {
  'programs:list': endpoint({ handle: later }),
  'programs:create': endpoint({ handle: later }),
  'programs:get': endpoint({ handle: later }),
  'programs:versions': endpoint({ handle: later }),
  'programs:update': endpoint({ handle: later }),
  'programs:saveDraft': endpoint({ handle: later }),
  'programs:publish': endpoint({ handle: later }),
  'programs:delete': endpoint({ handle: later }),
  'programVersions:get': endpoint({ handle: later }),
  'programVersions:preview': endpoint({ handle: later }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
