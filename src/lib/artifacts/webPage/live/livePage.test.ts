import { PAGE, PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { freshPeer } from '@dovrane/engines/together/peers.ts';
import { openRelayDocument } from '@dovrane/engines/together/relayDocument.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import type { PageFilesChanged } from '#lib/bridge/wire/pageFrame.ts';
import type { RoomHandlers, RoomTransport } from '#lib/collab/roomTransport.ts';
import { openPageRoom, type RoomState } from './openPageRoom.ts';
import { PagePreviewFeeder } from './pagePreviewFeeder.ts';

beforeAll(startTogether);

const meta = { entry: 'index.html', title: 'Shop', assetsDir: null };
const seed = (text = '<p>One</p>\n<p>Two</p>\n') =>
  PageDoc.seed(meta, [
    { path: 'index.html', text },
    { path: 'style.css', text: 'p {}\n' },
  ]);

/** A room whose connection the test holds in its hands. */
function enter(page = seed(), relay = true) {
  let handlers: RoomHandlers | undefined;
  let expire = () => {};
  const sent: Uint8Array[] = [];
  const states: RoomState[] = [];
  const transport = { sendUpdate: (piece: Uint8Array) => void sent.push(piece), close: vi.fn() };
  const room = openPageRoom({
    seed: page,
    peerId: freshPeer(),
    relay,
    transport: (given): RoomTransport => ((handlers = given), transport),
    onState: (state) => states.push(state),
    onPage: () => {},
    after: (_, act) => ((expire = act), () => (expire = () => {})),
  });
  if (!handlers) throw new Error('nobody listens');
  return { room, handlers, sent, states, transport, expire: () => expire() };
}

test('a page joins its room late, loses it, and brings what was written meanwhile', () => {
  const stored = openRelayDocument({ form: PAGE, copy: seed().snapshot() });
  const { room, handlers, sent, states, expire } = enter();
  expire();
  room.page.rewrite('index.html', 3, 6, 'Eins');
  expect([room.state, sent.length, room.unstored.length]).toEqual(['local', 0, 1]);
  handlers.onSnapshot?.(stored?.copy() ?? new Uint8Array());
  for (const piece of sent) stored?.take(piece);
  handlers.onStored?.();
  expect(PageDoc.open(stored?.copy() ?? new Uint8Array())?.text('index.html')).toContain('Eins');
  handlers.onDrop?.();
  handlers.onSnapshot?.(stored?.copy() ?? new Uint8Array());
  handlers.onGaveUp?.('refused-unknown');
  expect(states).toEqual(['local', 'live', 'rejoining', 'live']);
});

test.each([
  ['over-budget', 'over-budget'],
  ['refused-unknown', 'local'],
])('before it has joined, "%s" makes it %s', (reason, state) => {
  const { room, handlers, expire } = enter();
  handlers.onGaveUp?.(reason);
  expire();
  expect(room.state).toBe(state);
});

test('what the room cannot say ends it, and a closed one changes no more', () => {
  const { room, handlers, transport, states } = enter();
  const other = PageDoc.seed(meta, [{ path: 'index.html', text: 'other' }]).snapshot();
  other.set([66], 0);
  handlers.onSnapshot?.(other);
  expect([room.state, transport.close.mock.calls.length]).toEqual(['unreadable', 1]);
  room.close();
  handlers.onGaveUp?.('over-budget');
  expect(states).toEqual(['unreadable']);
});

test('what was written before the room came is merged into the page as the room has it', () => {
  const { room, handlers } = enter();
  const first = room.page;
  room.page.rewrite('index.html', 3, 6, 'Eins');
  handlers.onSnapshot?.(seed('<p>One</p>\n<p>Zwei</p>\n<p>Three</p>\n').snapshot());
  expect(room.page).not.toBe(first);
  expect(room.page.text('index.html')).toBe('<p>Eins</p>\n<p>Zwei</p>\n<p>Three</p>\n');
});

test('what was stored alone stands there once, though nobody heard that it was', async () => {
  const { room, handlers, expire } = enter();
  expire();
  room.page.rewrite('index.html', 3, 6, 'Eins');
  await room.storeAlone(async () => ({ ok: false }));
  const stored = seed();
  stored.rewrite('index.html', 3, 6, 'Eins');
  handlers.onSnapshot?.(stored.snapshot());
  expect(room.page.text('index.html')).toBe('<p>Eins</p>\n<p>Two</p>\n');
});

test('the editor of a file stays when another document takes the place of the page', () => {
  const { room, handlers } = enter();
  const me = { name: 'Ada', color: '#1971c2' };
  const { text } = room.openFile('index.html', me, () => {});
  const told: unknown[] = [];
  const stop = text.observe((edits) => void told.push(...edits));
  text.insert(text.read().length, 'mine');
  handlers.onSnapshot?.(seed('<p>One</p>\n<p>Zwei</p>\n').snapshot());
  expect(told).toEqual([{ at: 14, remove: 3, insert: 'Zwei' }]);
  text.insert(text.read().length, ' too');
  expect(room.page.text('index.html')).toBe('<p>One</p>\n<p>Zwei</p>\nmine too');
  while (text.undo());
  expect(text.read()).toBe('<p>One</p>\n<p>Zwei</p>\n');
  stop();
});

test('a preview is told of what has changed, and waits while somebody types in it', async () => {
  vi.useFakeTimers();
  const page = seed();
  const told: PageFilesChanged[] = [];
  const feeder = new PagePreviewFeeder('https://a.example', 250);
  feeder.show({ postMessage: (message: PageFilesChanged) => void told.push(message) });
  feeder.follow(page);
  expect(told).toMatchObject([{ full: true, entry: 'index.html' }]);
  const settle = async () => {
    await Promise.resolve();
    vi.advanceTimersByTime(250);
    return told.splice(0).map(({ texts, touched }) => [Object.keys(texts), touched]);
  };
  await settle();
  page.rewrite('style.css', 0, 1, 'h1');
  expect(await settle()).toEqual([[['style.css'], undefined]]);
  feeder.hold(true, 'index.html');
  page.rewrite('style.css', 0, 2, 'h2');
  expect(await settle()).toEqual([]);
  feeder.hold(false, null);
  expect(await settle()).toEqual([[['index.html', 'style.css'], ['index.html']]]);
  feeder.dispose();
  vi.useRealTimers();
});
