import { createRequire } from 'node:module';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type Stemmers from 'snowball-stemmers';

const NAMES: Readonly<Record<Locale, string>> = {
  en: 'english',
  fr: 'french',
  de: 'german',
  it: 'italian',
  es: 'spanish',
  pt: 'portuguese',
};

/** A text has few words that are not in it twice, and the next one mostly has the same. */
const MOST_KEPT = 20_000;

const stemmers = new Map<Locale, (word: string) => string>();

/** What the forms of a word have in common: "pay" of "pays", "ill" of "illness". */
export function stemOf(word: string, language: Locale): string {
  const stem = stemmers.get(language) ?? newStemmer(language);
  stemmers.set(language, stem);
  return stem(word);
}

function newStemmer(language: Locale): (word: string) => string {
  // With the first search, as it holds the rules of all languages: the start does without them.
  const load: (name: string) => typeof Stemmers = createRequire(import.meta.url);
  const stemmer = load('snowball-stemmers').newStemmer(NAMES[language]);
  const known = new Map<string, string>();
  return (word) => {
    let stem = known.get(word);
    if (stem === undefined) {
      stem = stemmer.stem(word);
      if (known.size >= MOST_KEPT) known.clear();
      known.set(word, stem);
    }
    return stem;
  };
}
