import { shuffled } from '../blocks/shuffled.ts';
import { isSameText } from '../blocks/sameText.ts';
import type { CardContents, CardResponse, LearnerBody } from './card.ts';

/** What whoever answered reads. */
export interface CardVerdict {
  correct: boolean;
  /** Of gaps and sequences: whether each of them is right. */
  parts?: boolean[];
  expected: {
    blanks?: string[];
    /** The places of the right choices, as they were shown. */
    correct?: number[];
    pairs?: { left: string; right: string }[];
    /** By place: why a choice is right or wrong. */
    why?: (string | null)[];
    order?: string[];
  };
}

/**
 * The places in which choices, targets and items are shown. They follow from the seed, which changes with every answer: nobody
 * learns that the second one is right, and the service still knows what "the second" meant.
 */
const shownPlaces = (count: number, seed: string): number[] =>
  shuffled([...Array(count).keys()], seed);

/** The items of a sequence never stand in the right order at first. */
function shownItems(items: readonly string[], seed: string): string[] {
  const mixed = shuffled(items, seed);
  const isRight = mixed.every((item, at) => item === items[at]);
  return isRight ? [...mixed.slice(1), ...mixed.slice(0, 1)] : mixed;
}

/** What a card asks, without its answers. Nothing of those without choices. */
export function learnerBody(card: CardContents, seed: string): LearnerBody | undefined {
  switch (card.kind) {
    case 'mcq': {
      const { choices } = card.body;
      return {
        choices: shownPlaces(choices.length, seed).map((place) => choices[place]?.text ?? ''),
        multiple: choices.filter(({ correct }) => correct).length > 1,
      };
    }
    case 'matching': {
      const { pairs } = card.body;
      return {
        left: pairs.map(({ left }) => left),
        right: shownPlaces(pairs.length, seed).map((place) => pairs[place]?.right ?? ''),
      };
    }
    case 'sequence':
      return { items: shownItems(card.body.items, seed) };
    default:
      return undefined;
  }
}

/** Nothing when the answer is not of the card's kind. */
export function judgeCard(
  card: CardContents,
  response: CardResponse,
  seed: string,
): CardVerdict | undefined {
  switch (card.kind) {
    case 'basic':
      return 'rating' in response ? { correct: response.rating > 1, expected: {} } : undefined;
    case 'cloze':
      return 'blanks' in response ? judgeBlanks(card.body.blanks, response.blanks) : undefined;
    case 'mcq':
      return 'picked' in response
        ? judgeChoices(card.body.choices, response.picked, seed)
        : undefined;
    case 'matching':
      return 'pairs' in response ? judgePairs(card.body.pairs, response.pairs, seed) : undefined;
    case 'sequence':
      return 'order' in response ? judgeOrder(card.body.items, response.order) : undefined;
  }
}

type Body<Kind extends CardContents['kind']> = Extract<
  CardContents,
  { kind: Kind; body: unknown }
>['body'];

function judgeBlanks(blanks: Body<'cloze'>['blanks'], written: readonly string[]): CardVerdict {
  const parts = blanks.map(({ answers }, at) =>
    answers.some((answer) => isSameText(written[at] ?? '', answer)),
  );
  return {
    correct: parts.every(Boolean),
    parts,
    expected: { blanks: blanks.map(({ answers }) => answers[0] ?? '') },
  };
}

function judgeChoices(
  choices: Body<'mcq'>['choices'],
  picked: readonly number[],
  seed: string,
): CardVerdict {
  const shown = shownPlaces(choices.length, seed).map((place) => choices[place]);
  const right = [...shown.keys()].filter((place) => shown[place]?.correct);
  const chosen = new Set(picked);
  return {
    correct: chosen.size === right.length && right.every((place) => chosen.has(place)),
    expected: { correct: right, why: shown.map((choice) => choice?.why ?? null) },
  };
}

function judgePairs(
  pairs: Body<'matching'>['pairs'],
  placed: readonly number[],
  seed: string,
): CardVerdict {
  const shown = shownPlaces(pairs.length, seed);
  const parts = pairs.map((_, at) => shown[placed[at] ?? -1] === at);
  return { correct: parts.every(Boolean), parts, expected: { pairs: [...pairs] } };
}

function judgeOrder(items: readonly string[], order: readonly string[]): CardVerdict {
  const parts = items.map((item, at) => item === order[at]);
  return { correct: parts.every(Boolean), parts, expected: { order: [...items] } };
}
