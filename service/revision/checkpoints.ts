import { randomUUID } from 'node:crypto';
import {
  cardContents,
  cardSource,
  type CardContents,
  type CardResponse,
} from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import { judgeCard, learnerBody } from '@dovrane/engines/lessons/cards/judgeCard.ts';
import * as v from 'valibot';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { countAnswer } from './answers.ts';
import { nextAtOf, rowsOf } from './dueCheckpoints.ts';
import { cardsOf, findCard, findDeck, type StoredCard, type StoredDeck } from './decks.ts';
import { saidIn } from './saidIn.ts';
import { startOfDay } from './schedule.ts';
import { tellRevision } from './tellRevision.ts';

// Short tests of what somebody believes to know, made of the judged cards of a deck as they stand then.

const MOST_ITEMS = 12;
/** In percent. */
export const PASS_SCORE = 80;

export const listCheckpoints = (service: Service, accountId: string): object[] =>
  rowsOf(service, accountId).map((row) => ({
    ...row,
    createdAt: iso(row.createdAt),
    lastAt: iso(row.lastAt),
    nextAt: iso(nextAtOf(row)),
    openAttemptId: row.openAttemptId ?? undefined,
  }));

export function makeCheckpoint(
  service: Service,
  accountId: string,
  deckId: string,
): { id: string } | Refusal {
  const deck = findDeck(service, accountId, deckId);
  return deck ? makeCheckpointOf(service, accountId, deck) : notFound('deck');
}

/** For somebody who revises a deck, also when it is not their own. */
export function makeCheckpointOf(
  service: Service,
  accountId: string,
  deck: Pick<StoredDeck, 'id' | 'name'>,
): { id: string } | Refusal {
  const deckId = deck.id;
  const scored = cardsOf(service, deckId).filter(({ contents }) => contents.kind !== 'basic');
  if (scored.length === 0) return refuse(422, 'The deck has no card that can be judged.');
  const { database, clock } = service;
  const id = randomUUID();
  database.transaction(() => {
    database.sql.run`INSERT INTO checkpoints VALUES (${id}, ${accountId}, ${deckId}, ${deck.name},
      NULL, ${clock.next()})`;
    for (const [place, card] of spread(scored).entries()) {
      database.sql.run`INSERT INTO checkpoint_items VALUES (${randomUUID()}, ${id}, ${place},
        ${card.id}, ${JSON.stringify(card.contents)},
        ${card.source ? JSON.stringify(card.source) : null})`;
    }
    tellRevision(service, accountId, deckId);
  });
  return { id };
}

/** One of each competence after the other, until there are enough. */
function spread(cards: readonly StoredCard[]): StoredCard[] {
  const groups = [...Map.groupBy(cards, ({ competence }) => competence).values()];
  const rounds = Math.max(...groups.map(({ length }) => length));
  return Array.from({ length: rounds }, (_, round) => groups.flatMap((group) => group[round] ?? []))
    .flat()
    .slice(0, MOST_ITEMS);
}

export function setRhythm(
  service: Service,
  accountId: string,
  id: string,
  intervalDays: number | null,
): { ok: true } | Refusal {
  if (!rowsOf(service, accountId).some((one) => one.id === id)) return notFound('test');
  service.database.transaction(() => {
    service.database.sql.run`UPDATE checkpoints SET interval_days = ${intervalDays}
      WHERE id = ${id}`;
    tellRevision(service, accountId);
  });
  return { ok: true };
}

/** Answers the one that is under way, when there is one. */
export function startAttempt(
  service: Service,
  accountId: string,
  checkpointId: string,
): { attemptId: string } | Refusal {
  const checkpoint = rowsOf(service, accountId).find(({ id }) => id === checkpointId);
  if (!checkpoint) return notFound('test');
  if (checkpoint.openAttemptId !== null) return { attemptId: checkpoint.openAttemptId };
  const attemptId = randomUUID();
  service.database.sql.run`INSERT INTO checkpoint_attempts VALUES (${attemptId}, ${checkpointId},
    ${accountId}, ${service.clock.next()}, NULL, NULL)`;
  return { attemptId };
}

