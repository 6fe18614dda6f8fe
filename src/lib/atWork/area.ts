import type { Area } from '#lib/area/area.ts';
import type french from './texts/fr.ts';

export interface AtWork {
  texts: typeof french;
}

/** The agents that work for the person right now, and what they tell. */
export const atWork: Area<AtWork> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
};
