import {
  CARD_KINDS,
  cardKindIn,
  cardSource,
  type LearnerBody,
} from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import {
  count,
  instant,
  instantOrNull,
  numberOrNull,
  text,
  textOrNull,
  texts,
  trueOnly,
} from '#lib/bridge/channels/members.ts';

/** A missing record reads as an empty one, and so does every row of a list. */
const record = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.pipe(
    v.fallback(v.record(v.string(), v.unknown()), () => ({})),
    v.object(entries),
  );
const list = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.fallback(v.array(record(entries)), () => []);

const unlessFalse = v.pipe(
  v.unknown(),
  v.transform((value) => value !== false),
);

const kind = v.pipe(v.unknown(), v.transform(cardKindIn));

const sourceOrNull = v.fallback(v.nullable(cardSource), null);

export const EXPORT_FORMATS = ['scorm2004', 'cmi5'] as const;

const deckRow = record({
  id: text,
  name: text,
  /** Only whose it is reads and changes its cards; others revise them. */
  mine: unlessFalse,
  subject: text,
  cardCount: count,
  createdAt: instant,
  sourceRunId: textOrNull,
  threadId: textOrNull,
  campaignId: textOrNull,
  exportedAt: instantOrNull,
  exportedFormat: v.fallback(v.nullable(v.picklist(EXPORT_FORMATS)), null),
  republish: trueOnly,
});
export type Deck = v.InferOutput<typeof deckRow>;
export const deckList = v.array(deckRow);

export const deckView = v.object({
  deck: deckRow,
  cards: list({
    id: text,
    kind,
    front: text,
    back: text,
    tags: texts,
    competence: textOrNull,
    source: sourceOrNull,
    reps: count,
    updatedAt: instantOrNull,
  }),
  quality: record({ cards: count, duplicates: count, unsourced: count }),
});
export type DeckView = v.InferOutput<typeof deckView>;
export type Card = DeckView['cards'][number];

export const deckSources = list({
  title: text,
  artifactId: textOrNull,
  documentTitle: text,
  versionSeen: numberOrNull,
  headVersion: numberOrNull,
});
export type DeckSourceLink = v.InferOutput<typeof deckSources>[number];

const learnerBody = v.custom<LearnerBody>((body) => typeof body === 'object' && body !== null);

const asked = {
  kind,
  front: text,
  /** Of cards that people grade themselves. */
  back: v.optional(v.string()),
  body: v.optional(learnerBody),
  /** How many answers it had: by this the service knows in which order it was shown. */
  answers: count,
};

/** One that is asked today. */
export const dueCards = list({ id: text, deckId: text, subject: text, ...asked });
export type DueCard = v.InferOutput<typeof dueCards>[number];

export const dueCountSummary = record({
  count,
  checkpoints: count,
  streakDays: count,
  paceSeconds: numberOrNull,
});
export type DueCountSummary = v.InferOutput<typeof dueCountSummary>;

const flags = v.optional(v.array(v.boolean()));

export const answerVerdict = record({
  correct: trueOnly,
  parts: flags,
  expected: record({
    blanks: v.optional(texts),
    correct: v.optional(v.array(v.number())),
    pairs: v.optional(v.array(v.object({ left: v.string(), right: v.string() }))),
    why: v.optional(v.array(v.nullable(v.string()))),
    order: v.optional(texts),
  }),
  back: text,
  /** 0 when nobody knows it. */
  nextDue: instant,
  source: sourceOrNull,
  /** How it is asked when it comes again in this session; null when it does not. */
  again: v.nullish(record(asked), null),
});
export type AnswerVerdict = v.InferOutput<typeof answerVerdict>;

export const WINDOWS = [30, 90, 365] as const;
export const DOMAIN_STATES = ['new', 'emerging', 'active', 'slowing', 'dormant'] as const;

