import * as v from 'valibot';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { addMessage, changeMessage } from './messages.ts';
import { newThread, threads, type ThreadData } from './threads.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

async function create() {
  const { id } = v.parse(v.object({ id: v.string() }), await ada.json('POST', '/v1/threads', {}));
  return id;
}

test('the conversation in which something was said last comes first, under its new name', async () => {
  const [older] = [await create(), await create()];
  service.service.clock.advance(1000);
  addMessage(service.service, ada.accountId, older, { role: 'user', content: 'Hello' });
  await ada.send('PATCH', `/v1/thread/${older}`, { title: '  Greetings ' });
  const answer = await ada.send('GET', '/v1/threads?limit=1');
  expect(await answer.json()).toEqual([
    expect.objectContaining({ id: older, title: 'Greetings', messageCount: 1, status: 'idle' }),
  ]);
  expect(nextCursorOf(answer.headers.get('link'))).not.toBeNull();
});

test('messages are read back page by page, the newest first', async () => {
  const threadId = await create();
  const say = (content: string) =>
    addMessage(service.service, ada.accountId, threadId, { role: 'user', content });
  for (const content of ['1', '2', '3']) say(content);
  const read = async (query: string) => {
    const answer = await ada.send('GET', `/v1/thread/${threadId}/messages?${query}`);
    const rows = v.parse(v.array(v.object({ content: v.string() })), await answer.json());
    return {
      rows: rows.map(({ content }) => content),
      next: nextCursorOf(answer.headers.get('link')),
    };
  };
  const newest = await read('limit=2');
  expect(newest.rows).toEqual(['3', '2']);
  say('4');
  expect(await read(`limit=2&after=${newest.next}`)).toEqual({ rows: ['1'], next: null });
});

test('nothing is dated before what stands in the conversation, even when the clock is set back', async () => {
  const threadId = await create();
  const ask = async () => {
    await ada.json('POST', '/v1/runs', { threadId, objective: '/play explain', locale: 'en' });
    const latest = () => ada.json('GET', `/v1/thread/${threadId}/runs?limit=1`);
    await expect.poll(latest).toMatchObject([{ status: 'completed' }]);
  };
  const dates = async () => {
    const lists = ['messages', 'events'].map((list) =>
      ada.json('GET', `/v1/thread/${threadId}/${list}`),
    );
    const dated = v.array(v.object({ createdAt: v.string() }));
    return (await Promise.all(lists)).flatMap((list) =>
      v.parse(dated, list).map(({ createdAt }) => createdAt),
    );
  };
  await ask();
  const before = (await dates()).toSorted();
  service.service.clock.advance(-5000);
  await ask();
  service.service.clock.advance(5000);
  const all = (await dates()).toSorted();
  expect(all.length).toBeGreaterThan(before.length);
  expect(all.slice(0, before.length)).toEqual(before);
});

test.each([
  ['messages?after=1e300', 400],
  ['messages?after=-1', 400],
  ['events?after=99999999999999999999', 400],
  ['runs?start=1e300', 400],
  ['runs?start=9007199254740991', 200],
])('a place in a list that no list has, %s, is answered with %d', async (list, status) => {
  expect((await ada.send('GET', `/v1/thread/${await create()}/${list}`)).status).toBe(status);
});

test('a change beside the words keeps the rest of the message', async () => {
  const threadId = await create();
  const said = { runId: 'r1', readAt: null };
  const { messageId } = addMessage(service.service, ada.accountId, threadId, {
    role: 'user',
    content: 'And cheese',
    metadata: { kind: 'say' },
    said,
  });
  const readAt = '2030-01-01T00:00:00.000Z';
  changeMessage(service.service, ada.accountId, threadId, messageId, { said: { ...said, readAt } });
  expect(await ada.json('GET', `/v1/thread/${threadId}/messages`)).toEqual([
    expect.objectContaining({
      content: 'And cheese',
      metadata: { kind: 'say' },
      said: { ...said, readAt },
    }),
  ]);
});

const WAITING = { status: 'running', awaitingSince: 1, openQuestions: 2 } as const;

test.each<[string, Partial<ThreadData>, Partial<ThreadData>, string[]]>([
  ['a new name', {}, { title: 'Tides' }, ['thread.changed']],
  ['words', {}, { lastActivityAt: 2, messageCount: 1 }, ['thread.updated']],
  ['the one answer of two that are open', WAITING, { openQuestions: 1 }, ['thread.updated']],
  ['an answer that was read already', {}, { unread: false }, []],
])('pages hear only of what is new to them: %s', (_, before, change, types) => {
  const { service: running } = service;
  const { id } = threads.create(running, ada.accountId, { ...newThread(1, null), ...before });
  const position = running.events.position();
  threads.change(running, ada.accountId, id, (thread) => ({ ...thread, ...change }));
  const told = running.events.after(ada.accountId, position) ?? [];
  expect(told.map(({ type }) => type)).toEqual(types);
});

test('an agent goes without memories where they are switched off', async () => {
  const threadId = await create();
  const memory = `/v1/thread/${threadId}/memory`;
  expect(await ada.json('GET', memory)).toMatchObject({ memoryEnabled: true, mayEnable: true });
  expect(await ada.json('PUT', memory, { enabled: false })).toMatchObject({ memoryEnabled: false });
  await ada.json('POST', '/v1/runs', { threadId, objective: 'Hello', locale: 'en' });
  await expect
    .poll(() => ada.json('GET', `/v1/thread/${threadId}/events`))
    .toContainEqual(
      expect.objectContaining({
        eventType: 'memory.startup_recall',
        payload: { outcome: 'disabled', off: 'thread' },
      }),
    );
});

test('to another person, a conversation does not exist', async () => {
  const threadId = await create();
  const bob = await signIn(service, 'bob@example.org');
  expect((await bob.send('GET', `/v1/thread/${threadId}/messages`)).status).toBe(404);
  expect((await bob.send('PATCH', `/v1/thread/${threadId}`, { title: 'Mine' })).status).toBe(404);
});

test.each(['en', 'fr', 'it', 'de', 'es', 'pt'])(
  'a new account finds examples in its language: %s',
  async (locale) => {
    const { account } = service.service.accounts.signIn(`${locale}@example.org`, locale);
    const person = await signIn(service, account.email);
    const threads = v.parse(
      v.array(v.object({ title: v.string(), projectId: v.nullable(v.string()) })),
      await person.json('GET', '/v1/threads'),
    );
    expect(threads).toHaveLength(4);
    expect(threads[0]).toMatchObject({ projectId: null });
    expect(await person.json('GET', '/v1/projects?all=true')).toMatchObject([
      { threadCount: 2 },
      { threadCount: 1 },
      { threadCount: 0 },
    ]);
  },
);
