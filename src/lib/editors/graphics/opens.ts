import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const graphicViews: ArtifactViews = {
  editors: [
    {
      id: 'dvg',
      mode: 'edit',
      kind: 'dvg',
      turns: 'image',
      reads: ['canvas.json'],
      writes: 'canvas.json',
      room: false,
      review: false,
      path: '/graphic',
      name: 'Graphic',
      outline: 'slide',
      load: () => import('./stage.ts'),
    },
  ],
  panelViews: [{ of: 'dvg', outline: 'slide', load: () => import('./panelView.ts') }],
};
