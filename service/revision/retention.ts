import * as v from 'valibot';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { dueCounts } from './due.ts';
import { revisionDays } from './revisionDays.ts';
import {
  dayOf,
  dayText,
  recallAfter,
  recallOn,
  reviewsWithin,
  startOfDay,
  WANTED_RETENTION,
} from './schedule.ts';

// How well somebody remembers. Only answers to cards that were due tell that: not the first ones, and no repetition of the same day.

/** What is remembered less surely than this will soon be gone. */
const FRAGILE = 0.8;

const groupRows = v.array(
  v.object({
    name: v.string(),
    rate: v.nullable(v.number()),
    reviews: v.number(),
  }),
);
const cardRows = v.array(
  v.object({
    deckId: v.string(),
    deckName: v.string(),
    isOwn: v.number(),
    subject: v.string(),
    competence: v.nullable(v.string()),
    dueDay: v.nullable(v.number()),
    state: v.nullable(v.string()),
  }),
);
type CardRow = v.InferOutput<typeof cardRows>[number];

export function retentionReport(service: Service, accountId: string, days: number) {
  const { sql } = service.database;
  const zone = zoneOfAccount(service, accountId);
  const today = dayOf(service.clock.now(), zone);
  const since = today - days + 1;
  const rateSince = (from: number, to: number) => {
    const row = sql.get`SELECT avg(correct) AS rate, count(*) AS reviews FROM card_answers
      WHERE account_id = ${accountId} AND asked = 'due' AND day BETWEEN ${from} AND ${to}`;
    const rate = row?.['rate'];
    return { rate: rate == null ? null : Number(rate), reviews: Number(row?.['reviews'] ?? 0) };
  };
  const now = rateSince(since, today);
  const cards = v.parse(
    cardRows,
    sql.all`SELECT decks.id AS deckId, decks.name AS deckName, decks.account_id = ${accountId} AND NOT is_copy AS isOwn,
        coalesce(nullif(subject, ''), decks.name) AS subject, competence, due_day AS dueDay, state
      FROM decks JOIN deck_cards ON deck_cards.deck_id = decks.id
      LEFT JOIN card_schedules ON card_id = learnt_as AND card_schedules.account_id = ${accountId}
      WHERE (decks.account_id = ${accountId} AND NOT is_copy)
        OR decks.id IN (SELECT deck_id FROM deck_readers WHERE account_id = ${accountId})
      ORDER BY decks.created_at DESC, decks.id`,
  );
  const byDeck = v.parse(
    groupRows,
    sql.all`SELECT deck_id AS name, avg(correct) FILTER (WHERE asked = 'due') AS rate,
        count(*) FILTER (WHERE asked = 'due') AS reviews
      FROM card_answers WHERE account_id = ${accountId} AND day >= ${since} GROUP BY deck_id`,
  );
  const byConcept = v.parse(
    groupRows,
    sql.all`SELECT competence AS name, avg(correct) AS rate, count(*) AS reviews FROM card_answers
      JOIN deck_cards ON learnt_as = card_id AND deck_cards.deck_id = card_answers.deck_id
      WHERE account_id = ${accountId}
        AND day >= ${since} AND asked = 'due' AND competence <> '' GROUP BY competence
      ORDER BY rate, reviews DESC`,
  );
  const instant = (day: number | undefined) =>
    day === undefined ? null : iso(startOfDay(day, zone));
  const nextOf = (of: readonly CardRow[]) =>
    of.reduce<number | undefined>(
      (next, { dueDay }) =>
        dueDay === null ? next : Math.min(next ?? Infinity, Math.max(dueDay, today)),
      undefined,
    );
  const { revised, missed } = revisionDays(service, accountId, today);
  const within = (all: ReadonlySet<number>) =>
    [...all].filter((day) => day >= since && day <= today).length;
  const [kept, left] = [within(revised), within(missed)];
  const { count, paceSeconds, streakDays } = dueCounts(service, accountId);
  const decks = [...Map.groupBy(cards, ({ deckId }) => deckId)];

  return {
    days,
    retention: { ...now, previous: rateSince(since - days, since - 1).rate },
    due: { count, paceSeconds, streakDays },
    adherence: { rate: kept + left > 0 ? kept / (kept + left) : null, reviews: now.reviews },
    decks: decks.map(([id, own]) => {
      const reviewed = byDeck.find(({ name }) => name === id);
      return {
        id,
        name: own[0]?.deckName ?? '',
        mine: own[0]?.isOwn === 1,
        cardCount: own.length,
        rate: reviewed?.rate ?? null,
        reviews: reviewed?.reviews ?? 0,
        nextDue: instant(nextOf(own)),
        fragile: own.filter(
          ({ state }) => state !== null && (recallOn(state, today) ?? 1) < FRAGILE,
        ).length,
      };
    }),
    concepts: byConcept.map((concept) => ({
      ...concept,
      rate: concept.rate ?? 0,
      nextDue: instant(nextOf(cards.filter(({ competence }) => competence === concept.name))),
    })),
    domains: domainsOf(service, accountId, cards, { today, since }),
    upcoming: upcomingFrom(cards, today),
    curve: curveOf(service, accountId, days),
  };
}