const attemptRow = v.object({
  id: v.string(),
  checkpointId: v.string(),
  title: v.string(),
  endedAt: v.nullable(v.number()),
});
const itemRows = v.array(
  v.object({
    id: v.string(),
    cardId: v.nullable(v.string()),
    contents: v.pipe(v.string(), v.parseJson(), cardContents),
    source: v.nullable(v.pipe(v.string(), v.parseJson(), cardSource)),
    correct: v.nullable(v.number()),
  }),
);

function findAttempt({ database: { sql } }: Service, accountId: string, attemptId: string) {
  const row = sql.get`SELECT checkpoint_attempts.id, checkpoint_id AS checkpointId, title,
      ended_at AS endedAt FROM checkpoint_attempts
    JOIN checkpoints ON checkpoints.id = checkpoint_id
    WHERE checkpoint_attempts.id = ${attemptId}
      AND checkpoint_attempts.account_id = ${accountId}`;
  return row && v.parse(attemptRow, row);
}

const itemsOf = ({ database: { sql } }: Service, attemptId: string, checkpointId: string) =>
  v.parse(
    itemRows,
    sql.all`SELECT id, card_id AS cardId, contents, source, correct FROM checkpoint_items
      LEFT JOIN attempt_answers ON item_id = checkpoint_items.id AND attempt_id = ${attemptId}
      WHERE checkpoint_id = ${checkpointId} ORDER BY place`,
  );

/** Each attempt shows choices in an order of its own. */
const seedOfItem = (attemptId: string, itemId: string) => `${attemptId} ${itemId}`;

export function readAttempt(service: Service, accountId: string, id: string): object | Refusal {
  const attempt = findAttempt(service, accountId, id);
  if (!attempt) return notFound('attempt');
  const items = itemsOf(service, id, attempt.checkpointId);
  return {
    attemptId: id,
    checkpointId: attempt.checkpointId,
    title: attempt.title,
    passScore: PASS_SCORE,
    items: items.map(({ id: itemId, contents, correct }, position) => {
      const body = learnerBody(contents, seedOfItem(id, itemId));
      return {
        id: itemId,
        position,
        kind: contents.kind,
        front: contents.front,
        ...(body && { body }),
        answered: correct !== null,
      };
    }),
  };
}

/** Sent twice, it is judged again and counts once. It counts as revision too. */
export function answerItem(
  service: Service,
  accountId: string,
  attemptId: string,
  { itemId, response }: { itemId: string; response: CardResponse },
): object | Refusal {
  const attempt = findAttempt(service, accountId, attemptId);
  const item =
    attempt && itemsOf(service, attemptId, attempt.checkpointId).find(({ id }) => id === itemId);
  if (!attempt || !item) return notFound('question');
  if (attempt.endedAt !== null) return refuse(409, 'This attempt has ended.');
  const { contents, cardId, source, correct } = item;
  const seed = seedOfItem(attemptId, itemId);
  const verdict = judgeCard(contents, response, seed);
  if (!verdict) return refuse(422, `This is no answer to a card of the kind ${contents.kind}.`);
  const next = service.database.transaction(() => {
    if (correct !== null) return undefined;
    service.database.sql.run`INSERT INTO attempt_answers VALUES (${attemptId}, ${itemId},
      ${Number(verdict.correct)}, ${saidIn(contents, response, seed)})`;
    // What was deleted from the deck is still part of the test.
    const card = cardId === null ? undefined : findCard(service, accountId, cardId);
    const given = { rating: verdict.correct ? 3 : 1, verdict, seconds: 0 } as const;
    return card && countAnswer(service, accountId, card, given);
  });
  const zone = zoneOfAccount(service, accountId);
  return {
    ...verdict,
    back: contents.back,
    source,
    nextDue: next ? iso(startOfDay(next.dueDay, zone)) : null,
    again: null,
  };
}

