import { afterAll, beforeAll, expect, it } from 'vitest';
import { signIn, startTestService, type Person } from '../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const proposed = async (person = ada) =>
  Object(await person.json('GET', '/v1/proposed-requests?locale=en')).requests;

it('proposes first what the class trip answers, and only what can be done', async () => {
  const requests = await proposed();
  expect(requests).toHaveLength(4);
  const [{ prompt, project }] = requests;
  expect(prompt).toMatch(/class trip/);

  await ada.json('PUT', '/v1/skills/lesson', { enabled: false });
  await ada.json('DELETE', `/v1/project/${project}`);
  expect(await proposed()).toEqual([
    { prompt: expect.stringMatching(/^Make a web page/), project: null },
    { prompt: expect.stringMatching(/^Research/), project: null },
    { prompt: expect.stringMatching(/^Write a letter/), project: null },
  ]);
});

it('proposes nothing once there is a model, and the first conversation never speaks of one', async () => {
  const thinking = await startTestService({
    model: { address: 'http://localhost:9/v1', models: {} },
  });
  const bob = await signIn(thinking);
  expect(await proposed(bob)).toBeNull();
  const [welcome] = Object(await bob.json('GET', '/v1/threads?limit=1'));
  const [answer] = Object(await bob.json('GET', `/v1/thread/${welcome.id}/messages`));
  expect(answer.content).toMatch(/class trip\?\]\(\/\?project=/);
  expect(answer.content).not.toMatch(/model|\{\{/);
  await thinking.stop();
});
