import { faultsInBlock } from '@dovrane/engines/lessons/flow/faults.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { proposalsIn } from '@dovrane/engines/lessons/together/proposals.ts';
import { openLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { enterSuggestions } from '../../collab/enterRoom.ts';
import type { RunningService } from '../../startService.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { keptJson } from '../beginLesson.ts';
import { questionsOn } from './questionsOn.ts';

let running: RunningService;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const TEXT =
  'The queen lays up to 2000 eggs on a single summer day. Workers collect nectar from thousands of flowers each week. ' +
  'The drones leave the hive in May and never come back. A colony survives the winter on about 20 kilograms of honey. ' +
  'Karl von Frisch explained how bees dance to each other.';

function makeLesson(text = TEXT) {
  const block = { type: 'paragraph', props: { text } };
  const sections = ['a', 'b'].map((id) => ({ id, title: id, blocks: id === 'a' ? [block] : [] }));
  const { id } = makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'dvf',
    title: 'Bees',
    files: [keptJson(running.service, LESSON_FILE, { locale: 'en', sections })],
    metadata: { primaryFile: LESSON_FILE },
  });
  const address = `/v1/library-artifacts/${id}`;
  const ask = (message: string, person = ada) =>
    person.send('POST', `${address}/assistant`, { message, sectionId: 'a' });
  /** Of the first section. */
  const blocks = async () =>
    Object(await ada.json('GET', `${address}/asset/${LESSON_FILE}`)).sections[0].blocks;
  return { id, ask, blocks };
}

test('the assistant writes questions into the section, and the talk goes on in one conversation', async () => {
  const { ask, blocks } = makeLesson();
  const first = Object(await (await ask('Write questions on this section')).json());
  await vi.waitFor(async () => expect(await blocks()).toHaveLength(4), 20_000);
  const [, ...questions] = await blocks();
  expect(questions.flatMap(faultsInBlock)).toEqual([]);

  const second = Object(await (await ask('What do you think?')).json());
  expect(second.threadId).toBe(first.threadId);
  await vi.waitFor(async () => {
    const messages = JSON.stringify(await ada.json('GET', `/v1/thread/${first.threadId}/messages`));
    expect(messages).toMatch(/What would you like.*at the end of the section/);
  }, 20_000);
  expect(await blocks()).toHaveLength(4);
});

test('whoever may not write in a lesson sends no agent there', async () => {
  const { id, ask } = makeLesson();
  const bob = await signIn(running, 'bob@example.com');
  expect((await ask('Write questions', bob)).status).toBe(404);
  const place = { targetType: 'artifact', targetId: id, docTitle: '', permission: 'commenter' };
  await ada.json('POST', '/v1/access/invites', { ...place, email: 'bob@example.com' });
  expect((await ask('Write questions', bob)).status).toBe(403);
});

test('whoever may only suggest has the agent suggest, and nothing changes in the lesson', async () => {
  const { id, ask, blocks } = makeLesson('In order to dance, bees meet.');
  const bob = await signIn(running, 'bo@example.com');
  const place = { targetType: 'artifact', targetId: id, docTitle: '', permission: 'suggester' };
  await ada.json('POST', '/v1/access/invites', { ...place, email: 'bo@example.com' });
  const before = await blocks();
  expect((await ask('Make it simpler', bob)).status).toBe(200);
  const found = reachable(running.service, ada.accountId, id);
  if (!found) throw new Error('Ada has no lesson');
  await vi.waitFor(() => {
    const copies: Uint8Array[] = [];
    const tell = (_kind: number, _number: number, bytes = new Uint8Array()) =>
      void copies.push(bytes);
    enterSuggestions(running.service, found, { page: 'ada', tell, end() {} })?.leave();
    const document = openLesson(copies[0] ?? new Uint8Array());
    const proposals = document && proposalsIn(new FlowCrdt(document));
    const kind = 'agent';
    expect(proposals).toMatchObject([
      { gone: expect.any(String), put: 'To dance, bees meet.', kind },
    ]);
  }, 20_000);
  expect(await blocks()).toEqual(before);
});

test('questions ask for telling words of the whole text, and say it when somebody is wrong', () => {
  expect(questionsOn([TEXT], 'en')).toMatchObject([
    { type: 'mcq', props: { feedbackIncorrect: expect.stringContaining('queen') } },
    { type: 'fill_blank', props: { text: expect.stringContaining('{{a}}') } },
    { props: { feedbackIncorrect: expect.stringMatching(/honey|Frisch/) } },
  ]);
  expect(questionsOn(['Too short.'], 'en')).toEqual([]);
});
