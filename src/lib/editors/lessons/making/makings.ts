import { flow } from '@dovrane/ui/icons/fileKind.ts';
import type { Making } from '#lib/area/making.ts';

export const lessonMakings: readonly Making[] = [
  {
    labelKey: 'artifacts.newFlow',
    titleKey: 'artifacts.untitledFlow',
    icon: flow,
    kind: 'dvf',
    asks: () => import('./FlowTemplateDialog.svelte'),
  },
];
