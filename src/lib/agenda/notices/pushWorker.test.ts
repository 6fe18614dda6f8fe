import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';
import { beforeEach, expect, test, vi } from 'vitest';

const script = readFileSync('static/push-sw.js', 'utf8');
const origin = 'https://app.example';

/** The worker's surroundings, as far as it uses them. */
let listeners: Map<string, (event: unknown) => void>;
const showNotification = vi.fn();
const openWindow = vi.fn();
let windows: { url: string; navigate: (url: string) => Promise<unknown>; focus(): void }[];

beforeEach(() => {
  vi.clearAllMocks();
  listeners = new Map();
  windows = [];
  const self = {
    addEventListener: (type: string, listener: () => void) => listeners.set(type, listener),
    location: new URL(`${origin}/push-sw.js`),
    registration: { showNotification },
    clients: { matchAll: async () => windows, openWindow },
  };
  runInNewContext(script, { self, URL });
});

async function fire(type: string, event: object): Promise<void> {
  let work: unknown;
  listeners.get(type)?.({ ...event, waitUntil: (promise: unknown) => (work = promise) });
  await work;
}

const push = (body: string) => fire('push', { data: { json: () => JSON.parse(body) } });
const click = (data: unknown) =>
  fire('notificationclick', { notification: { close: vi.fn(), data } });

test('shows a push in its own words, and nothing that is not whole', async () => {
  for (const broken of ['{', '{"title":"Cards"}', '{"title":1,"body":"Now"}']) await push(broken);
  await fire('push', { data: null });
  expect(showNotification).not.toHaveBeenCalled();
  await push('{"title":"Cards","body":"12 are due","tag":7,"id":"n1"}');
  expect(showNotification).toHaveBeenCalledExactlyOnceWith('Cards', {
    body: '12 are due',
    icon: '/apple-touch-icon.png',
    data: { url: '/revision', id: 'n1' },
  });
});

const id = '6b1f0a52-2f6e-4a53-9d3c-7d1c2b3a4e5f';

test.each([
  [{ url: '/revision?deck=d1', id }, `/revision?deck=d1&notified=${id}`],
  [{ url: '/thread/t1?notified=old', id }, `/thread/t1?notified=${id}`],
  [{ url: '/thread/t1', id: id.slice(1) }, '/thread/t1'],
  [{ url: '/thread/t1', id: `${id.slice(1)}g` }, '/thread/t1'],
  [{ id: null }, '/revision'],
  [{ url: '//evil.example/', id }, '/revision'],
  [{ url: '/\\evil.example/', id }, '/revision'],
  [{ url: 'https://evil.example/', id }, '/revision'],
  [{ url: 'http://[', id }, '/revision'],
])('a click on %o opens %s', async (data, target) => {
  await click(data);
  expect(openWindow).toHaveBeenCalledExactlyOnceWith(origin + target);
});

test('a click uses the window that is open, unless it cannot be moved', async () => {
  const focus = vi.fn();
  const navigate = vi.fn(async () => null);
  const elsewhere = { url: 'https://other.example/', navigate: vi.fn(), focus: vi.fn() };
  windows = [elsewhere, { url: `${origin}/`, navigate, focus }];
  await click({ url: '/thread/t1' });
  expect(navigate).toHaveBeenCalledExactlyOnceWith(`${origin}/thread/t1`);
  expect(focus).toHaveBeenCalledOnce();
  expect(openWindow).not.toHaveBeenCalled();

  navigate.mockRejectedValue(new TypeError('not controlled'));
  await click({ url: '/thread/t1' });
  expect(openWindow).toHaveBeenCalledExactlyOnceWith(`${origin}/thread/t1`);
});
