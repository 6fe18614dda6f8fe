import * as v from 'valibot';
import { expect, test, vi } from 'vitest';
import { changeProfile } from '../settings/profile.ts';
import { signIn, startTestService } from '../testService.ts';

const runSchema = v.looseObject({
  id: v.string(),
  startedAt: v.nullable(v.string()),
  endedAt: v.nullable(v.string()),
});

test('no more agents work at once than the person wants', async () => {
  const service = await startTestService({ instant: false });
  const ada = await signIn(service);
  changeProfile(service.service, ada.accountId, {
    namespace: 'profile',
    key: 'maxConcurrentAgents',
    value: '1',
    baseRev: 0,
  });
  const thread = v.parse(v.object({ id: v.string() }), await ada.json('POST', '/v1/threads', {}));
  const start = async () =>
    v.parse(
      runSchema,
      await ada.json('POST', '/v1/runs', { threadId: thread.id, objective: 'Volcanoes' }),
    );
  const [first, second] = [await start(), await start()];
  const read = async ({ id }: { id: string }) =>
    v.parse(runSchema, await ada.json('GET', `/v1/run/${id}`));

  await vi.waitFor(async () => expect((await read(first)).startedAt).not.toBeNull());
  expect(await ada.json('GET', '/v1/runs?active=true')).toMatchObject([
    { id: first.id, status: 'running' },
    { id: second.id, status: 'queued', queuePosition: 1 },
  ]);
  // What they have planned comes after all that they ask themselves.
  const caller = service.service.handedIn.find(({ callAgent }) => callAgent !== undefined);
  const planned = caller?.callAgent?.({
    accountId: ada.accountId,
    threadId: thread.id,
    title: 'Tides',
    words: 'Tides',
    ambient: '',
    metadata: {},
    task: { isWatch: false, canWait: true },
  });
  const third = await start();
  expect(await ada.json('GET', '/v1/runs?active=true')).toMatchObject([
    { id: first.id },
    { id: second.id, queuePosition: 1 },
    { id: planned?.runId, queuePosition: 3 },
    { id: third.id, queuePosition: 2 },
  ]);
  await ada.send('POST', `/v1/run/${first.id}/kill`);
  await vi.waitFor(async () => expect((await read(second)).startedAt).not.toBeNull());
  await service.stop();
});
