import type { Area } from '#lib/area/area.ts';
import { collabEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Collab {
  texts: typeof french;
  events: typeof collabEvents;
}

/** What several people and agents write together, and what they say about it. */
export const collab: Area<Collab> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  events: collabEvents,
};
