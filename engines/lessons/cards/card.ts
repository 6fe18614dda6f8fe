import * as v from 'valibot';
import { hasGapsOf } from './front.ts';

/** Cards that people revise with. All but the first kind are judged. */
export const CARD_KINDS = ['basic', 'cloze', 'mcq', 'matching', 'sequence'] as const;
export type CardKind = (typeof CARD_KINDS)[number];

export const cardKindIn = (value: unknown): CardKind =>
  CARD_KINDS.find((kind) => kind === value) ?? 'basic';

const words = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(2000));
const distinct = (texts: readonly string[]) => new Set(texts).size === texts.length;

const choices = v.pipe(
  v.array(
    v.object({ text: words, correct: v.optional(v.boolean(), false), why: v.optional(words) }),
  ),
  v.minLength(2, 'a question needs two choices at least'),
  v.maxLength(12),
  v.check((all) => all.some(({ correct }) => correct), 'mark a right choice with "correct": true'),
  v.check((all) => distinct(all.map(({ text }) => text)), 'choices have to differ'),
);
const pairs = v.pipe(
  v.array(v.object({ left: words, right: words })),
  v.minLength(2, 'matching needs two pairs at least'),
  v.maxLength(12),
  v.check((all) => distinct(all.map(({ left }) => left)), 'terms have to differ'),
  v.check((all) => distinct(all.map(({ right }) => right)), 'targets have to differ'),
);
const items = v.pipe(
  v.array(words),
  v.minLength(2, 'a sequence needs two items at least'),
  v.maxLength(12),
  v.check((all) => distinct(all), 'the items of a sequence have to differ'),
);
const blanks = v.pipe(
  v.array(v.object({ answers: v.pipe(v.array(words), v.minLength(1)) })),
  v.minLength(1, 'a text with gaps needs one at least'),
  v.maxLength(20),
);

/** What a card asks, as its author has it: with the answers. */
export const cardContents = v.pipe(
  v.variant('kind', [
    v.object({ kind: v.literal('basic'), front: words, back: words }),
    v.object({
      kind: v.literal('cloze'),
      front: words,
      back: v.optional(v.string(), ''),
      body: v.object({ blanks }),
    }),
    v.object({
      kind: v.literal('mcq'),
      front: words,
      back: v.optional(v.string(), ''),
      body: v.object({ choices }),
    }),
    v.object({
      kind: v.literal('matching'),
      front: words,
      back: v.optional(v.string(), ''),
      body: v.object({ pairs }),
    }),
    v.object({
      kind: v.literal('sequence'),
      front: words,
      back: v.optional(v.string(), ''),
      body: v.object({ items }),
    }),
  ]),
  v.check(
    (card) => card.kind !== 'cloze' || hasGapsOf(card.front, card.body.blanks.length),
    'the front names each gap once, as {{1}}, {{2}} … in the order of the blanks',
  ),
);
export type CardContents = v.InferOutput<typeof cardContents>;

/** Without its answers, as whoever is asked gets it. */
export type LearnerBody =
  | { choices: string[]; multiple: boolean }
  | { left: string[]; right: string[] }
  | { items: string[] };

/** What somebody answers, by the kind of card. */
export const cardResponse = v.union([
  /** Again, hard, good, easy: of cards that people grade themselves. */
  v.object({ rating: v.picklist([1, 2, 3, 4]) }),
  v.object({ blanks: v.pipe(v.array(v.pipe(v.string(), v.maxLength(500))), v.maxLength(20)) }),
  /** The places of choices as they were shown. */
  v.object({ picked: v.pipe(v.array(v.pipe(v.number(), v.integer())), v.maxLength(12)) }),
  /** For each term the place of its target as it was shown; -1 for none. */
  v.object({ pairs: v.pipe(v.array(v.pipe(v.number(), v.integer())), v.maxLength(12)) }),
  v.object({ order: v.pipe(v.array(v.string()), v.maxLength(12)) }),
]);
export type CardResponse = v.InferOutput<typeof cardResponse>;

/** Where a card comes from, and where in it. */
export const cardSource = v.object({ title: v.string(), locator: v.optional(v.string()) });
export type CardSource = v.InferOutput<typeof cardSource>;
