import { afterAll, beforeAll, expect, it } from 'vitest';
import { agreeTo } from '../../runs/testAnswers.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const threadOf = async () => Object(await ada.json('POST', '/v1/threads', {})).id as string;

/** Waits for the end of a run, or until it asks something. */
async function run(threadId: string, objective: string, about: object = {}) {
  const asked = { threadId, objective, locale: 'en', ...about };
  const { id } = Object(await ada.json('POST', '/v1/runs', asked));
  await expect
    .poll(async () => Object(await ada.json('GET', `/v1/run/${id}`)).status)
    .not.toMatch(/queued|in_progress/);
  return id as string;
}

const madeIn = async (threadId: string) =>
  Object(await ada.json('GET', `/v1/thread/${threadId}/artifacts`)).artifacts as {
    id: string;
    writing: string | null;
    metadata: { primaryFile: string };
  }[];
const textOf = async ({ id, metadata }: { id: string; metadata: { primaryFile: string } }) =>
  (await ada.send('GET', `/v1/library-artifacts/${id}/asset/${metadata.primaryFile}`)).text();

it('changes what the person has open in place of writing another one', async () => {
  const threadId = await threadOf();
  await run(threadId, 'Write a handout on tides, please');
  const [handout] = await madeIn(threadId);
  if (!handout) throw new Error('Nothing was written.');
  expect(await textOf(handout)).toMatch(/^# Tides: handout\n.+\n## To take home\n/s);
  const address = `/v1/library-artifacts/${handout.id}`;
  const { files } = Object(await ada.json('GET', `${address}/manifest`));
  expect(files).toHaveLength(2);

  await run(threadId, 'Make it longer', { activeArtifactId: `art_${handout.id}` });
  expect(await madeIn(threadId)).toHaveLength(1);
  expect(await textOf(handout)).toMatch(/## Check yourself\n.+open\.\n$/s);
  expect(await ada.json('GET', `${address}/versions`)).toMatchObject([
    { by: { kind: 'agent' } },
    { by: { kind: 'agent' }, pinReason: 'before_agent_run' },
  ]);
});

it('keeps what was written when a run breaks off, and says that one waits', async () => {
  const broken = await threadOf();
  await run(broken, '/play handoutBreaksOff bees');
  const [half] = await madeIn(broken);
  expect(half).toMatchObject({ writing: 'interrupted' });
  expect(half && (await textOf(half))).toContain('## In one picture');

  const waiting = await threadOf();
  const runId = await run(waiting, '/play handoutWaits bees');
  expect(await madeIn(waiting)).toMatchObject([{ writing: 'waiting' }]);
  const { interrupts } = Object(await ada.json('GET', `/v1/run/${runId}/interrupts`));
  const [{ interruptId, payload }] = interrupts;
  const response = { interruptId, ...agreeTo(payload) };
  await ada.send('POST', `/v1/run/${runId}/resolve`, { response });
  await expect.poll(async () => (await madeIn(waiting))[0]?.writing).toBeNull();
  const [whole] = await madeIn(waiting);
  expect(whole && (await textOf(whole)).match(/^## /gm)).toHaveLength(4);
});

it('holds a file that was handed over and its artefact alike, whoever writes which', async () => {
  const threadId = await threadOf();
  await run(threadId, '/play lesson bees');
  const artifacts = await madeIn(threadId);
  expect(artifacts).toHaveLength(2);
  const plan = artifacts.find(({ metadata }) => metadata.primaryFile.startsWith('lesson'));
  if (!plan) throw new Error('There is no plan.');
  const path = plan.metadata.primaryFile;
  const file = `/v1/thread/${threadId}/files/asset/${path}`;
  await ada.send('PUT', file, { content: 'Mine', label: 'viewer_edit' });
  expect(await textOf(plan)).toBe('Mine');
  const contentBase64 = Buffer.from('Also mine').toString('base64');
  await ada.send('PUT', `/v1/library-artifacts/${plan.id}/asset/${path}`, { contentBase64 });
  expect(await (await ada.send('GET', file)).text()).toBe('Also mine');

  // The agent writes both files anew, and makes no others of them.
  await run(threadId, 'The class is nine years old');
  expect(await madeIn(threadId)).toHaveLength(2);
  expect(await textOf(plan)).toContain('# Bees');
  const { items } = Object(await ada.json('GET', `/v1/thread/${threadId}/file-artifacts`));
  expect(items).toContainEqual({ path, artifactId: plan.id });
});

it('lists apart what a conversation did not make, and starts one about it', async () => {
  const first = await threadOf();
  await run(first, '/play handout bees');
  const [handout] = await madeIn(first);
  const id = crypto.randomUUID();
  const start = { id, message: { content: 'Make it longer' }, run: { locale: 'en' } };
  const answer = await ada.send('POST', '/v1/threads/start', {
    ...start,
    attachDocument: handout?.id,
  });
  expect(answer.status).toBe(201);
  const listed = await ada.json('GET', `/v1/thread/${id}/artifacts`);
  expect(listed).toMatchObject({ artifacts: [], brought: [{ id: handout?.id }], total: 0 });
  const asked = `/v1/library-artifacts/${handout?.id}?threadId=`;
  expect(await ada.json('GET', asked + id)).toMatchObject({ ofThread: true });
  expect(await ada.json('GET', asked + (await threadOf()))).toMatchObject({ ofThread: false });
  const bob = await signIn(running, 'bob@example.org');
  const stolen = { ...start, id: crypto.randomUUID(), attachDocument: handout?.id };
  expect((await bob.send('POST', '/v1/threads/start', stolen)).status).toBe(404);
});
