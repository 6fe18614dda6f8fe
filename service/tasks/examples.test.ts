import * as v from 'valibot';
import { expect, test, vi } from 'vitest';
import { addCalendarDays, calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import { unmarked } from '#lib/core/unmarked.ts';
import { taskRun } from '#lib/tasks/records.ts';
import seeds from '#lib/tasks/texts/en/seeds.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { createTrack } from '../goals/makeTrack.ts';
import { storeAnswer } from '../revision/answers.ts';
import { cardsOf, decksOf } from '../revision/decks.ts';
import { signIn, startTestService } from '../testService.ts';
import { addMessage } from '../threads/messages.ts';
import { LOOKED_AT, type LookedAt } from './examples/plannedTask.ts';

const DAY = 86_400_000;

/** Words in which each example says what it brings, and what it brings after a quiet time and a busy day. */
const PROMISED: Record<LookedAt, readonly [promise: string, kept: RegExp]> = {
  // How many cards wait, how long they take, and how many of them each deck has.
  cardsToday: [
    'due today, by deck, and how many minutes',
    /^Cards to revise today: \d+\n- Minutes: \d+\n- Capitals of Europe – 5\n- First aid – \d+$/,
  ],
  // What is late comes first.
  dayAhead: [
    'cards, tests and goals, with what is late first',
    /^To do today: \d+\n- Steps · Sign up – late\n(- .+\n?)*- Cards – \d+/,
  ],
  yesterday: [
    'yesterday’s conversations, and of the documents that were made or changed',
    /^What happened yesterday\nConversations: 1\n\n- Quay\n\nDocuments: \d+\n(.*\n)*- Tides – new/,
  ],
  projectWeek: [
    'its conversations, and its new and changed documents',
    /^The week of the project: Harbour\nConversations: 1\n\n- Quay\n\nDocuments: 1/,
  ],
  goalsWeek: [
    'how far I am with each track',
    /^How far your goals are\n- Steps – steps reached: 0 of 1 · late: 1/,
  ],
  missedCards: [
    'got wrong in the last seven days in a document, with their answers',
    /^Cards missed in seven days: 1\n1\. .+ documents: Cards missed in seven days 1\.md/s,
  ],
  revisionMonth: [
    'my last 30 days of revision with the 30 before: the answers, and how much I remembered',
    /^Remembered in 30 days: 0%\n- The 30 days before: –\n- Answers: 1\n- First aid – 0%/,
  ],
  oldDocuments: [
    'documents of my library that nobody has changed for three months',
    /^Documents unchanged for three months: \d+\n(- .+ – .+\d{4}\n?)+/,
  ],
  quietProjects: [
    'projects nothing has happened for a month',
    /^Projects quiet for a month: \d+\n(.*\n)*- Attic/,
  ],
  oldFind: ['an old document from my library', /^A find from your library\n- .+ – .+\d{4}$/],
  threeQuestions: [
    'three questions from my cards, drawn by lot, into a document',
    /^Three questions\n1\. .+\n2\. .+\n3\. .+ documents: Three questions 1\.md$/,
  ],
  oneThing: ['one thing of my day', /^Just one thing, now\n- .+$/],
  projectNews: [
    'new and changed documents in the project “Harbour”',
    /^News of the project: Harbour\n- Tides – new$/,
  ],
  quietDecks: [
    'decks with cards that are due, and that I haven’t revised for two weeks',
    /^Decks left alone for two weeks: 1\n- Capitals of Europe – \d+$/,
  ],
  lateSteps: [
    'steps of my goals whose day has passed',
    /^Late steps: 1\n- Sign up – \d{4}-\d\d-\d\d$/,
  ],
};

test('an agent without a model does what each example says, on what is there', async () => {
  const running = await startTestService();
  const { service } = running;
  let ada = await signIn(running);
  const { accountId } = ada;
  const make = async (path: string, body: object) =>
    String(Object(await ada.json('POST', path, body)).id);
  await make('/v1/projects', { name: 'Attic' });
  const projectId = await make('/v1/projects', { name: 'Harbour' });
  const goalId = await make('/v1/goals', { title: 'Run a race', category: 'health' });
  const due = addCalendarDays(calendarDayOf(service.clock.now(), 'UTC'), 10);
  const steps = {
    method: 'milestones',
    name: 'Steps',
    items: [{ label: 'Sign up', planned: { due } }],
  };
  expect(createTrack(service, accountId, goalId, steps)).toMatchObject({ name: 'Steps' });
  const deck = decksOf(service, accountId).find(({ name }) => name === 'First aid');
  const [card] = deck ? cardsOf(service, deck.id) : [];
  if (!card) expect.fail('There are no cards');
  const answer = (rating: 1 | 3) =>
    storeAnswer(service, accountId, card, {
      rating,
      verdict: { correct: rating === 3 },
      seconds: 30,
    });
  answer(3);

  service.clock.advance(100 * DAY);
  ada = await signIn(running);
  answer(1);
  const threadId = await make('/v1/threads', { projectId, title: 'Quay' });
  await ada.json('PATCH', `/v1/thread/${threadId}`, { title: 'Quay' });
  addMessage(service, accountId, threadId, { role: 'user', content: 'How high is the quay?' });
  const about = { ownerId: accountId, kind: 'document', title: 'Tides' };
  makeArtifact(service, { ...about, originThreadId: threadId });

  const look = async (example: LookedAt) => {
    const objective = seeds.exampleTask[example].objective.replace('{{project}}', 'Harbour');
    expect.soft(objective, example).toContain(PROMISED[example][0]);
    const plan = { cron: '0 8 * * *', tz: 'UTC', kind: 'recurring' };
    const id = await make('/v1/schedules', { ...plan, name: example, objective, example });
    const trial = async () => {
      const before = await runs();
      await ada.json('POST', `/v1/schedules/${id}/trial`);
      return vi.waitFor(async () => {
        const all = await runs();
        expect(all.length).toBe(before.length + 1);
        expect(all[0]?.outcome).toMatch(/^(completed|empty|failed)$/);
        return all[0]?.outcome;
      });
    };
    const runs = async () =>
      v.parse(v.array(taskRun), await ada.json('GET', `/v1/schedules/${id}/runs`));
    const outcome = await trial();
    const [item] = Object(await ada.json('GET', `/v1/schedules/${id}/results`));
    const { title, summary, payload } = Object(item);
    const documents = (Object(payload).documents ?? []).map((one: { title: string }) => one.title);
    const more = documents.length > 0 ? ` documents: ${documents.join(', ')}` : '';
    return {
      trial,
      said: outcome === 'completed' ? `${title}\n${unmarked(summary)}${more}` : outcome,
    };
  };
  for (const example of LOOKED_AT.filter((one) => one !== 'yesterday')) {
    const { said, trial } = await look(example);
    expect.soft(said, example).toMatch(PROMISED[example][1]);
    // A watch tells the same thing once only.
    if (/^(projectNews|quietDecks|lateSteps)$/.test(example)) expect(await trial()).toBe('empty');
  }
  service.clock.advance(DAY);
  expect((await look('yesterday')).said).toMatch(PROMISED.yesterday[1]);
  await running.stop();
}, 30_000);
