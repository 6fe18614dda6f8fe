import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const artifactViews: ArtifactViews = {
  editors: [
    {
      id: 'html',
      mode: 'read',
      kind: 'html',
      reads: [null],
      writes: false,
      room: false,
      review: false,
      path: '/pages',
      name: 'Pages',
      load: () => import('./webPage/stage.ts'),
    },
  ],
  panelViews: [
    ...['image', 'video', 'audio', 'model3d'].map((of) => ({
      of,
      load: () => import('./media/panelView.ts'),
    })),
    { of: 'html', load: () => import('./webPage/panelView.ts') },
  ],
};
