import { slides } from '@dovrane/ui/icons/fileKind.ts';
import type { Making } from '#lib/area/making.ts';

export const deckMakings: readonly Making[] = [
  { labelKey: 'decks.new', titleKey: 'decks.untitled', icon: slides, kind: 'dvp' },
];
