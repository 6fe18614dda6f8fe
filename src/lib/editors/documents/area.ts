import type { Area } from '#lib/area/area.ts';
import type { RibbonTexts } from './stageTexts.ts';
import type french from './texts/fr.ts';
import type { WritingTexts } from './writingTexts.ts';

export interface Documents {
  texts: typeof french | WritingTexts | RibbonTexts;
}

/** Documents of office programs, as pages. */
export const documents: Area<Documents> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  opens: async () => (await import('./opens.ts')).documentViews,
  makes: async () => (await import('./makings.ts')).documentMakings,
  fileViews: [{ of: 'wordDocument', load: () => import('./DocumentEditor.svelte') }],
};
