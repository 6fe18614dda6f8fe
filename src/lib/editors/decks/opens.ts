import { present } from '@dovrane/ui/icons/roles.ts';
import type { ArtifactViews } from '#lib/area/artifactViews.ts';
import { translate } from '#lib/core/translate.svelte.ts';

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
      hasRibbon: true,
      outline: 'slide',
      main: () => ({ label: translate('common.present'), icon: present }),
      load: () => import('./stage.ts'),
    },
  ],
  panelViews: [
    { of: 'dvp', outline: 'slide', load: () => import('./panel/panelView.ts') },
    { of: 'presentation', outline: 'slide', load: () => import('./panelView.ts') },
  ],
};