export const retentionReport = record({
  days: v.fallback(v.picklist(WINDOWS), 30),
  retention: record({ rate: numberOrNull, previous: numberOrNull, reviews: count }),
  due: record({ count, paceSeconds: numberOrNull, streakDays: count }),
  adherence: record({ rate: numberOrNull, reviews: count }),
  decks: list({
    id: text,
    name: text,
    mine: unlessFalse,
    cardCount: count,
    rate: numberOrNull,
    reviews: count,
    nextDue: instantOrNull,
    fragile: count,
  }),
  concepts: list({ name: text, rate: count, reviews: count, nextDue: instantOrNull }),
  domains: list({
    subject: text,
    state: v.fallback(v.picklist(DOMAIN_STATES), 'new'),
    decks: count,
    cards: count,
    due: count,
    rate: numberOrNull,
    reviews: count,
    lastReviewAt: instantOrNull,
  }),
  upcoming: list({ day: text, count }),
  curve: record({
    requestRetention: v.pipe(
      v.fallback(v.number(), 0),
      v.transform((rate) => rate || 0.9),
    ),
    points: list({ day: count, withReviews: count, without: count }),
    reviews: v.fallback(v.array(count), () => []),
  }),
});
export type RetentionReport = v.InferOutput<typeof retentionReport>;

/** How often a test comes back, in days. */
export const RHYTHMS = [7, 14, 30] as const;
const rhythm = v.fallback(v.nullable(v.picklist(RHYTHMS)), null);

export const checkpoints = list({
  id: text,
  title: text,
  deckId: text,
  deckName: text,
  itemCount: count,
  intervalDays: rhythm,
  createdAt: instant,
  nextAt: instantOrNull,
  lastAt: instantOrNull,
  /** Percent of the last attempt. */
  lastScore: numberOrNull,
  openAttemptId: v.optional(v.string()),
});
export type Checkpoint = v.InferOutput<typeof checkpoints>[number];

export const checkpointSummary = record({
  declared: numberOrNull,
  verified: numberOrNull,
  gap: numberOrNull,
});
export type CheckpointSummary = v.InferOutput<typeof checkpointSummary>;

export const misconceptions = list({
  itemId: text,
  front: text,
  /** What was answered in its place, and how often. */
  answer: text,
  count,
  expected: text,
});
export type Misconception = v.InferOutput<typeof misconceptions>[number];

export const checkpointAttempt = record({
  attemptId: text,
  checkpointId: text,
  title: text,
  passScore: count,
  items: list({
    id: text,
    position: count,
    kind,
    front: text,
    body: v.optional(learnerBody),
    answered: trueOnly,
  }),
});
export type CheckpointAttempt = v.InferOutput<typeof checkpointAttempt>;

export const attemptResult = record({
  passed: trueOnly,
  score: count,
  correctCount: count,
  total: count,
});
export type AttemptResult = v.InferOutput<typeof attemptResult>;

export const isScored = (card: { kind: (typeof CARD_KINDS)[number] }): boolean =>
  card.kind !== 'basic';

const cardBody = v.fallback(v.nullable(v.record(v.string(), v.unknown())), null);

/** What a newer version of a document would change in cards. */
export const impact = record({
  id: text,
  title: text,
  summary: textOrNull,
  /** What the document was held against. */
  comparedTo: textOrNull,
  status: v.fallback(v.picklist(['open', 'applied', 'dismissed']), 'open'),
  createdAt: instant,
  resolvedAt: instantOrNull,
  changes: count,
  decks: count,
  origin: v.fallback(v.nullable(v.object({ artifactId: v.string(), title: text })), null),
  /** Who else revises the cards, and when they were told. */
  cohort: v.fallback(v.nullable(v.object({ members: count, toldAt: instantOrNull })), null),
  items: list({
    id: text,
    cardId: textOrNull,
    deckId: textOrNull,
    deckName: textOrNull,
    beforeFront: text,
    beforeBack: text,
    afterFront: text,
    afterBack: text,
    kind: v.fallback(v.nullable(v.picklist(CARD_KINDS)), null),
    beforeBody: cardBody,
    afterBody: cardBody,
    source: sourceOrNull,
    status: v.fallback(v.picklist(['pending', 'applied', 'skipped']), 'pending'),
  }),
});
export type Impact = v.InferOutput<typeof impact>;
export type ImpactChange = Impact['items'][number];
