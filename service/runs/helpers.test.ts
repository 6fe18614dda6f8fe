import { afterEach, beforeEach, expect, it } from 'vitest';
import type { ThreadAgent, ThreadTask } from '#lib/bridge/channels/threadAgents.ts';
import type { RunEvent, WireRun } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { startTestModel } from '../testModel.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let threadId: string;

const read = async <Answer>(path: string) => (await ada.json('GET', path)) as Answer;
const agents = async () =>
  (await read<{ agents: ThreadAgent[] }>(`/v1/thread/${threadId}/agents`)).agents;
const named = async (title: string) => (await agents()).find((agent) => agent.title === title);
const until = async <Value>(look: () => Promise<Value>, meets: (value: Value) => boolean) =>
  expect.poll(async () => meets(await look())).toBe(true);
const statusOf = async (runId: string) => (await read<WireRun>(`/v1/run/${runId}`)).status;
const start = async (objective: string) => {
  const asked = { threadId, objective, locale: 'en' };
  return ((await ada.json('POST', '/v1/runs', asked)) as WireRun).id;
};

beforeEach(async () => {
  service = await startTestService();
  ada = await signIn(service);
  threadId = ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;
});
afterEach(() => service.stop());

it('has three helpers at once, hears how they end, and starts the failed one again', async () => {
  const runId = await start('/play delegation');
  await until(
    () => statusOf(runId),
    (status) => status === 'completed',
  );
  expect(await agents()).toMatchObject([
    { title: 'Check the date', status: 'failed', canRetry: true, ending: { kind: 'unreported' } },
    { title: 'Look for sources', status: 'completed', reportPath: 'reports/look-for-sources.md' },
    { title: 'Read the minutes', status: 'completed', canRetry: false },
  ]);

  const failed = await named('Check the date');
  const retry = `/v1/thread/${threadId}/agents/${failed?.jobId}/retry`;
  const again = (await ada.json('POST', retry)) as { jobId: string };
  // Sent again, or from another tab, it starts no second one.
  expect(await ada.json('POST', retry)).toEqual(again);
  await until(
    () => statusOf(again.jobId),
    (status) => status === 'completed',
  );
  expect(
    (await ada.send('POST', `/v1/thread/${threadId}/agents/${again.jobId}/retry`)).status,
  ).toBe(409);
  const [newest, old] = (await agents()).filter(({ title }) => title === 'Check the date');
  expect([newest, old]).toMatchObject([
    { jobId: again.jobId, status: 'completed', reportPath: 'reports/check-the-date-2.md' },
    { jobId: failed?.jobId, status: 'failed', canRetry: false },
  ]);
  const report = await ada.send('GET', `/v1/thread/${threadId}/files/asset/${newest?.reportPath}`);
  expect(await report.text()).toContain('26 June');
});

it('keeps what helpers do out of the conversation', async () => {
  const runId = await start('/play delegation');
  await until(
    () => statusOf(runId),
    (status) => status === 'completed',
  );
  const events = await read<RunEvent[]>(`/v1/thread/${threadId}/events?limit=500`);
  expect(new Set(events.map((event) => event.runId))).toEqual(new Set([runId]));
  const runs = await read<WireRun[]>(`/v1/thread/${threadId}/runs`);
  expect(runs.map(({ id }) => id)).toEqual([runId]);
  const messages = await read<ThreadMessage[]>(`/v1/thread/${threadId}/messages`);
  expect(messages.map(({ role }) => role)).toEqual(['assistant', 'user']);
  const helper = await named('Read the minutes');
  const own = await read<{ events: RunEvent[] }>(`/v1/run/${helper?.jobId}/events?limit=500`);
  expect(own.events.at(-1)?.eventType).toBe('run.completed');
});

