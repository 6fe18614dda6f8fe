import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { de } from './words/de.ts';
import { en } from './words/en.ts';
import { es } from './words/es.ts';
import { fr } from './words/fr.ts';
import { it } from './words/it.ts';
import { pt } from './words/pt.ts';

/** What the files of a new library say. */
export interface LibraryWords {
  party: {
    folder: string;
    letter: { title: string; text: string };
    /** The first row names the columns. */
    table: { title: string; rows: readonly (readonly string[])[] };
    poster: { title: string; lines: readonly [name: string, when: string, what: string] };
    checklist: { title: string; points: readonly string[] };
  };
  school: {
    folder: string;
    tides: { title: string; text: string };
    /** Both are spoken in English. */
    film: string;
    recording: string;
    model: string;
  };
  cafe: {
    folder: string;
    phrases: { title: string; hint: string };
    cards: { title: string; hint: string };
    /** In the order of `foreignPhrases`. */
    said: readonly string[];
  };
}

export const LIBRARY_WORDS: Readonly<Record<Locale, LibraryWords>> = { en, fr, it, de, es, pt };

const ITALIAN = [
  'Buongiorno!',
  'Un caffè, per favore.',
  'Il conto, per favore.',
  'Quanto costa?',
  'Dov’è la stazione?',
  'Grazie mille!',
];
const SPANISH = [
  '¡Buenos días!',
  'Un café, por favor.',
  'La cuenta, por favor.',
  '¿Cuánto cuesta?',
  '¿Dónde está la estación?',
  '¡Muchas gracias!',
];

/** The phrases in the language that the first project practises. */
export const foreignPhrases = (locale: Locale) => (locale === 'it' ? SPANISH : ITALIAN);
