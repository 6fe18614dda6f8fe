import { sheet } from '@dovrane/ui/icons/fileKind.ts';
import type { Making } from '#lib/area/making.ts';

export const sheetMakings: readonly Making[] = [
  {
    labelKey: 'sheets.new',
    titleKey: 'sheets.untitled',
    icon: sheet,
    kind: 'document',
    format: 'xlsx',
  },
];
