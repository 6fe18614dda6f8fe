import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';

const later = () => refuse(501, 'Sessions have no figures yet.');

export const pooledChannels = {
  'programSessions:aggregate': endpoint({ handle: later }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