export function submitAttempt(service: Service, accountId: string, id: string): object | Refusal {
  const attempt = findAttempt(service, accountId, id);
  if (!attempt) return notFound('attempt');
  const items = itemsOf(service, id, attempt.checkpointId);
  const correctCount = items.filter(({ correct }) => correct === 1).length;
  const score = items.length > 0 ? Math.round((correctCount / items.length) * 100) : 0;
  if (attempt.endedAt === null) {
    service.database.transaction(() => {
      service.database.sql.run`UPDATE checkpoint_attempts SET ended_at = ${service.clock.now()},
        score = ${score} WHERE id = ${id}`;
      tellRevision(service, accountId);
    });
  }
  return { passed: score >= PASS_SCORE, score, correctCount, total: items.length };
}

/** What people believe to know, and what tests say of it, in percent. */
export function checkpointSummary(service: Service, accountId: string): object {
  const { sql } = service.database;
  const tested = rowsOf(service, accountId).filter(({ lastScore }) => lastScore !== null);
  const scores = tested.flatMap(({ lastScore }) => lastScore ?? []);
  const known = sql.get`SELECT avg(correct) AS share FROM card_answers
    WHERE id IN (SELECT max(id) FROM card_answers WHERE account_id = ${accountId} AND seconds > 0
      AND deck_id IN (SELECT value FROM json_each(${JSON.stringify(tested.map(({ deckId }) => deckId))}))
      GROUP BY card_id)`;
  const percent = (share: number) => Math.round(share * 100);
  const declared = known?.['share'] == null ? null : percent(Number(known['share']));
  const verified =
    scores.length > 0
      ? Math.round(scores.reduce((sum, score) => sum + score, 0) / scores.length)
      : null;
  const gap = declared === null || verified === null ? null : declared - verified;
  return { declared, verified, gap };
}

const wrongRows = v.array(
  v.object({
    itemId: v.string(),
    contents: v.pipe(v.string(), v.parseJson(), cardContents),
    answer: v.string(),
    count: v.number(),
  }),
);

/** So many attempts back. */
const RECENT_ATTEMPTS = 3;

export function misconceptionsOf(
  service: Service,
  accountId: string,
  checkpointId: string,
): object[] | Refusal {
  if (!rowsOf(service, accountId).some(({ id }) => id === checkpointId)) return notFound('test');
  const wrong = v.parse(
    wrongRows,
    service.database.sql.all`SELECT item_id AS itemId, contents, said AS answer, count(*) AS count
      FROM attempt_answers JOIN checkpoint_items ON checkpoint_items.id = item_id
      WHERE correct = 0 AND attempt_id IN (SELECT id FROM checkpoint_attempts
        WHERE checkpoint_id = ${checkpointId} AND ended_at IS NOT NULL
        ORDER BY ended_at DESC LIMIT ${RECENT_ATTEMPTS})
      GROUP BY item_id, said ORDER BY count DESC, place`,
  );
  return wrong.map(({ contents, ...row }) => ({
    ...row,
    front: plainFront(contents.front),
    expected: expectedIn(contents),
  }));
}

/** The right answer in words. */
export function expectedIn(card: CardContents): string {
  switch (card.kind) {
    case 'basic':
      return card.back;
    case 'cloze':
      return card.body.blanks.map(({ answers }) => answers[0]).join(' · ');
    case 'mcq':
      return card.body.choices.flatMap(({ text, correct }) => (correct ? text : [])).join(' · ');
    case 'matching':
      return card.body.pairs.map(({ left, right }) => `${left} – ${right}`).join(' · ');
    case 'sequence':
      return card.body.items.join(' → ');
  }
}

/** The card of a question comes again today; false when it is gone. */
export function retarget(
  service: Service,
  accountId: string,
  itemId: string,
): { retargeted: boolean } {
  const { sql } = service.database;
  const row = sql.get`SELECT card_id AS cardId FROM checkpoint_items
    JOIN checkpoints ON checkpoints.id = checkpoint_id
    WHERE checkpoint_items.id = ${itemId} AND account_id = ${accountId}`;
  const card = row && findCard(service, accountId, String(row['cardId']));
  if (!card) return { retargeted: false };
  service.database.transaction(() => {
    sql.run`UPDATE card_schedules SET due_day = 0
      WHERE account_id = ${accountId} AND card_id = ${card.id}`;
    tellRevision(service, accountId);
  });
  return { retargeted: true };
}
