import { expect, it, vi } from 'vitest';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import { commentsOutbox } from './commentsOutbox.ts';
import { createCommentsStore, type CommentsOptions } from './commentsStore.ts';

const uuid = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

function comment(number: number, more: Partial<CommentRecord> = {}): CommentRecord {
  return {
    id: uuid(number),
    clientId: null,
    parentId: null,
    author: { id: 'ada', name: 'Ada' },
    fileAuthor: null,
    body: `Comment ${number}`,
    mentions: [],
    anchor: null,
    status: 'open',
    resolvedBy: null,
    resolvedAt: null,
    createdAt: '2027-01-01T10:00:00Z',
    updatedAt: null,
    canDelete: true,
    etag: `e${number}`,
    ...more,
  };
}

const page = (comments: CommentRecord[], next: string | null = null, etag = '"list"') =>
  Response.json({ comments, total: 3, next, canComment: true }, { headers: { etag } });

function memoryStorage(isFull = () => false): Storage {
  const items = new Map<string, string>();
  return {
    length: 0,
    key: () => null,
    clear: () => items.clear(),
    getItem: (key) => items.get(key) ?? null,
    setItem(key, value) {
      if (isFull()) throw new Error('full');
      items.set(key, value);
    },
    removeItem: (key) => void items.delete(key),
  };
}

/** A store whose requests get the given answers, in order; then the network is gone. */
function storeOver(
  answers: (Response | Error | Promise<Response>)[],
  more: Partial<CommentsOptions> = {},
) {
  const fetch = vi.fn<typeof globalThis.fetch>(async () => {
    const answer = (await answers.shift()) ?? new TypeError('no network');
    if (answer instanceof Error) throw answer;
    return answer;
  });
  let ids = 100;
  const store = createCommentsStore({
    target: { kind: 'artifact', id: 'a' },
    fetch,
    outbox: commentsOutbox(memoryStorage()),
    newId: () => uuid((ids += 1)),
    ...more,
  });
  const asked = () =>
    fetch.mock.calls.map(
      ([address, request]) =>
        `${request?.method ?? 'GET'} ${String(address).replace('/v1/library-artifacts/a/comments', '')}`,
    );
  return { store, fetch, asked, bodies: () => store.state.comments.map(({ body }) => body) };
}

it('reads all pages, and asks from then on whether anything is new', async () => {
  const { store, fetch, asked, bodies } = storeOver([
    page([comment(1)], 'x y'),
    page([comment(2)]),
    new Response(null, { status: 304 }),
  ]);
  await store.refresh();
  await store.refresh();
  expect(bodies()).toEqual(['Comment 1', 'Comment 2']);
  expect(store.state).toMatchObject({ loaded: true, stale: false, canComment: true });
  expect(asked()).toEqual(['GET ?limit=500', 'GET ?limit=500&after=x%20y', 'GET ?limit=500']);
  expect(fetch.mock.lastCall?.[1]?.headers).toEqual({ 'If-None-Match': '"list"' });
});

it('does not take a list that it read in part for known', async () => {
  const { store, fetch, bodies } = storeOver([
    page([comment(1)], 'next'),
    new Response(null, { status: 502 }),
    page([comment(1), comment(2)]),
  ]);
  await store.refresh();
  expect([bodies(), store.state.stale]).toEqual([[], true]);
  await store.refresh();
  expect(fetch.mock.lastCall?.[1]?.headers).toEqual({});
  expect([bodies(), store.state.stale]).toEqual([['Comment 1', 'Comment 2'], false]);
});

it('keeps what is new though an older list comes later', async () => {
  const older = Promise.withResolvers<Response>();
  const { store, asked, bodies } = storeOver([
    older.promise,
    Response.json(comment(2)),
    page([comment(1), comment(2), comment(3)]),
  ]);
  const read = [store.refresh()];
  await store.add('Comment 2', null);
  // Somebody else has written too.
  read.push(store.refresh());
  older.resolve(page([comment(1)]));
  await Promise.all(read);
  expect(bodies()).toEqual(['Comment 1', 'Comment 2', 'Comment 3']);
  expect(asked()).toEqual(['GET ?limit=500', 'POST ', 'GET ?limit=500']);
});

