import { afterEach, expect, test } from 'vitest';
import { areas } from '../areas.ts';
import { startTestModel } from '../testModel.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { skillsOf } from './skills.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

async function begin(options: Parameters<typeof startTestService>[0] = {}) {
  const service = await startTestService(options);
  ends.unshift(service.stop);
  return { service, ada: await signIn(service) };
}

/** Asks an agent, in a conversation of its own unless one is given, and gives its last words. */
async function ask(person: Person, objective: string, thread?: string) {
  const threadId = thread ?? String(Object(await person.json('POST', '/v1/threads', {})).id);
  const { id } = Object(await person.json('POST', '/v1/runs', { threadId, objective }));
  const status = async () => Object(await person.json('GET', `/v1/run/${id}`)).status;
  await expect.poll(status, { timeout: 20_000 }).toBe('completed');
  const [last] = Object(await person.json('GET', `/v1/thread/${threadId}/messages`));
  return { threadId, said: String(last.content) };
}

const set = (person: Person, id: string, enabled: boolean) =>
  person.send('PUT', `/v1/skills/${id}`, { enabled });

test('what is switched off is neither played nor offered to this person, until it is on again', async () => {
  const { service, ada } = await begin();
  const planned = await ask(ada, 'Plan a lesson on the tides');
  expect(planned.said).toContain('is ready');

  expect((await set(ada, 'lesson', false)).status).toBe(200);
  const asked = ['Plan a lesson on volcanoes', '/play lesson on volcanoes'];
  for (const words of asked) {
    expect((await ask(ada, words)).said).toContain('**Lesson plan** is switched off');
  }
  const goingOn = await ask(ada, 'They are nine', planned.threadId);
  expect(goingOn.said).toContain('**Lesson plan** is switched off');
  const greeted = (await ask(ada, 'Hello!')).said;
  expect(greeted).toContain('Write a letter');
  expect(greeted).not.toContain('Plan a lesson');
  expect((await ask(ada, '/play')).said).not.toContain('/play lesson`');
  const bo = await signIn(service, 'bo@example.org');
  expect((await ask(bo, 'Plan a lesson on volcanoes')).said).toContain('is ready');

  await set(ada, 'lesson', true);
  expect((await ask(ada, 'They are nine', planned.threadId)).said).toContain('now suit this age');
  expect((await set(ada, 'nothing', false)).status).toBe(404);
});

test('a model knows which skills it has, and reads only of those how to go about them', async () => {
  const model = await startTestModel((_, asked) =>
    asked === 0
      ? [
          { call: 'skill', args: { name: 'Letter' } },
          { call: 'skill', args: { name: 'lesson plan' } },
        ]
      : ['Done.'],
  );
  ends.push(() => model.stop());
  const { ada } = await begin({ model: { address: model.address } });
  await set(ada, 'lesson', false);
  await ask(ada, 'Write a letter, then plan a lesson');
  const [first, second] = model.requests;
  expect(first?.messages[0]?.content).toMatch(/- Letter: .*has switched off.*:\n- Lesson plan: /s);
  const [letter, lesson] = second?.messages.slice(-2).map(({ content }) => content) ?? [];
  expect(letter).toContain('One letter has one request');
  expect(lesson).toMatch(/^.*Failed.*switched this skill off/s);
});

test('every skill that an example belongs to is handed in, under an id of its own', () => {
  const skills = skillsOf({ handedIn: areas });
  expect(new Set(skills.map(({ id }) => id)).size).toBe(skills.length);
  const used = areas.flatMap(({ examples = [] }) => examples.flatMap(({ skill }) => skill ?? []));
  expect(skills).toEqual(expect.arrayContaining(used));
});
