import type { Area } from '#lib/area/area.ts';
import type { deckRoutes, DesktopPackages } from './channels.ts';
import type { CardTexts } from './editing/blocks/texts/cardTexts.ts';
import type { FieldTexts } from './editing/blocks/texts/fieldTexts.ts';
import type { RuleTexts } from './editing/rules/texts/ruleTexts.ts';
import type { EditorTexts } from './editing/texts/editorTexts.ts';
import type { packageHandlers } from './packageHandlers.ts';
import type french from './texts/fr.ts';

export interface Decks {
  texts: typeof french | EditorTexts | CardTexts | FieldTexts | RuleTexts;
  channels: typeof packageHandlers & typeof deckRoutes & DesktopPackages;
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
    classes: { 'dvp:open': 'both', 'dvp:close': 'desktop-only', 'presentation:edit': 'api' },
    rows: async () => (await import('./channels.ts')).deckRoutes,
    handlers: async () => (await import('./packageHandlers.ts')).packageHandlers,
  },
  viewers: [{ key: 'presentation', view: () => import('./viewer/PresentationViewer.svelte') }],
  kinds: [
    {
      kind: 'dvp',
      labelKey: 'common.presentation',
      glyph: 'slides',
      hue: 'slides',
      isVersioned: true,
      hasCover: true,
      filter: { labelKey: 'artifacts.filterPresentations', place: 1 },
      category: 'deck',
      exports: ['pptx', 'scorm2004', 'scorm12', 'cmi5', 'html_standalone'],
      exportGroup: 'decks',
      download: 'pptx',
    },
  ],
  opens: async () => (await import('./opens.ts')).deckViews,
  makes: async () => (await import('./makings.ts')).deckMakings,
  slideView: () => import('./LaidOutSlide.svelte'),
  fileViews: [{ of: 'presentation', load: () => import('./viewer/PresentationFile.svelte') }],
};
