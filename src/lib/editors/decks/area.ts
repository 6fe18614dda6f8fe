import type { Area } from '#lib/area/area.ts';
import type { EditorTexts } from './editing/texts/editorTexts.ts';
import type { packageHandlers } from './packageHandlers.ts';
import type french from './texts/fr.ts';

export interface Decks {
  texts: typeof french | EditorTexts;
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
  stages: [{ format: 'dvp', load: () => import('./stage.ts') }],
  panelViews: [
    { of: 'dvp', load: () => import('./panel/panelView.ts') },
    { of: 'presentation', load: () => import('./panelView.ts') },
  ],
  makes: async () => (await import('./makings.ts')).deckMakings,
  fileViews: [{ of: 'presentation', load: () => import('./viewer/PresentationFile.svelte') }],
};
