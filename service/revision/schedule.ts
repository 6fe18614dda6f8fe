import { DefaultScheduler, Rating, State, type Grade } from 'ts-fsrs';
import * as v from 'valibot';
import { wallClockOf, zonedToUtc } from '#lib/core/dates/zones.ts';

// When a card comes back. The model counts whole days, and its library counts them in UTC: it gets the person's own clock as if that
// were UTC, so a day ends at their midnight.

const DAY = 24 * 60 * 60 * 1000;

/** How much of what is due should still be known. */
export const WANTED_RETENTION = 0.9;

const scheduler = await DefaultScheduler({
  version: 'FSRS-6',
  desiredRetention: WANTED_RETENTION,
  enableFuzz: true,
});

const date = v.pipe(
  v.string(),
  v.transform((at) => new Date(at)),
);
/** As the library hands it out. */
const storedState = v.object({
  cardId: v.string(),
  dueAt: date,
  lastReviewAt: v.nullable(date),
  stability: v.number(),
  difficulty: v.number(),
  state: v.enum(State),
  scheduleStatus: v.picklist(['new', 'learning', 'review']),
  reps: v.number(),
  lapses: v.number(),
  scheduledDays: v.number(),
  learningStep: v.number(),
});

export interface Scheduled {
  /** As it is stored. */
  state: string;
  /** The day on which it comes again, as `dayOf` counts them. */
  dueDay: number;
  /** Minutes and not days: it comes again in this session. */
  isSoon: boolean;
  /** After so many days nine of ten still know it. */
  stability: number;
}

/** What a person's clock shows, as if it stood in UTC. */
function wallTime(at: number, zone: string): number {
  const { year, month, day, hour, minute, second } = wallClockOf(at, zone);
  return Date.UTC(year, month - 1, day, hour, minute, second);
}

/** Days since 1970, by the person's own calendar. */
export const dayOf = (at: number, zone: string): number => Math.floor(wallTime(at, zone) / DAY);

/** The instant at which such a day begins. */
export function startOfDay(day: number, zone: string): number {
  const date = new Date(day * DAY);
  return zonedToUtc(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate(), 0, 0, zone);
}

export const dayText = (day: number): string => new Date(day * DAY).toISOString().slice(0, 10);
export const dayOfText = (text: string): number => Math.floor(Date.parse(text) / DAY);

/** `rating` is 1 (forgotten) to 4 (easy); `state` is missing before the first answer. */
export function scheduleNext(
  { cardId, state }: { cardId: string; state: string | undefined },
  rating: 1 | 2 | 3 | 4,
  { at, zone }: { at: number; zone: string },
): Scheduled {
  const now = new Date(wallTime(at, zone));
  const card = state === undefined ? scheduler.newCard({ now, cardId }) : readState(state);
  const { card: next } = scheduler.review({ card, grade: GRADES[rating], now });
  const dueDay = Math.floor(next.dueAt.getTime() / DAY);
  return {
    state: JSON.stringify(next),
    dueDay,
    isSoon: next.scheduledDays === 0,
    stability: next.stability,
  };
}

const GRADES: Readonly<Record<1 | 2 | 3 | 4, Grade>> = {
  1: Rating.Again,
  2: Rating.Hard,
  3: Rating.Good,
  4: Rating.Easy,
};

/** How probable it is that somebody still knows a card on a day, from 0 to 1; nothing before the first answer. */
export function recallOn(state: string, day: number): number | undefined {
  const card = readState(state);
  if (!card.lastReviewAt) return undefined;
  const elapsed = Math.max(0, day - Math.floor(card.lastReviewAt.getTime() / DAY));
  return scheduler.model.forgettingCurve(card, elapsed);
}

/** The same of a card that was never stored: learnt so well, that many days ago. */
export const recallAfter = (stability: number, days: number): number =>
  scheduler.model.forgettingCurve({ stability, difficulty: USUAL_DIFFICULTY }, days);

const USUAL_DIFFICULTY = 5;

/** When a card comes back within some days that is always known: learnt so well on day 0, then with the stability of each answer. */
export function reviewsWithin(
  stability: number,
  days: number,
): { day: number; stability: number }[] {
  // Any day will do.
  const learnt = Date.UTC(2000, 0);
  const first = learnt + Math.max(1, Math.round(stability)) * DAY;
  let card: Parameters<typeof scheduler.review>[0]['card'] = {
    cardId: 'typical',
    dueAt: new Date(first),
    lastReviewAt: new Date(learnt),
    stability,
    difficulty: USUAL_DIFFICULTY,
    state: State.Review,
    scheduleStatus: 'review',
    reps: 1,
    lapses: 0,
    scheduledDays: Math.max(1, Math.round(stability)),
    learningStep: 0,
  };
  const reviews: { day: number; stability: number }[] = [];
  while (card.dueAt.getTime() <= learnt + days * DAY) {
    const now = card.dueAt;
    const { card: next } = scheduler.review({ card, grade: Rating.Good, now });
    reviews.push({ day: Math.round((now.getTime() - learnt) / DAY), stability: next.stability });
    card = next;
  }
  return reviews;
}

const readState = (state: string) => v.parse(v.pipe(v.string(), v.parseJson(), storedState), state);
