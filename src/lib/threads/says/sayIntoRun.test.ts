import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { messageRows } from '#lib/runs/messageRows.ts';
import { ThreadFeed } from '#lib/runs/threadFeed.ts';
import { testContext } from '#lib/runs/testContext.ts';
import { signIn, startTestService } from '../../../../service/testService.ts';
import { readThreadWindow } from '../history/readThreadWindow.ts';
import { testBridge } from '../testBridge.ts';
import { deliveredSay, mergePendingSays, readSayOf, type PendingSay } from './pendingSays.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  service = await startTestService();
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await service.stop();
});

it('moves from beside the composer to its place in the feed, where a reload finds it too', async () => {
  const { cookie } = await signIn(service);
  const bridge = testBridge(service.address, cookie);
  vi.stubGlobal('window', { dovrane: bridge });
  const threadId = await bridge.invoke('thread:create', {});
  const context = { ...testContext, threadId };
  const live = new ThreadFeed(context);
  let pending: PendingSay[] = [];
  bridge.on('agent:event', ({ event }) => {
    const read = readSayOf(event);
    if (!read) return live.hear(event);
    pending = mergePendingSays([read], pending);
    for (const row of messageRows(read, context)) live.upsert(row);
  });
  const asked = new Promise<string>((resolve) => {
    bridge.once('agent:interrupt', ({ interruptId }) => resolve(interruptId));
  });
  const done = new Promise((resolve) => {
    bridge.once('agent:done', resolve);
  });

  // Two words are too few, so the agent asks, and reads nothing until it is answered.
  const agentId = await bridge.invoke('agent:start', { threadId, objective: 'Bees', locale: 'en' });
  const interruptId = await asked;
  live.read(await readThreadWindow(threadId));
  const said = await bridge.invoke('agent:say', {
    agentId,
    message: 'And wax?',
    priority: 'inline',
    clientId: crypto.randomUUID(),
  });
  const say = deliveredSay(said);
  pending = say ? [say] : [];
  expect(pending).toMatchObject([{ runId: agentId, content: 'And wax?' }]);
  await bridge.invoke('agent:resolve', {
    agentId,
    response: { interruptId, answers: [{ questionId: 'purpose', answer: 'Exam' }] },
  });
  await done;

  expect(pending).toEqual([]);
  const reloaded = new ThreadFeed(context);
  reloaded.read(await readThreadWindow(threadId));
  // The last row, the answer, is another one once it is stored.
  const rowsOf = (feed: ThreadFeed) => feed.layOut().map(({ id }) => id);
  expect(rowsOf(live).slice(0, -1)).toEqual(rowsOf(reloaded).slice(0, -1));
  expect(rowsOf(live)).toContain(say?.messageId);
});
