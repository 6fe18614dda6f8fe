import type { Area } from '#lib/area/area.ts';
import { speechAtStart } from './availability.ts';
import type { speechRoutes } from './channels.ts';
import type { SpeechAvailability } from './speechOff.ts';
import type french from './texts/fr.ts';

export interface Speech {
  texts: typeof french;
  channels: typeof speechRoutes;
  atStart: { speech: SpeechAvailability | null };
}

/** What is said into a microphone, and what is read aloud. */
export const speech: Area<Speech> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: { 'speech:availability': 'api' },
    // Every page asks it at its start.
    sharedRows: async () => (await import('./channels.ts')).speechRoutes,
  },
  atStart: { speech: speechAtStart },
};
