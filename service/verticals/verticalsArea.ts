import { verticalsRoutes } from '#lib/bridge/channels/verticals.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import type { Area } from '../common/service.ts';

const channels = answerChannels(verticalsRoutes, {
  'verticals:list': endpoint({
    // This service carries no module for a trade.
    handle: () => reply({ verticals: [], canAdminister: false }),
  }),
});

export const verticalsArea: Area = { open: () => ({ channels }) };
