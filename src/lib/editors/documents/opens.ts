import type { ArtifactViews, EditorKind } from '#lib/area/artifactViews.ts';

const document = {
  mode: 'edit',
  kind: 'document',
  reads: [null],
  writes: null,
  room: false,
  review: true,
  path: '/documents',
  name: 'Documents',
  load: () => import('./stage.ts'),
} as const satisfies Omit<EditorKind, 'id'>;

export const documentViews: ArtifactViews = {
  editors: [
    { ...document, id: 'docx', engine: 'doc', outline: 'sheet', hasRibbon: true },
    { ...document, id: 'md' },
  ],
  panelViews: [{ of: 'wordDocument', outline: 'sheet', load: () => import('./panelView.ts') }],
};
