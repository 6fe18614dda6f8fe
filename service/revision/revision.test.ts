import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { signIn, startTestService } from '../testService.ts';
import { answerCard } from './answers.ts';
import { makeDeck } from './decks.ts';
import { dueCardsOf, dueCounts } from './due.ts';
import { recallOn } from './schedule.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let accountId: string;
beforeAll(async () => {
  running = await startTestService();
  ({ accountId } = await signIn(running));
});
afterAll(() => running.stop());

const HOUR = 3_600_000;
const dueRow = v.object({ id: v.string(), answers: v.number() });
const verdictRow = v.object({
  correct: v.boolean(),
  again: v.nullable(v.object({ answers: v.number() })),
  nextDue: v.string(),
});

const deckOf = (cards: number) =>
  makeDeck(
    running.service,
    accountId,
    { name: 'Rivers', subject: '', threadId: null, runId: null },
    Array.from({ length: cards }, (_, at) => ({
      contents: v.parse(cardContents, { kind: 'basic', front: `${at}?`, back: `${at}` }),
    })),
  );

test('an answer counts once, whoever sends it again', () => {
  const { service } = running;
  const { id: deckId } = deckOf(1);
  const [{ id = '' } = {}] = v.parse(
    v.array(dueRow),
    dueCardsOf(service, accountId, { deckIds: [deckId] }),
  );
  const answer = (answers: number) =>
    v.parse(
      verdictRow,
      answerCard(service, accountId, id, { response: { rating: 3 }, answers, seconds: 4 }),
    );
  expect(answer(0)).toMatchObject({ correct: true, again: { answers: 1 } });
  // Whoever has lost the first verdict meets the card again all the same.
  expect(answer(0)).toMatchObject({ again: { answers: 1 } });
  expect(answer(1)).toMatchObject({ again: null });
  expect(dueCardsOf(service, accountId, { deckIds: [deckId] })).toEqual([]);
  expect(dueCounts(service, accountId)).toMatchObject({ count: 9, streakDays: 1, paceSeconds: 4 });
  // On the day itself it is due from midnight on, whatever the time of the last answer.
  service.clock.advance(2 * 24 * HOUR);
  expect(dueCardsOf(service, accountId, { deckIds: [deckId] })).toHaveLength(1);
});

test('over a year nine of ten due cards are still known', () => {
  const { service } = running;
  const { sql } = service.database;
  const { id: deckId } = deckOf(200);
  let [asked, known] = [0, 0];
  let state = 7;
  const random = () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647;
  for (let day = 0; day < 365; day += 1) {
    const today = v.parse(v.array(dueRow), dueCardsOf(service, accountId, { deckIds: [deckId] }));
    if (day === 0) expect(today).toHaveLength(20);
    for (const { id, answers } of today) {
      const row = sql.get`SELECT state, due_day AS day FROM card_schedules WHERE card_id = ${id}`;
      const recall = row ? recallOn(String(row['state']), Number(row['day'])) : 0;
      const isKnown = random() < (recall ?? 0);
      if (answers > 1) [asked, known] = [asked + 1, known + Number(isKnown)];
      let rating: 1 | 3 = isKnown ? 3 : 1;
      let count = answers;
      // What was missed comes again before the session ends.
      while (true) {
        const response = { rating };
        const verdict = answerCard(service, accountId, id, {
          response,
          answers: count,
          seconds: 5,
        });
        if (!v.parse(verdictRow, verdict).again) break;
        count += 1;
        rating = 3;
      }
    }
    service.clock.advance(24 * HOUR);
  }
  expect(asked).toBeGreaterThan(1000);
  expect(known / asked).toBeGreaterThan(0.86);
  expect(known / asked).toBeLessThan(0.93);
});

test('a new account revises, takes a test, and reads how much it remembers', async () => {
  const person = await signIn(running, 'grace@example.org');
  const json = (method: string, path: string, body?: object) =>
    person.json(method, `/v1/${path}`, body);
  const decks = v.parse(
    v.array(v.object({ id: v.string(), name: v.string(), cardCount: v.number() })),
    await json('GET', 'decks'),
  );
  expect(decks.map(({ name }) => name)).toEqual(['Capitals of Europe', 'First aid']);
  const deckId = decks[0]?.id ?? '';
  // Whoever is asked gets no answers.
  const due = JSON.stringify(await json('GET', `cards/due?deckId=${deckId}`));
  expect(due).toContain('{{1}}');
  expect(due).not.toMatch(/Lisbon|correct|Vltava/);
  expect(await json('GET', 'cards/due-count')).toMatchObject({ count: 9, streakDays: 0 });

  const { id } = v.parse(
    v.object({ id: v.string() }),
    await json('POST', 'checkpoints', { deckId }),
  );
  const start = () => json('POST', `checkpoints/${id}/attempts`);
  const attempt = v.parse(v.object({ attemptId: v.string() }), await start());
  expect(await start()).toEqual(attempt);
  const path = `checkpoint-attempts/${attempt.attemptId}`;
  const { items } = v.parse(
    v.object({
      items: v.array(v.object({ id: v.string(), kind: v.string(), body: v.optional(v.unknown()) })),
    }),
    await json('GET', path),
  );
  expect(items.map(({ kind }) => kind)).toEqual(['mcq', 'cloze', 'matching', 'sequence']);
  const gap = items[1]?.id ?? '';
  const answer = (blank: string) =>
    json('POST', `${path}/answers`, { itemId: gap, response: { blanks: [blank] } });
  expect(await answer('Porto')).toMatchObject({ correct: false, expected: { blanks: ['Lisbon'] } });
  // Later answers change nothing any more.
  expect(await answer('lisbon')).toMatchObject({ correct: true });
  expect(await json('POST', `${path}/submit`)).toEqual({
    passed: false,
    score: 0,
    correctCount: 0,
    total: 4,
  });
  expect(await json('GET', `checkpoints/${id}/misconceptions`)).toMatchObject([
    { answer: 'Porto', expected: 'Lisbon', front: 'The capital of Portugal is ….' },
  ]);
  expect(await json('GET', 'revision/retention?days=90')).toMatchObject({
    days: 90,
    retention: { rate: null },
    decks: [{ cardCount: 5 }, { cardCount: 4 }],
    curve: { points: { length: 91 } },
  });
  const other = await signIn(running, 'mary@example.org');
  expect((await other.send('GET', `/v1/decks/${deckId}`)).status).toBe(404);
  expect((await other.send('GET', `/v1/${path}`)).status).toBe(404);
});
