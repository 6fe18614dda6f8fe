import { route, type ChannelTypes } from '#lib/bridge/channels/route.ts';

export const deckRoutes = {
  /** The deck in which a presentation that is a file is edited; the file stays as it is. */
  'presentation:edit': route<{ artifactId: string }, { id: string }>()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/deck',
  }),
};

export interface DesktopPackages {
  /** Lets go of a package that "dvp:open" has opened. */
  'dvp:close': ChannelTypes<{ sessionId: string }, void>;
}
