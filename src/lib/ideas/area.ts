import type { Area } from '#lib/area/area.ts';
import type { ideaRoutes } from './channels.ts';
import type french from './texts/fr.ts';

export interface Ideas {
  texts: typeof french;
  channels: typeof ideaRoutes;
}

/** Small next steps that the service suggests. */
export const ideas: Area<Ideas> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: { 'ideas:list': 'api', 'ideas:dismiss': 'api' },
    rows: async () => (await import('./channels.ts')).ideaRoutes,
  },
};
