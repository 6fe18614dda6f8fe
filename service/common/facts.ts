import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { searchText, wordsOf } from './searchText.ts';
import { sentencesOf } from './sentences.ts';
import { isSmallWord } from './smallWords.ts';

// What can be asked about a text without a language model: its sentences, and the words that tell most in them.

/** A sentence that says something by itself, with the words that could be asked for, the best first. */
export interface Fact<Stretch extends { text: string }> {
  sentence: string;
  gaps: readonly string[];
  stretch: Stretch;
}

const SHORTEST = 30;
const LONGEST = 240;
const FEWEST_WORDS = 5;
/** Beside the right one. */
export const WRONG_CHOICES = 3;

/** In the order of the text, each once. */
export function factsIn<Stretch extends { text: string }>(
  stretches: readonly Stretch[],
  locale: Locale,
): Fact<Stretch>[] {
  const known = new Set<string>();
  return stretches.flatMap((stretch) =>
    stretch.text.split('\n').flatMap((line) =>
      sentencesOf(line).flatMap((sentence): Fact<Stretch>[] => {
        const plain = searchText(sentence);
        if (known.has(plain) || !saysSomething(sentence, locale)) return [];
        known.add(plain);
        const gaps = gapsIn(sentence, locale);
        return gaps.length > 0 ? [{ sentence, gaps, stretch }] : [];
      }),
    ),
  );
}

/** One that begins with "this" or "she" is only understood after the one before. */
function saysSomething(sentence: string, locale: Locale): boolean {
  const [first = '', ...others] = wordsOf(sentence);
  const isWhole = /[.!…]["»”)]*$/u.test(sentence) && !/\{\{|\?/.test(sentence);
  const isFitting = sentence.length >= SHORTEST && sentence.length <= LONGEST;
  return isWhole && isFitting && others.length >= FEWEST_WORDS && !POINTS_BACK[locale].test(first);
}

const POINTS_BACK: Readonly<Record<Locale, RegExp>> = {
  en: /^(this|that|these|those|it|they|he|she|his|her|its|their|but|and|so|then|here|there|such|both)$/,
  fr: /^(ce|cet|cette|ces|cela|ceci|c|il|elle|ils|elles|son|sa|ses|leur|leurs|mais|et|donc|puis|ainsi|y|celui|celle)$/,
  de: /^(dies|diese|dieser|dieses|diesem|diesen|das|es|er|sie|sein|seine|ihr|ihre|aber|und|also|dann|dort|so|damit|dabei)$/,
  it: /^(questo|questa|questi|queste|quello|esso|essa|essi|lui|lei|loro|suo|sua|ma|e|quindi|poi|cosi)$/,
  es: /^(este|esta|estos|estas|esto|ese|esa|eso|el|ella|ellos|ellas|su|sus|pero|y|entonces|luego|asi)$/,
  pt: /^(este|esta|estes|estas|isto|esse|essa|isso|ele|ela|eles|elas|seu|sua|seus|mas|e|entao|assim)$/,
};

const TERM = /\p{L}[\p{L}\p{M}]*(?:-\p{L}[\p{L}\p{M}]*)*|\d+(?:[.,’'\u00a0\u202f]\d+)*/gu;
const LEAST_LETTERS = 4;

/** Numbers and names tell most, then long words. What stands there twice would give itself away. */
export function gapsIn(sentence: string, locale: Locale): string[] {
  const found = Array.from(sentence.matchAll(TERM), ({ 0: term, index }) => ({ term, index }));
  const all = found.map(({ term }) => searchText(term));
  return found
    .flatMap(({ term, index }, at) => {
      const plain = all[at] ?? '';
      const isNumber = /^\d/.test(term);
      const isOnce = all.filter((one) => one === plain).length === 1;
      const tells = isNumber || (term.length >= LEAST_LETTERS && !isSmallWord(plain, locale));
      if (!tells || !isOnce) return [];
      const isName = index > 0 && /^\p{Lu}/u.test(term);
      return {
        term,
        weight: (isNumber ? 4 : 0) + (isName ? 3 : 0) + Math.min(term.length, 14) / 7,
      };
    })
    .toSorted((one, other) => other.weight - one.weight)
    .map(({ term }) => term);
}

/** The word itself, not the same letters within another. */
export function withGap(sentence: string, answer: string, gap: string): string {
  const place = Array.from(sentence.matchAll(TERM)).find(([term]) => term === answer)?.index;
  if (place === undefined) return sentence;
  return sentence.slice(0, place) + gap + sentence.slice(place + answer.length);
}

/** Other answers that could be meant: numbers beside a number, words of a similar length beside a word. */
export function alike(answer: string, others: readonly string[]): string[] {
  const isNumber = (term: string) => /^\d/.test(term);
  const distance = (term: string) => Math.abs(term.length - answer.length);
  const distinct = new Map(others.map((term) => [searchText(term), term]));
  distinct.delete(searchText(answer));
  return [...distinct.values()]
    .filter((term) => isNumber(term) === isNumber(answer))
    .toSorted((one, other) => distance(one) - distance(other))
    .slice(0, WRONG_CHOICES);
}