it('keeps a comment until the service has it, also after a reload, and never for somebody else', async () => {
  const outbox = commentsOutbox(memoryStorage());
  const ada = storeOver([new Response(null, { status: 503 })], { outbox, writer: 'ada' });
  await ada.store.add('On the train', null, [{ kind: 'person', id: uuid(7), name: 'Bob' }]);
  expect(ada.store.state.pending).toMatchObject([{ mentionNames: ['Bob'] }]);

  const bob = storeOver([], { outbox, writer: 'bob' });
  await bob.store.flush();
  expect([bob.store.state.pending, bob.asked()]).toEqual([[], []]);

  const clientId = ada.store.state.pending[0]?.create.clientId ?? '';
  const again = storeOver([Response.json(comment(1, { clientId }))], { outbox, writer: 'ada' });
  await again.store.flush();
  expect([again.bodies(), again.store.state.pending]).toEqual([['Comment 1'], []]);
});

it('shows a refused comment until it is dismissed, and does not send it again', async () => {
  const refusal = Response.json({ reason: 'read_only' }, { status: 403 });
  const { store, asked } = storeOver([refusal]);
  await store.add('No', null);
  await store.flush();
  expect(store.state.pending).toMatchObject([{ refused: { status: 403, reason: 'read_only' } }]);
  expect(asked()).toEqual(['POST ']);
  store.dismiss(uuid(101));
  expect(store.state.pending).toEqual([]);
});

it('loses nothing while the storage is full', async () => {
  let isFull = false;
  const { store } = storeOver([], { outbox: commentsOutbox(memoryStorage(() => isFull)) });
  await store.add('first', null);
  isFull = true;
  await store.add('second', null);
  expect(store.state.pending.map(({ create }) => create.body)).toEqual(['first', 'second']);
  store.dismiss(uuid(101));
  expect(store.state.pending.map(({ create }) => create.body)).toEqual(['second']);
});

it('tells what became of a call to the agent, until somebody goes on', async () => {
  const agent = { handedOver: false, reason: 'agent_failed' } as const;
  const answer = Response.json({ ...comment(1), agent });
  const { store } = storeOver([answer]);
  await store.add('Help', null, [{ kind: 'agent', name: 'Agent' }]);
  expect(store.state.handOvers.get(uuid(1))).toEqual(agent);
  await store.reply(uuid(1), 'Please');
  expect(store.state.handOvers.size).toBe(0);
});

it('removes a comment with its replies, also one that is gone already', async () => {
  const comments = [comment(1), comment(2, { parentId: uuid(1) }), comment(3)];
  const initial = { comments, canComment: true };
  const { store, bodies } = storeOver([new Response(null, { status: 404 })], { initial });
  await store.remove(uuid(1));
  expect(bodies()).toEqual(['Comment 3']);
  await expect(store.remove(uuid(3))).rejects.toThrow('no network');
});

it.each([
  ['held', [Response.json(comment(1, { etag: 'new' }))]],
  ['stale', [new Response(null, { status: 412 }), page([comment(1)])]],
  ['offline', [new Response(null, { status: 500 })]],
  ['offline', []],
  ['refused', [new Response(null, { status: 403 })]],
])('moves an anchor: %s', async (outcome, answers) => {
  const { store, fetch } = storeOver(answers, {
    initial: { comments: [comment(1), comment(2, { etag: undefined })], canComment: true },
  });
  const anchor = { type: 'object', objectId: 'o' } as const;
  expect(await store.reanchor(uuid(2), anchor, 'b')).toBe('refused');
  expect(await store.reanchor(uuid(1), anchor, 'b')).toBe(outcome);
  expect(fetch.mock.calls[0]?.[1]?.headers).toMatchObject({ 'If-Match': '"e1"' });
});

it('imports in batches, and says when one fails', async () => {
  const words = { author: 'A', createdAt: '2027-01-01T10:00:00', body: 'b' };
  const records = Array.from({ length: 1001 }, (_, key) => ({
    ...words,
    key: String(key),
    resolved: false,
    anchor: null,
    replies: [],
  }));
  const ok = () => Response.json({});
  const whole = storeOver([ok(), ok(), ok(), page([])]);
  expect(await whole.store.importFromFile(records)).toBe(true);
  expect(whole.asked()).toEqual([...Array<string>(3).fill('POST /import'), 'GET ?limit=500']);
  expect(await storeOver([ok()]).store.importFromFile(records)).toBe(false);
});
