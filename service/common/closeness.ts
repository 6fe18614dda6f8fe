import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { wordsOf } from './searchText.ts';
import { sentencesOf } from './sentences.ts';
import { isSmallWord, languagesOf } from './smallWords.ts';
import { stemOf } from './stems.ts';

/** A word that tells what is asked, and what its forms have in common in each language that it may be in. */
export interface AskedWord {
  word: string;
  stems: readonly { stem: string; language: Locale }[];
}

interface CountedWord extends AskedWord {
  /** How many texts have it. */
  count: number;
}

/** A word of a question, and how much it says of what is asked. */
export interface WeighedWord extends AskedWord {
  weight: number;
}

/** What a question asks for, without "who" and "the". `more` are words that it is marked with. */
export function askedWords(
  question: string,
  most: number,
  more: readonly string[] = [],
): AskedWord[] {
  const said = wordsOf(question);
  const languages = languagesOf(said);
  const telling = said.filter((word) => !languages.some((language) => isSmallWord(word, language)));
  const words = new Map<string, AskedWord>();
  for (const word of [...[...new Set(telling)].slice(0, most), ...more]) {
    const stems = languages.map((language) => ({ stem: stemOf(word, language), language }));
    const form = stems.map(({ stem }) => stem).join(' ');
    if (!words.has(form)) words.set(form, { word, stems });
  }
  return [...words.values()];
}

/** Rare words say most. `all` is how many texts there are. */
export const weighed = (words: readonly CountedWord[], all: number): WeighedWord[] =>
  words.map(({ count, ...word }) => ({
    ...word,
    weight: Math.log((all + 1) / Math.max(1, count)),
  }));

/** The rarest words of a question, as many as bring along no more texts than can be compared. */
export function tellingOf(words: readonly CountedWord[], most: number): CountedWord[] {
  const rarest = words
    .filter(({ count }) => count > 0)
    .toSorted((one, other) => one.count - other.count);
  let compared = 0;
  return rarest.filter(({ count }, at) => (compared += count) <= most || at === 0);
}

/** How the index, which knows no stems, is asked for all forms of a word: "allerg" for "allergies" and "allergy". */
export function termOf({ word, stems }: AskedWord): string {
  const same = Math.min(...stems.map(({ stem }) => sameLetters(word, stem)));
  // English ends the stem of "allergy" on "i".
  const beginning = same > 4 && word[same - 1] === 'i' ? same - 1 : same;
  return beginning < 3 ? `"${word}"` : `"${word.slice(0, beginning)}"*`;
}

/** How much of a question a text holds, from 0 to 1. */
export function shareOf(asked: readonly WeighedWord[], text: string): number {
  const said = [...new Set(wordsOf(text))];
  let [held, all] = [0, 0];
  for (const { weight, ...word } of asked) {
    all += weight;
    held += weight * Math.max(0, ...said.map((one) => likeness(word, one)));
  }
  return all > 0 ? held / all : 0;
}

/** Words with one stem are the same; others that begin alike are near: "allergic" to "allergies". */
function likeness({ word, stems }: AskedWord, said: string): number {
  if (word === said) return 1;
  // Most words of a text differ at once, and need no stem.
  if (word[0] !== said[0] || word[1] !== said[1]) return 0;
  return Math.max(
    ...stems.map(({ stem, language }) => {
      const other = stemOf(said, language);
      if (stem === other) return 1;
      const same = sameLetters(stem, other);
      const isNear = same >= 4 && same >= stem.length / 2;
      return isNear ? same / Math.max(stem.length, other.length) : 0;
    }),
  );
}

function sameLetters(one: string, other: string): number {
  let same = 0;
  while (same < one.length && one[same] === other[same]) same += 1;
  return same;
}

/** About as much as somebody reads out. */
const LONGEST_QUOTE = 300;

/** The sentences that stand together and hold most of a question. */
export function closestPart(asked: readonly WeighedWord[], text: string): string {
  const sentences = sentencesOf(text);
  let best = { part: '', share: -1 };
  for (const [from, first] of sentences.entries()) {
    let part = first;
    for (const next of sentences.slice(from + 1)) {
      if (part.length + next.length >= LONGEST_QUOTE) break;
      part += ` ${next}`;
    }
    const share = shareOf(asked, part);
    if (share > best.share) best = { part, share };
  }
  return best.part;
}
