import type { Area } from '#lib/area/area.ts';
import type french from './texts/fr.ts';

export interface Video {
  texts: typeof french;
}

/** Films, which are cut and titled on the device. */
export const video: Area<Video> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
};
