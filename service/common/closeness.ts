import { wordsOf } from './searchText.ts';
import { sentencesOf } from './sentences.ts';

/** A word of a question, and how much it says of what is asked. */
export interface WeighedWord {
  word: string;
  weight: number;
}

interface CountedWord {
  word: string;
  /** How many texts have it. */
  count: number;
}

/** In a few texts, "who" and "the" are as rare as what is asked for. Yet they are short, in every language. */
const lengthWeight = (word: string) => Math.min(4, Math.max(0.3, word.length - 3));

/** Rare and long words say most. `all` is how many texts there are. */
export const weighed = (words: readonly CountedWord[], all: number): WeighedWord[] =>
  words.map(({ word, count }) => ({
    word,
    weight: lengthWeight(word) * Math.log((all + 1) / Math.max(1, count)),
  }));

/** The rarest words of a question, as many as bring along no more texts than can be compared. */
export function tellingOf(words: readonly CountedWord[], most: number): CountedWord[] {
  const rarest = words
    .filter(({ count }) => count > 0)
    .toSorted((one, other) => one.count - other.count);
  let compared = 0;
  return rarest.filter(({ count }, at) => (compared += count) <= most || at === 0);
}

/** How the index is asked for a word: longer ones are found in other forms too, as "parents" by "paren". */
export function termOf(word: string): string {
  if (word.length < 4) return `"${word}"`;
  return `"${word.length < 6 ? word : word.slice(0, -2)}"*`;
}

/** How much of a question a text holds, from 0 to 1. */
export function shareOf(asked: readonly WeighedWord[], text: string): number {
  const said = [...new Set(wordsOf(text))];
  let [held, all] = [0, 0];
  for (const { word, weight } of asked) {
    all += weight;
    held += weight * Math.max(0, ...said.map((one) => likeness(word, one)));
  }
  return all > 0 ? held / all : 0;
}

/** Other forms of a word begin alike: "allergic" is near to "allergies". */
function likeness(word: string, said: string): number {
  if (word === said) return 1;
  let same = 0;
  while (same < word.length && word[same] === said[same]) same += 1;
  return same >= 4 && same >= word.length / 2 ? same / word.length : 0;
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