it('reaches a helper with words and with a stop, and goes on after a restart', async () => {
  const { data } = service;
  const restart = async (instant: boolean) => {
    await service.stop();
    service = { ...(await startTestService({ data, instant })), data };
    ada = await signIn(service);
  };
  await service.stop();
  service = { ...(await startTestService({ data, instant: false })), data };
  ada = await signIn(service);
  threadId = ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;
  const runId = await start('/play delegation');
  await until(agents, ({ length }) => length === 3);
  const [reader, researcher] = [await named('Read the minutes'), await named('Look for sources')];
  const say = { message: 'Mind the choir.', priority: 'interrupt', clientId: crypto.randomUUID() };
  expect(await ada.json('POST', `/v1/run/${reader?.jobId}/says`, say)).toMatchObject({
    delivered: true,
  });
  await ada.send('POST', `/v1/run/${researcher?.jobId}/stop`);
  await until(
    () => read<{ events: RunEvent[] }>(`/v1/run/${reader?.jobId}/events?limit=500`),
    ({ events }) => events.some(({ eventType }) => eventType === 'say.read'),
  );
  await until(
    () => named('Look for sources'),
    (agent) => agent?.status === 'stopped' && agent.canRetry,
  );
  expect(await read(`/v1/thread/${threadId}/messages`)).toHaveLength(1);
  expect(await statusOf(runId)).toBe('in_progress');

  await restart(true);
  await until(
    () => statusOf(runId),
    (status) => status === 'completed',
  );
  expect(await agents()).toHaveLength(3);
  expect(await named('Read the minutes')).toMatchObject({ status: 'completed' });
});

it('ends helpers with the agent that they help, and with the conversation', async () => {
  const { data } = service;
  await service.stop();
  service = { ...(await startTestService({ data, instant: false })), data };
  ada = await signIn(service);
  threadId = ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;
  const runId = await start('/play delegation');
  await until(agents, ({ length }) => length === 3);
  await ada.send('POST', `/v1/run/${runId}/kill`);
  expect((await agents()).map(({ status }) => status)).toEqual(['killed', 'killed', 'killed']);
  const [helper] = await agents();
  await ada.json('POST', `/v1/thread/${threadId}/agents/${helper?.jobId}/retry`);
  expect(await agents()).toHaveLength(4);
  await ada.send('DELETE', `/v1/thread/${threadId}`);
  const left = service.service.database.sql.get`SELECT count(*) AS runs FROM runs`;
  expect(left).toMatchObject({ runs: 0 });
});

it('has commands that go on after their step, until they are through or stopped', async () => {
  const runId = await start('/play toolCards');
  await until(
    () => statusOf(runId),
    (status) => status === 'completed',
  );
  const address = `/v1/thread/${threadId}/tasks`;
  const { tasks, total } = await read<{ tasks: ThreadTask[]; total: number }>(address);
  expect([total, tasks]).toMatchObject([1, [{ runId, command: 'sleep 600 &', status: 'running' }]]);
  const stop = `${address}/${tasks[0]?.taskId}/stop`;
  const stopped = await ada.json('POST', stop);
  expect(stopped).toMatchObject({ status: 'stopped' });
  expect(await ada.json('POST', stop)).toEqual(stopped);
});

it('lets a model have helpers that think with it, and read what they report', async () => {
  const model = await startTestModel(({ messages }) => {
    const words = messages.map(({ content }) => content).join('\n');
    if (words.includes('Count the wasps')) return { status: 400, body: 'No wasps' };
    if (words.includes('Count the bees')) return ['There are 7 bees.'];
    if (messages.at(-1)?.role === 'tool') return ['Seven.'];
    const agents = ['bees', 'wasps'].map((title) => ({ title, prompt: `Count the ${title}` }));
    return [{ call: 'agent', args: { agents } }];
  });
  await service.stop();
  service = await startTestService({ model: { address: model.address } });
  ada = await signIn(service);
  threadId = ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;
  const runId = await start('How many are there?');
  await until(
    () => statusOf(runId),
    (status) => status === 'completed',
  );
  expect(await agents()).toMatchObject([
    { title: 'wasps', status: 'failed', canRetry: true },
    { title: 'bees', status: 'completed', reportPath: 'reports/bees.md' },
  ]);
  const heard = model.requests.at(-1)?.messages.at(-1)?.content;
  expect(heard).toMatch(/bees: completed.*There are 7 bees\..*wasps: failed.*no report/s);
  const toHelper = model.requests.find(({ messages }) =>
    messages[0]?.content.includes('You are a helper'),
  );
  const offered = toHelper?.tools?.map((tool) => tool.function.name);
  expect(offered).toContain('read');
  expect(offered).not.toContain('agent');
  model.stop();
});
