import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { addMessage } from '../../../../service/threads/messages.ts';
import { signIn, startTestService, type Person } from '../../../../service/testService.ts';
import { testBridge } from '../testBridge.ts';
import { withOlderWindow } from './historyWindow.ts';
import { findPendingInterrupt } from './pendingInterrupt.ts';
import { readThreadWindow, readThreadWindowRest, type GetAnswer } from './readThreadWindow.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let threadId: string;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
  ({ id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string });
  vi.stubGlobal('window', { dovrane: testBridge(service.address, ada.cookie) });
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await service.stop();
});

/** As whoever asks the service without a bridge. */
const get = async (target: string): Promise<GetAnswer> => {
  const answer = await ada.send('GET', target);
  return { status: answer.status, body: await answer.json(), link: answer.headers.get('link') };
};

it('opens a long thread at its end and reads it back to its beginning', async () => {
  const contents = Array.from({ length: 200 }, (_, index) => String(index));
  for (const content of contents) {
    service.service.clock.advance(1000);
    const role = Number(content) % 2 === 0 ? 'user' : 'assistant';
    addMessage(service.service, ada.accountId, threadId, { role, content });
  }
  let shown = await readThreadWindow(threadId);
  expect(shown).toMatchObject({ turns: 10, failure: null, eventsFailure: null });
  const { retryAfterMs: _, ...newest } = shown;
  expect(await readThreadWindowRest(get, threadId)).toEqual(newest);
  while (shown.older) {
    shown = withOlderWindow(shown, await readThreadWindow(threadId, 25, shown.older));
  }
  expect(shown.messages.map(({ content }) => content)).toEqual(contents.toReversed());
});

it('says why there is nothing to show, and when to ask again', async () => {
  expect(await readThreadWindow('no-thread')).toMatchObject({ failure: 'not_found' });
  const unknown = crypto.randomUUID();
  expect(await readThreadWindow(unknown)).toMatchObject({ messages: [], failure: 'not_found' });
  expect(await readThreadWindowRest(get, unknown)).toMatchObject({ failure: 'not_found' });
  expect(await readThreadWindowRest(async () => null, threadId)).toMatchObject({
    failure: 'network',
    eventsFailure: 'network',
  });
  const busy = { kind: 'rate_limited', message: '' };
  const invoke = (channel: string) =>
    Promise.reject({ ...busy, retryAfterSeconds: channel === 'thread:events' ? 7 : 2 });
  vi.stubGlobal('window', { dovrane: { invoke } });
  expect(await readThreadWindow(threadId)).toMatchObject({
    failure: 'rate_limited',
    retryAfterMs: 7_000,
  });
});

it('finds the question that a run waits on', async () => {
  const send: typeof fetch = (path) => ada.send('GET', String(path));
  expect(await findPendingInterrupt(send, threadId)).toBeNull();
  const asked = { threadId, objective: 'Bees', locale: 'en' };
  const { id: runId } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  await vi.waitFor(async () =>
    expect(await findPendingInterrupt(send, threadId)).toMatchObject({
      threadId,
      runId,
      payload: { type: 'clarification' },
    }),
  );
  expect(await findPendingInterrupt(() => Promise.reject(new Error()), threadId)).toBeNull();
});
