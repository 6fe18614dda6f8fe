import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { addDays, mondayOf, weekOf } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { DayItem, DayList } from '#lib/today/channels.ts';
import { answerCard } from '../revision/answers.ts';
import { decksOf, makeDeck } from '../revision/decks.ts';
import { dueCardIds } from '../revision/due.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const send = async <Answer>(method: string, path: string, body?: unknown) =>
  (await ada.json(method, `/v1${path}`, body)) as Answer;
const list = () => send<DayList>('GET', '/today');
const shown = ({ items }: DayList) =>
  items.map(({ kind, when, name, count }: DayItem) =>
    [when, kind, name, count].filter((part) => part !== undefined).join(' '),
  );

test('the day asks for what is due, and keeps what was done', async () => {
  const { service } = running;
  const { accountId } = ada;
  // A Wednesday.
  service.clock.advance(Date.parse('2027-03-10T12:00Z') - service.clock.now());
  const { day } = await list();
  const about = { name: 'Words', subject: '', threadId: null, runId: null };
  const contents = v.parse(cardContents, { kind: 'basic', front: 'fleuve', back: 'river' });
  const first = makeDeck(service, accountId, about, [{ contents }]);
  const decks = decksOf(service, accountId);
  const cards = decks.reduce((sum, deck) => sum + deck.cards, 0);
  expect(shown(await list())).toEqual([`today cards ${cards}`]);

  const { id } = await send<PersonalGoal>('POST', '/goals', { title: 'A', category: 'learning' });
  const add = (track: object) => send<GoalTrack>('POST', `/goals/${id}/tracks`, track);
  const rhythm = { every: 'week', times: 3 };
  const step = (label: string, days: number) => ({ label, planned: { due: addDays(day, days) } });
  await add({ method: 'memorize', name: 'Words', deckIds: [first.id] });
  const habit = await add({ method: 'habit', name: 'Read', settings: { rhythm } });
  await add({ method: 'measure', name: 'Weight', settings: { unit: 'kg', better: 'up', rhythm } });
  await add({
    method: 'milestones',
    name: 'Steps',
    items: [step('1', 0), step('2', 7), step('3', 8)],
  });
  const weeks = [{ week: weekOf(day), km: 5, sessions: 1 }];
  const runs = await add({ method: 'train', name: 'Runs', settings: { weeks } });
  const asked = [
    `today cards Words ${first.cards}`,
    `today cards ${cards - (first.cards ?? 0)}`,
    'today habit Read',
    'today measure Weight',
    'today step Steps',
    'week step Steps',
    'week training Runs',
  ];
  expect(shown(await list())).toEqual(asked);

  const log = (track: GoalTrack, clientKey: string, occurredAt: string, measures: object = {}) =>
    send('POST', `/goal-tracks/${track.id}/entries`, { clientKey, occurredAt, measures });
  await log(habit, '1', day);
  await log(runs, '1', day, { distanceM: 5000 });
  for (const [cardId, deckId] of dueCardIds(service, accountId)) {
    if (deckId !== first.id) continue;
    const easy = { response: { rating: 4 }, answers: 0, seconds: 30 } as const;
    expect(answerCard(service, accountId, cardId, easy)).toMatchObject({ again: null });
  }
  const after = shown(await list());
  expect(after).toContain('done cards Words 1');
  expect(after).toContain('done habit Read');
  expect(after).toContain('done training Runs');
  expect(after).not.toContain('week training Runs');

  // The next day is a Thursday: what three days a week remind of is Friday’s, and a step is late.
  service.clock.advance(24 * 3_600_000);
  const next = shown(await list());
  expect(next).toContain('overdue step Steps');
  expect(next).toContain('today habit Read');
  expect(next).not.toContain('today measure Weight');
  // Once it was kept three times, the habit rests until Monday.
  for (const back of [0, 1]) await log(habit, `m${back}`, addDays(mondayOf(day), back));
  expect(shown(await list()).filter((item) => item.includes('Read'))).toEqual([]);
});
