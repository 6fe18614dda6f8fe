import { graphic } from '@dovrane/ui/icons/fileKind.ts';
import type { Making } from '#lib/area/making.ts';

export const graphicMakings: readonly Making[] = [
  { labelKey: 'sketch.new', titleKey: 'sketch.untitled', icon: graphic, kind: 'dvg' },
];
