import type { CardContents, CardSource } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { alike, factsIn, withGap, WRONG_CHOICES, type Fact } from '../../common/facts.ts';
import { searchText } from '../../common/searchText.ts';
import type { NewCard } from '../decks.ts';

// Cards that are made without a language model: a sentence of the text, from which the word is taken that tells most.

/** A piece of a text, and where it stands. */
export interface Stretch {
  text: string;
  /** The heading right above it; empty without one. */
  heading: string;
  source: CardSource | undefined;
}

/** Every third card offers choices, so that nobody only types. */
const CHOICE_EVERY = 3;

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

/** In turns, a fact of each place; then in the order of the text. */
function fewOfEach(facts: readonly Fact<Stretch>[], most: number): Fact<Stretch>[] {
  const places = [...Map.groupBy(facts, ({ stretch }) => stretch.heading || stretch).values()];
  const chosen = new Set<Fact<Stretch>>();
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
