import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const lessonViews: ArtifactViews = {
  editors: [
    {
      id: 'dvf',
      mode: 'edit',
      kind: 'dvf',
      reads: ['current/flow.json', 'current/flow.dvo'],
      writes: 'current/flow.json',
      room: true,
      engine: 'flow',
      review: true,
      path: '/flow',
      name: 'Flow',
      load: () => import('./stage.ts'),
    },
  ],
  panelViews: [{ of: 'dvf', load: () => import('./panelView.ts') }],
};
