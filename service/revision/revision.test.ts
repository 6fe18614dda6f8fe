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
const verdictRow = v.object({ correct: v.boolean(), again: v.boolean(), nextDue: v.string() });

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
  expect(answer(0)).toMatchObject({ correct: true, again: true });
  expect(answer(0)).toMatchObject({ again: false });
  expect(answer(1)).toMatchObject({ again: false });
  expect(dueCardsOf(service, accountId, { deckIds: [deckId] })).toEqual([]);
  expect(dueCounts(service, accountId)).toMatchObject({ count: 0, streakDays: 1, paceSeconds: 4 });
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
