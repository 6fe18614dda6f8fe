import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { SayResult } from '#lib/bridge/channels/says.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { eventsOfThread } from './runLog.ts';
import { signIn, startTestService, upload, type Person } from '../testService.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let threadId: string;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
beforeEach(async () => {
  ({ id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string });
});
afterAll(() => service.stop());

/** A run that waits for an answer, so that it reads nothing until it gets one. */
async function waitingRun() {
  const asked = { threadId, objective: 'Bees', locale: 'en' };
  const { id } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  const interruptId = await vi.waitFor(async () => {
    const { interrupts } = (await ada.json('GET', `/v1/run/${id}/interrupts`)) as {
      interrupts: { interruptId: string }[];
    };
    expect(interrupts).toHaveLength(1);
    return interrupts[0]?.interruptId;
  });
  const resume = () =>
    ada.json('POST', `/v1/run/${id}/resolve`, {
      response: { interruptId, answers: [{ questionId: 'purpose', answer: 'Honey' }] },
    });
  const ended = () =>
    vi.waitFor(async () =>
      expect(await ada.json('GET', `/v1/run/${id}`)).toMatchObject({ status: 'completed' }),
    );
  return { id, resume, ended };
}

const say = (runId: string, message: string, clientId: string = crypto.randomUUID()) =>
  ada.json('POST', `/v1/run/${runId}/says`, {
    message,
    priority: 'inline',
    clientId,
  }) as Promise<SayResult>;
const history = async () =>
  (await ada.json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[];
const unsay = async (runId: string, messageId: string) =>
  (await ada.send('DELETE', `/v1/run/${runId}/says/${messageId}`)).status;

describe('words said into a run', () => {
  it('are read between two steps, once, and answered', async () => {
    const run = await waitingRun();
    const clientId = crypto.randomUUID();
    const said = await say(run.id, 'And wax', clientId);
    expect(said).toMatchObject({ delivered: true, message: { said: { readAt: null } } });
    expect(await say(run.id, 'And wax', clientId)).toEqual(said);
    await run.resume();
    await run.ended();

    const messages = await history();
    const own = messages.filter(({ content }) => content === 'And wax');
    expect(own).toMatchObject([{ messageId: clientId, said: { readAt: expect.any(String) } }]);
    expect(messages.at(-3)?.content).toContain('what you added');
    const events = (await ada.json('GET', `/v1/thread/${threadId}/events`)) as RunEvent[];
    const read = events.filter(({ eventType }) => eventType === 'say.read');
    expect(read.map(({ payload }) => payload)).toEqual([{ message: own[0] }]);
    expect(await unsay(run.id, clientId)).toBe(409);
  });

  it('are read together with their files', async () => {
    const run = await waitingRun();
    const sha256 = await upload(ada, 'price\n1.10\n2.20\n3.30\n');
    const prices = { name: 'prices.csv', mimeType: 'text/csv', size: 21, sha256 };
    const brought = { message: '', priority: 'interrupt', attachments: [prices] };
    const clientId = crypto.randomUUID();
    await ada.json('POST', `/v1/run/${run.id}/says`, { ...brought, clientId });
    await run.resume();
    await run.ended();
    const answers = (await history()).map(({ content }) => content);
    expect(answers.filter((text) => /what you added.*prices\.csv.*6\.60/s.test(text))).toHaveLength(
      1,
    );
  });

  it('can be taken back until then', async () => {
    const run = await waitingRun();
    const clientId = crypto.randomUUID();
    await say(run.id, 'Forget it', clientId);
    expect(await unsay(run.id, clientId)).toBe(200);
    expect(await unsay(run.id, clientId)).toBe(200);
    await run.resume();
    await run.ended();
    expect((await history()).map(({ content }) => content)).not.toContain('Forget it');
    expect(await ada.json('GET', '/v1/threads?limit=1')).toMatchObject([{ messageCount: 2 }]);
  });

  it('do not reach a run that has ended; what one left unread, the next one reads', async () => {
    const stopped = await waitingRun();
    await say(stopped.id, 'Too late');
    await ada.json('POST', `/v1/run/${stopped.id}/stop`);
    expect(await say(stopped.id, 'Hello?')).toEqual({ delivered: false, reason: 'no_pod' });
    const next = await waitingRun();
    const late = (await history()).find(({ content }) => content === 'Too late');
    expect(late?.said).toEqual({ runId: stopped.id, readAt: expect.any(String) });
    expect(await say(next.id, 'x'.repeat(20_001))).toEqual({
      delivered: false,
      reason: 'too_long',
    });
  });
});

describe('a task that is sent again', () => {
  it('starts one run, whoever repeats it', async () => {
    const task = { id: crypto.randomUUID(), threadId, objective: 'Bees', locale: 'en' };
    const runs = await Promise.all([1, 2].map(() => ada.json('POST', '/v1/runs', task)));
    expect(runs[0]).toMatchObject({ id: (runs[1] as { id: string }).id });
    expect(await history()).toMatchObject([{ messageId: task.id, content: 'Bees' }]);
  });

  it('goes to the agent that was told, or to a new one when that has ended without reading it', async () => {
    const { id: runId } = await waitingRun();
    const id = crypto.randomUUID();
    await say(runId, 'And wax', id);
    const again = () => ada.json('POST', '/v1/runs', { id, threadId, objective: 'And wax' });
    expect(await again()).toMatchObject({ id: runId });
    await ada.send('POST', `/v1/run/${runId}/kill`);
    const next = (await again()) as { id: string };
    expect(next.id).not.toBe(runId);
    const said = (await history()).find(({ content }) => content === 'And wax');
    expect(said).toMatchObject({ messageId: id, runId: next.id });
  });
});

it('dates nothing before what stands in the conversation, though the clock is set back', async () => {
  const { id, resume, ended } = await waitingRun();
  const before = (await history()).map(({ messageId }) => messageId);
  service.service.clock.advance(-60_000);
  await say(id, 'And wax');
  await resume();
  await ended();
  await ada.json('POST', '/v1/runs', { threadId, objective: '/play lesson' });
  const messages = (await history()).toReversed();
  const times = messages.map(({ createdAt }) => createdAt);
  expect(times).toEqual(times.toSorted());
  expect(messages.slice(0, before.length).map(({ messageId }) => messageId)).toEqual(before);
  const { events } = eventsOfThread(service.service, ada.accountId, threadId, 200);
  const told = events.map(({ createdAt }) => createdAt);
  expect(told).toEqual(told.toSorted());
  service.service.clock.advance(60_000);
});
