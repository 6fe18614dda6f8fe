import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { refuse } from '../../common/refusal.ts';

const later = () => refuse(501, 'New versions cannot be offered yet.');

export const offerChannels = {
  'programSessions:offerVersion': endpoint({ handle: later }),
  'programEnrolments:offer': endpoint({ handle: later }),
  'programEnrolments:acceptVersion': endpoint({ handle: later }),
  'programEnrolments:declineVersion': endpoint({ handle: later }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
