import { afterEach, expect, it, vi } from 'vitest';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import { commentsOutbox } from '#lib/collab/commentsOutbox.ts';
import { createCommentsStore } from '#lib/collab/commentsStore.ts';
import { replyAsAgent } from './comments.ts';
import { findArtifact } from '../../artifacts/artifacts.ts';
import { signIn, startTestService } from '../../testService.ts';

let stops: (() => unknown)[] = [];
afterEach(async () => {
  for (const stop of stops.toReversed()) await stop();
  stops = [];
});

async function started() {
  const running = await startTestService();
  stops.push(running.stop);
  return running;
}
type Running = Awaited<ReturnType<typeof started>>;

/** A person's page with the comments on the table open. */
async function open(running: Running, email = 'ada@example.org') {
  const person = await signIn(running, email);
  const network = { lost: false };
  const store = createCommentsStore({
    apiBase: running.address,
    target: { kind: 'artifact', id: SHARED_TABLE.id },
    outbox: commentsOutbox(null),
    async fetch(input, init) {
      if (network.lost) throw new TypeError('no network');
      const headers = new Headers(init?.headers);
      headers.set('cookie', person.cookie);
      return globalThis.fetch(input, { ...init, headers });
    },
  });
  await store.refresh();
  return { person, store, network };
}

const PATH = `/v1/library-artifacts/${SHARED_TABLE.id}/comments`;
const FENCE = { type: 'object' as const, objectId: 'fence' };

it('keeps a conversation about the table, and lets each do what they may', async () => {
  const running = await started();
  const ada = await open(running);
  const ben = await open(running, 'ben@example.org');
  const toAda = vi.spyOn(running.service.events, 'note');

  await ben.store.add('Too few beans', FENCE, [
    { kind: 'person', id: ada.person.accountId, name: 'Ada' },
  ]);
  expect(toAda).toHaveBeenCalledWith(ada.person.accountId, 'comments.changed', {
    artifactId: SHARED_TABLE.id,
  });
  await ada.store.refresh();
  const [beans] = ada.store.state.comments;
  expect(beans).toMatchObject({ body: 'Too few beans', anchor: FENCE, status: 'open' });
  expect(beans?.mentions).toMatchObject([{ id: ada.person.accountId, removed: false }]);

  const id = beans?.id ?? '';
  await ada.store.reply(id, 'I can plant more');
  await ada.store.setResolved(id, true);
  await ben.store.refresh();
  expect(
    ben.store.state.comments.map(({ body, parentId, status }) => [body, parentId, status]),
  ).toEqual([
    ['Too few beans', null, 'resolved'],
    ['I can plant more', id, 'open'],
  ]);

  // Ben has not seen yet that the place was moved.
  const etag = 'as-read';
  expect(await ada.store.reanchor(id, { ...FENCE, objectId: 'gate' }, etag)).toBe('held');
  expect(await ben.store.reanchor(id, FENCE, etag)).toBe('stale');

  await ada.store.remove(id);
  await ben.store.refresh();
  expect(ben.store.state.comments).toEqual([]);
});

it('takes a comment once, however often it is sent, and none back that was deleted', async () => {
  const running = await started();
  const { person, store, network } = await open(running);
  network.lost = true;
  await store.add('From the train', null);
  const [entry] = store.state.pending;
  network.lost = false;
  await store.flush();
  expect(store.state.pending).toEqual([]);

  const again = await person.send('POST', PATH, entry?.create);
  expect([again.status, Object(await again.json()).id]).toEqual([200, store.state.comments[0]?.id]);
  await store.remove(store.state.comments[0]?.id ?? '');
  expect((await person.send('POST', PATH, entry?.create)).status).toBe(409);
  expect(await person.json('GET', PATH)).toMatchObject({ comments: [], total: 0 });
});

it('takes the comments of a file once, and reads a long list to its end', async () => {
  const running = await started();
  const { person, store } = await open(running);
  const one = { author: 'Cy', createdAt: '2020-02-03T04:05:06Z', resolved: false, anchor: null };
  const file = Array.from({ length: 620 }, (_, at) => ({
    ...one,
    key: `note-${at}`,
    body: `Note ${at}`,
    replies: at === 0 ? [{ author: 'Di', createdAt: one.createdAt, body: 'Yes' }] : [],
  }));
  expect(await store.importFromFile(file)).toBe(true);
  expect(await store.importFromFile(file)).toBe(true);
  // All are as old as each other: they stand as the file has them.
  const read = store.state.comments.filter(({ parentId }) => parentId === null);
  expect(read.map(({ body }) => body)).toEqual(file.map(({ body }) => body));
  expect(store.state.comments.find(({ body }) => body === 'Yes')).toMatchObject({
    fileAuthor: 'Di',
    author: null,
  });

  const list = await person.send('GET', `${PATH}?limit=500`);
  const etag = list.headers.get('etag') ?? '';
  const unchanged = () => person.send('GET', PATH, undefined, { 'if-none-match': etag });
  expect((await unchanged()).status).toBe(304);
  await store.add('One more', null);
  expect((await unchanged()).status).toBe(200);
});

it('signs what an agent says with the person who called it, in the words of who reads', async () => {
  const running = await started();
  const { store, person } = await open(running);
  await store.add('Who waters?', null);
  const parentId = store.state.comments[0]?.id ?? '';
  const artifact = findArtifact(running.service, SHARED_TABLE.id);
  if (!artifact) throw new Error('There is no table.');
  replyAsAgent(running.service, artifact, { parentId, agentOf: person.accountId, body: 'Ben.' });
  await store.refresh();
  expect(store.state.comments.at(-1)).toMatchObject({
    body: 'Ben.',
    parentId,
    author: { name: 'Agent for Ada' },
  });
});
