import type { Area } from '#lib/area/area.ts';
import type french from './texts/fr.ts';

export interface Notes {
  texts: typeof french;
}

/**
 * Shows how an editor for a new kind of file is made, in which several people write at once: this folder, its document
 * in `engines/notes/`, its room in `service/notes/`, and a line in both lists of areas. It is open at /gallery/notes.
 * A kind that people make and find in their library also hands in `kinds` and `makes`.
 */
export const notes: Area<Notes> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  opens: async () => (await import('./opens.ts')).notesViews,
};
