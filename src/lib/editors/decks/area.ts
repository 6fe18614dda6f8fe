import type { Area } from '#lib/area/area.ts';
import type { PlayerTexts } from './player/playerTexts.ts';
import type { packageHandlers } from './packageHandlers.ts';
import type french from './texts/fr.ts';

export interface Decks {
  texts: typeof french | PlayerTexts;
  channels: typeof packageHandlers;
}

/** Presentations: decks of slides, which play. */
export const decks: Area<Decks> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: { 'dvp:open': 'both' },
    handlers: async () => (await import('./packageHandlers.ts')).packageHandlers,
  },
  viewers: [{ key: 'presentation', view: () => import('./viewer/PresentationViewer.svelte') }],
  panelViews: [{ of: 'presentation', load: () => import('./panelView.ts') }],
  fileViews: [{ of: 'presentation', load: () => import('./viewer/PresentationFile.svelte') }],
};
