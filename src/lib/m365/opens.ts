import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const linkViews: ArtifactViews = {
  panelViews: [
    {
      of: 'm365_link',
      load: async () => (await import('./link/bringLinkView.ts')).bringLinkView(),
    },
  ],
};
