import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Idea } from '#lib/ideas/channels.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { answerCard } from '../revision/answers.ts';
import { cardsOf, decksOf, makeDeck } from '../revision/decks.ts';
import { linkDocuments } from '../revision/sources.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

const DAY = 24 * 60 * 60 * 1000;

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const ideas = async (query = '') => (await ada.json('GET', `/v1/ideas${query}`)) as Idea[];

test('what somebody has read or learnt gives ideas, until they have done them or put them off', async () => {
  const { service } = running;
  expect(await ideas()).toEqual([]);

  const document = { ownerId: ada.accountId, kind: 'document', files: [] };
  const [older, newer] = ['Tides', 'Rivers'].map((title) => {
    const { id } = makeArtifact(service, { ...document, title });
    return id;
  });
  await ada.json('POST', `/v1/library-artifacts/${older}/opened`);
  service.clock.advance(1000);
  await ada.json('POST', `/v1/library-artifacts/${newer}/opened`);
  const [deck] = decksOf(service, ada.accountId);
  for (const { id, contents } of cardsOf(service, deck?.id ?? '')) {
    const response =
      contents.kind === 'basic'
        ? { rating: 3 as const }
        : contents.kind === 'cloze'
          ? { blanks: ['?'] }
          : contents.kind === 'mcq'
            ? { picked: [0] }
            : contents.kind === 'matching'
              ? { pairs: [0] }
              : { order: ['?'] };
    answerCard(service, ada.accountId, id, { response, answers: 0, seconds: 1 });
  }
  expect(await ideas()).toMatchObject([
    { kind: 'checkpoint', deckId: deck?.id },
    { kind: 'studyDoc', artifactId: newer },
  ]);
  expect(await ideas('?limit=1')).toHaveLength(1);

  await ada.json('POST', '/v1/ideas/dismiss', { key: `studyDoc:${newer}` });
  await ada.json('POST', '/v1/checkpoints', { deckId: deck?.id });
  expect(await ideas()).toMatchObject([{ kind: 'studyDoc', artifactId: older }]);

  // Cards on a document do away with the idea to make some.
  const source = { title: 'Tides' };
  const made = makeDeck(
    service,
    ada.accountId,
    { name: 'Tides', subject: '', threadId: null, runId: null },
    [{ contents: { kind: 'basic', front: '?', back: '!' }, source }],
  );
  linkDocuments(service, ada.accountId, made.id);
  expect(await ideas()).toEqual([]);

  // Nothing is planned for a goal yet.
  const goal = { title: 'Speak Italian', category: 'learning' };
  const { id: goalId } = Object(await ada.json('POST', '/v1/goals', goal));
  expect(await ideas()).toMatchObject([{ kind: 'goalPlan', goalId, title: goal.title }]);
  await ada.json('PATCH', `/v1/goals/${goalId}`, { status: 'done' });
  expect(await ideas()).toEqual([]);
});

test('decks that are revised often, or not for long, give ideas, and so does a busy project', async () => {
  const { service } = running;
  const bob = await signIn(running, 'bob@example.org');
  const ideasOf = async () => (await bob.json('GET', '/v1/ideas')) as Idea[];
  const cards = Array.from({ length: 10 }, (_, at) => ({
    contents: { kind: 'basic' as const, front: `${at}?`, back: '!' },
  }));
  const about = { name: 'Rivers', subject: 'Geography', threadId: null, runId: null };
  const { id: deckId } = makeDeck(service, bob.accountId, about, cards);
  for (let day = 0; day < 5; day += 1) {
    for (const { id } of cardsOf(service, deckId))
      answerCard(service, bob.accountId, id, { response: { rating: 1 }, answers: day, seconds: 1 });
    service.clock.advance(DAY);
  }
  expect(await ideasOf()).toMatchObject([
    { kind: 'tonight' },
    { kind: 'cadence', deckId, deckName: 'Rivers' },
  ]);
  // What has such a task is not suggested.
  const task = { name: 'Rivers', cron: '0 8 * * *', tz: 'UTC', kind: 'recurring', state: 'active' };
  const planned = { ...task, objective: `Which cards of ${deckId}?`, example: 'cardsToday' };
  const { id: taskId } = Object(await bob.json('POST', '/v1/schedules', planned));
  expect(await ideasOf()).toEqual([]);
  await bob.send('DELETE', `/v1/schedules/${taskId}`);
  service.clock.advance(20 * DAY);
  expect(await ideasOf()).toMatchObject([
    { kind: 'tonight' },
    { kind: 'dormant', deckId, subject: 'Geography', days: 21 },
  ]);

  const project = Object(await bob.json('POST', '/v1/projects', { name: 'Garden' }));
  for (let thread = 0; thread < 5; thread += 1)
    await bob.json('POST', '/v1/threads', { projectId: project.id });
  expect(await ideasOf()).toContainEqual({
    kind: 'projectDigest',
    key: `projectDigest:${project.id}`,
    projectId: project.id,
    projectName: 'Garden',
  });
});
