import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { de } from './words/de.ts';
import { en } from './words/en.ts';
import { es } from './words/es.ts';
import { fr } from './words/fr.ts';
import { it } from './words/it.ts';
import { pt } from './words/pt.ts';

/** A project whose files answer questions. */
export interface SchoolTrip {
  name: string;
  description: string;
  customInstructions: string;
  handbook: { title: string; sections: readonly { heading: string; text: string }[] };
  /** Both in Markdown. */
  letter: { title: string; text: string };
  notes: { title: string; text: string };
  /** The question that a new account proposes to ask. */
  proposed: string;
  /** As people ask them, each with words that stand where the answer is. */
  questions: readonly (readonly [question: string, answer: string])[];
}

export const SCHOOL_TRIP: Readonly<Record<Locale, SchoolTrip>> = { en, fr, it, de, es, pt };
