import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const deckViews: ArtifactViews = {
  editors: [
    {
      id: 'dvp',
      mode: 'edit',
      kind: 'dvp',
      reads: ['current/presentation.dvo', 'presentation.json'],
      writes: 'current/presentation.dvo',
      room: true,
      engine: 'deck',
      review: true,
      path: '/slides',
      name: 'Slides',
      load: () => import('./stage.ts'),
    },
  ],
  panelViews: [
    { of: 'dvp', load: () => import('./panel/panelView.ts') },
    { of: 'presentation', load: () => import('./panelView.ts') },
  ],
};
