import { verticalsRoutes } from '#lib/bridge/channels/verticals.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { workspaceOf } from '../settings/workspace.ts';

/** Consultations, and the modules for other trades. */
export const careArea: Area = {
  channels: answerChannels(verticalsRoutes, {
    'verticals:list': endpoint({
      // This service carries no module for a trade.
      handle: ({ account }) =>
        reply({ verticals: [], canAdminister: workspaceOf(account.id).administers }),
    }),
  }),
};
