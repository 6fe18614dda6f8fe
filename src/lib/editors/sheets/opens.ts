import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const sheetViews: ArtifactViews = {
  editors: [
    {
      id: 'xlsx',
      mode: 'edit',
      kind: 'document',
      reads: [null],
      writes: null,
      room: true,
      review: false,
      path: '/sheets',
      name: 'Sheets',
      outline: 'cells',
      load: () => import('./stage.ts'),
    },
  ],
  panelViews: [{ of: 'spreadsheet', outline: 'cells', load: () => import('./panelView.ts') }],
};
