import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { texts as checkTexts } from '../checks/index.ts';
import type checks from '../checks/texts/fr.ts';
import { texts as dataTexts } from '../data/index.ts';
import type data from '../data/texts/fr.ts';
import { texts as mediaTexts } from '../media/index.ts';
import type media from '../media/texts/fr.ts';
import { texts as layoutTexts } from '../layouts/index.ts';
import type layouts from '../layouts/texts/fr.ts';
import { texts as structureTexts } from '../structure/index.ts';
import type structure from '../structure/texts/fr.ts';
import type french from './fr.ts';

export type BlockEditorTexts =
  typeof french | typeof checks | typeof layouts | typeof media | typeof data | typeof structure;

/** What the editors of blocks say; it comes with the first of them. Each family of blocks hands in its own. */
export const blockTexts: readonly AreaTexts[] = [
  {
    fr: () => import('./fr.ts'),
    en: () => import('./en.ts'),
    de: () => import('./de.ts'),
    it: () => import('./it.ts'),
    es: () => import('./es.ts'),
    pt: () => import('./pt.ts'),
  },
  checkTexts,
  mediaTexts,
  dataTexts,
  layoutTexts,
  structureTexts,
];
