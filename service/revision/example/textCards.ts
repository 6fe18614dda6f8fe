import type { CardContents, CardSource } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { searchText, wordsOf } from '../../common/searchText.ts';
import { sentencesOf } from '../../common/sentences.ts';
import { isSmallWord } from '../../common/smallWords.ts';
import type { NewCard } from '../decks.ts';

// Cards that are made without a language model: a sentence of the text, from which the word is taken that tells most.

/** A piece of a text, and where it stands. */
export interface Stretch {
  text: string;
  /** The heading right above it; empty without one. */
  heading: string;
  source: CardSource | undefined;
}

/** A sentence that says something by itself, with the words that could be asked for, the best first. */
export interface Fact {
  sentence: string;
  gaps: readonly string[];
  stretch: Stretch;
}

const SHORTEST = 30;
const LONGEST = 240;
const FEWEST_WORDS = 5;
/** Every third card offers choices, so that nobody only types. */
const CHOICE_EVERY = 3;
const WRONG_CHOICES = 3;

/** Cards on the whole text, in its order: no part of it gets many while another has none. */
export function cardsOfText(
  stretches: readonly Stretch[],
  locale: Locale,
  most: number,
): NewCard[] {
  const facts = factsIn(stretches, locale);
  const chosen = fewOfEach(facts, most);
  const asked = new Set<string>();
  const answers = chosen.map(({ gaps }) => {
    const answer = gaps.find((gap) => !asked.has(searchText(gap))) ?? gaps[0] ?? '';
    asked.add(searchText(answer));
    return answer;
  });
  return chosen.map(({ sentence, stretch }, at) => {
    const answer = answers[at] ?? '';
    const wrong = alike(answer, answers);
    const isChoice = at % CHOICE_EVERY === CHOICE_EVERY - 1 && wrong.length === WRONG_CHOICES;
    return {
      contents: isChoice ? choiceOf(sentence, answer, wrong) : clozeOf(sentence, answer),
      competence: stretch.heading || undefined,
      source: stretch.source,
    };
  });
}

export function factsIn(stretches: readonly Stretch[], locale: Locale): Fact[] {
  const known = new Set<string>();
  return stretches.flatMap((stretch) =>
    stretch.text.split('\n').flatMap((line) =>
      sentencesOf(line).flatMap((sentence): Fact[] => {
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

/** In turns, a fact of each place; then in the order of the text. */
function fewOfEach(facts: readonly Fact[], most: number): Fact[] {
  const places = [...Map.groupBy(facts, ({ stretch }) => stretch.heading || stretch).values()];
  const chosen = new Set<Fact>();
  for (let turn = 0; chosen.size < Math.min(most, facts.length); turn += 1) {
    for (const place of places) {
      const fact = place[turn];
      if (fact && chosen.size < most) chosen.add(fact);
    }
  }
  return facts.filter((fact) => chosen.has(fact));
}

export const clozeOf = (sentence: string, answer: string): CardContents => ({
  kind: 'cloze',
  front: withGap(sentence, answer, '{{1}}'),
  back: '',
  body: { blanks: [{ answers: [answer] }] },
});

const choiceOf = (sentence: string, answer: string, wrong: readonly string[]): CardContents => ({
  kind: 'mcq',
  front: withGap(sentence, answer, '…'),
  back: '',
  body: {
    choices: [{ text: answer, correct: true }, ...wrong.map((text) => ({ text, correct: false }))],
  },
});

/** The word itself, not the same letters within another. */
function withGap(sentence: string, answer: string, gap: string): string {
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

/** What a card with one gap or one right choice says once it is answered. */
export function sentenceOf(card: CardContents): { sentence: string; answer: string } | undefined {
  const answer = answerOf(card);
  const front = card.kind === 'cloze' || card.kind === 'mcq' ? plainFront(card.front) : '';
  if (answer === undefined || front.split('…').length !== 2) return undefined;
  return { sentence: front.replace('…', () => answer), answer };
}

/** Of cards that have a single one. */
export function answerOf(card: CardContents): string | undefined {
  if (card.kind === 'basic') return card.back;
  if (card.kind === 'cloze')
    return card.body.blanks.length === 1 ? card.body.blanks[0]?.answers[0] : undefined;
  if (card.kind !== 'mcq') return undefined;
  const right = card.body.choices.filter(({ correct }) => correct);
  return right.length === 1 ? right[0]?.text : undefined;
}
