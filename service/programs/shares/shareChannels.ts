import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';

const later = () => refuse(501, 'Nobody can follow participants yet.');

export const shareChannels = {
  'programEnrolments:shares': endpoint({ handle: later }),
  'programEnrolments:setShares': endpoint({ handle: later }),
  'programFollow:list': endpoint({ handle: later }),
  'programFollow:get': endpoint({ handle: later }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