/** What comes on the next days on which something does. */
function upcomingFrom(cards: readonly CardRow[], today: number): object[] {
  const counts = new Map<number, number>();
  for (const { dueDay } of cards) {
    if (dueDay === null) continue;
    const day = Math.max(dueDay, today);
    counts.set(day, (counts.get(day) ?? 0) + 1);
  }
  return [...counts]
    .toSorted(([one], [other]) => one - other)
    .slice(0, 14)
    .map(([day, count]) => ({ day: dayText(day), count }));
}

const domainRows = v.array(
  v.object({
    subject: v.string(),
    first: v.number(),
    last: v.number(),
    lastDay: v.number(),
    rate: v.nullable(v.number()),
    reviews: v.number(),
  }),
);

function domainsOf(
  { database: { sql } }: Service,
  accountId: string,
  cards: readonly CardRow[],
  { today, since }: { today: number; since: number },
): object[] {
  const answered = v.parse(
    domainRows,
    sql.all`SELECT coalesce(nullif(subject, ''), name) AS subject, min(day) AS first, max(at) AS last,
        max(day) AS lastDay, avg(correct) FILTER (WHERE asked = 'due' AND day >= ${since}) AS rate,
        count(*) FILTER (WHERE asked = 'due' AND day >= ${since}) AS reviews
      FROM card_answers JOIN decks ON decks.id = deck_id
      WHERE card_answers.account_id = ${accountId} GROUP BY 1`,
  );
  return [...Map.groupBy(cards, ({ subject }) => subject)].map(([subject, own]) => {
    const known = answered.find((one) => one.subject === subject);
    return {
      subject,
      state: known ? stateOf(today - known.first, today - known.lastDay) : 'new',
      decks: new Set(own.map(({ deckId }) => deckId)).size,
      cards: own.length,
      due: own.filter(({ dueDay }) => dueDay !== null && dueDay <= today).length,
      rate: known?.rate ?? null,
      reviews: known?.reviews ?? 0,
      lastReviewAt: known ? iso(known.last) : null,
    };
  });
}

/** By the days since the first answer and since the last. */
function stateOf(since: number, quiet: number): string {
  if (since < 14) return 'emerging';
  if (quiet <= 7) return 'active';
  return quiet <= 21 ? 'slowing' : 'dormant';
}

/** A typical card of this person: learnt on day 0, then answered whenever it is due, beside one that nobody repeats. */
function curveOf({ database: { sql } }: Service, accountId: string, days: number): object {
  const firsts = sql.all`SELECT stability FROM card_answers
    WHERE account_id = ${accountId} AND asked = 'new' ORDER BY stability`;
  const first = Number(firsts[Math.floor(firsts.length / 2)]?.['stability'] ?? 0);
  if (!(first > 0)) return { requestRetention: WANTED_RETENTION, points: [], reviews: [] };
  const reviews = reviewsWithin(first, days);
  const percent = (share: number) => Math.round(share * 1000) / 10;
  return {
    requestRetention: WANTED_RETENTION,
    points: Array.from({ length: days + 1 }, (_, day) => {
      const last = reviews.findLast((review) => review.day <= day) ?? { day: 0, stability: first };
      return {
        day,
        withReviews: percent(recallAfter(last.stability, day - last.day)),
        without: percent(recallAfter(first, day)),
      };
    }),
    reviews: reviews.map(({ day }) => day),
  };
}
