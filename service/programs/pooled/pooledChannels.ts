import type { programRoutes } from '#lib/programs/channels.ts';
import { endpoint, type Endpoints } from '../../common/endpoints.ts';
import { seeing } from '../access.ts';
import { withPlayed } from '../played/playedClass.ts';
import { aggregateOf } from './aggregate.ts';

export const pooledChannels = {
  'programSessions:aggregate': endpoint({
    handle: (call) =>
      seeing(call, 'session', call.params.sessionId, (session) =>
        aggregateOf(call.service, withPlayed(call.service, session)),
      ),
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
