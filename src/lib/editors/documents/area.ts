import type { Area } from '#lib/area/area.ts';
import type french from './texts/fr.ts';

export interface Documents {
  texts: typeof french;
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
  stages: ['docx', 'md'].map((format) => ({ format, load: () => import('./stage.ts') })),
  fileViews: [{ of: 'wordDocument', load: () => import('./DocumentEditor.svelte') }],
  panelViews: [{ of: 'wordDocument', load: () => import('./panelView.ts') }],
};
