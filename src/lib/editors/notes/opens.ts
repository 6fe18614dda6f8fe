import type { ArtifactViews } from '#lib/area/artifactViews.ts';

export const notesViews: ArtifactViews = {
  editors: [
    {
      id: 'notes',
      mode: 'edit',
      kind: 'notes',
      reads: ['notes.json'],
      writes: false,
      room: true,
      review: false,
      path: '/notes',
      name: 'Notes',
      load: () => import('./stage.ts'),
    },
  ],
};
