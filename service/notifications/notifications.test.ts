import { createECDH, randomBytes } from 'node:crypto';
import * as v from 'valibot';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { notify } from './notices.ts';

let service: RunningService;
let ada: Person;
let visitors = 0;
/** How the push services of browsers answer, by address; what they were sent is in `pushed`. */
let answers: Record<string, number>;
let pushed: { endpoint: string; headers: Headers }[];

beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.stop());

beforeEach(async () => {
  visitors += 1;
  ada = await signIn(service, `ada${visitors}@example.org`);
  answers = {};
  pushed = [];
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const endpoint = String(input);
    if (!endpoint.includes('push.example')) return fetch(input, init);
    pushed.push({ endpoint, headers: new Headers(init?.headers) });
    return new Response(null, { status: answers[endpoint] ?? 201 });
  });
});
afterEach(() => void vi.restoreAllMocks());

const browser = createECDH('prime256v1');
browser.generateKeys();
const keys = {
  p256dh: browser.getPublicKey('base64url'),
  auth: randomBytes(16).toString('base64url'),
};
const subscribe = (endpoint: string) => ada.send('POST', '/v1/push/devices', { endpoint, ...keys });
const devices = () => ada.json('GET', '/v1/push/devices');
const status = () => ada.json('GET', '/v1/notifications/status');

const notice = { topic: 'agent.finished', title: 'Volcanoes', url: '/thread/t1' } as const;

test('tells a notice to open pages and to the subscribed browsers, and forgets dead ones', async () => {
  const [works, broken, gone] = ['works', 'broken', 'gone'].map(
    (name) => `https://${name}.push.example/${visitors}`,
  ) as [string, string, string];
  answers = { [broken]: 500, [gone]: 410 };
  for (const endpoint of [works, broken, gone])
    expect((await subscribe(endpoint)).status).toBe(201);
  const before = service.service.events.position();
  notify(service.service, ada.accountId, notice);

  await vi.waitFor(async () => expect(await devices()).toHaveLength(2));
  await vi.waitFor(async () =>
    expect(await devices()).toContainEqual(expect.objectContaining({ failing: true })),
  );
  expect(pushed).toHaveLength(3);
  expect(pushed[0]?.headers.get('authorization')).toMatch(/^vapid t=.+, k=.+/);
  const told = service.service.events.after(ada.accountId, before) ?? [];
  const { id, at } = v.parse(
    v.looseObject({ id: v.string(), at: v.string() }),
    told.find(({ type }) => type === 'notification.created')?.data,
  );
  expect(await ada.json('GET', '/v1/notifications')).toEqual([
    { ...notice, body: 'The agent has finished.', id, at, readAt: null },
  ]);
  expect(await status()).toEqual({ pending: 0, failed: 0 });
});

test('speaks the language of the pages that the person used last', async () => {
  await ada.send('GET', '/v1/notifications', undefined, {
    cookie: `${ada.cookie}; dovrane.locale=de`,
  });
  notify(service.service, ada.accountId, notice);
  expect(await ada.json('GET', '/v1/notifications')).toMatchObject([
    { body: 'Der Agent ist fertig.' },
  ]);
});

test('counts what reached nobody until it is read', async () => {
  const endpoint = `https://off.push.example/${visitors}`;
  answers = { [endpoint]: 503 };
  await subscribe(endpoint);
  notify(service.service, ada.accountId, notice);
  await vi.waitFor(async () => expect(await status()).toEqual({ pending: 0, failed: 1 }));
  const [{ id }] = v.parse(
    v.tuple([v.object({ id: v.string() })]),
    await ada.json('GET', '/v1/notifications'),
  );
  const read = () => ada.json('POST', '/v1/notifications/read', { ids: [id, id, 'unknown'] });
  expect(await read()).toEqual({ read: 1 });
  expect(await read()).toEqual({ read: 0 });
  expect(await status()).toEqual({ pending: 0, failed: 0 });
});

test('leaves a person alone as they asked: by topic, by channel and by the hour', async () => {
  await subscribe(`https://quiet.push.example/${visitors}`);
  const prefs = v.parse(
    v.looseObject({ topics: v.array(v.looseObject({ topic: v.string() })), etag: v.string() }),
    await ada.json('GET', '/v1/notification-prefs'),
  );
  const topics = prefs.topics.map((one) =>
    one.topic === 'agent.failed'
      ? { ...one, channels: { in_app: false, web_push: false, email: false, sms: false } }
      : one,
  );
  const hour = new Date(service.service.clock.now()).getUTCHours();
  const quietHours = { start: hour, end: (hour + 2) % 24 };
  await ada.json('POST', '/v1/sync/push', {
    changes: {
      user_settings: {
        upserts: [{ namespace: 'profile', key: 'timezone', value: 'UTC', baseRev: 0 }],
      },
    },
  });
  const save = (hours = quietHours) =>
    ada.send(
      'PUT',
      '/v1/notification-prefs',
      { topics, quietHours: hours, emailDigest: false },
      { 'if-match': `"${prefs.etag}"` },
    );
  expect((await save({ start: 20, end: 20 })).status).toBe(400);
  expect((await save()).status).toBe(200);
  expect((await save()).status).toBe(412);

  notify(service.service, ada.accountId, { ...notice, topic: 'agent.failed' });
  notify(service.service, ada.accountId, notice);
  expect(await ada.json('GET', '/v1/notifications')).toMatchObject([{ topic: 'agent.finished' }]);
  expect(pushed).toEqual([]);
});

test('mails again what could not leave, and never what may have left', async () => {
  const post = service.service.handedIn.find(({ noticeMail }) => noticeMail)?.noticeMail;
  if (!post) expect.fail('Nobody mails notices');
  vi.spyOn(post, 'canSend').mockReturnValue(true);
  const send = vi.spyOn(post, 'send').mockRejectedValue(new Error('Nobody answers.'));
  const { topics, etag } = Object(await ada.json('GET', '/v1/notification-prefs'));
  const channels = { in_app: true, web_push: false, email: true, sms: false };
  await ada.send(
    'PUT',
    '/v1/notification-prefs',
    {
      topics: topics.map(({ topic }: { topic: string }) => ({ topic, channels })),
      quietHours: null,
      emailDigest: false,
    },
    { 'if-match': `"${etag}"` },
  );
  notify(service.service, ada.accountId, notice);
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(1));
  const silent = vi.spyOn(console, 'error').mockReturnValue(undefined);
  send.mockImplementation(async (_account, _words, leaving) => {
    leaving?.();
    throw new Error('The line broke.');
  });
  service.service.clock.advance(10 * 60_000);
  await vi.waitFor(async () => expect(await status()).toEqual({ pending: 0, failed: 1 }));
  expect(silent).toHaveBeenCalled();

  send.mockImplementation(async (_account, _words, leaving) => leaving?.());
  notify(service.service, ada.accountId, { ...notice, title: 'Tides' });
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(3));
  expect(send.mock.lastCall?.[1].subject).toBe('Tides');
  service.service.clock.advance(60 * 60_000);
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(send).toHaveBeenCalledTimes(3);

  // The second one comes while the first is still about to leave.
  const left: string[] = [];
  send.mockImplementation(async (_account, { subject }, leaving) => {
    await new Promise((resolve) => setTimeout(resolve, 400));
    leaving?.();
    left.push(subject);
  });
  notify(service.service, ada.accountId, { ...notice, title: 'Rivers' });
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(4));
  notify(service.service, ada.accountId, { ...notice, title: 'Lakes' });
  await vi.waitFor(() => expect(left).toEqual(['Rivers', 'Lakes']), { timeout: 5_000 });
});

test('says how the test of a channel went', async () => {
  const tried = (channel: string) => ada.json('POST', '/v1/notifications/test', { channel });
  expect(await tried('in_app')).toEqual({ outcome: 'sent' });
  expect(await tried('email')).toEqual({ outcome: 'unavailable' });
  expect(await tried('web_push')).toEqual({ outcome: 'no_device' });
  const endpoint = `https://test.push.example/${visitors}`;
  await subscribe(endpoint);
  expect(await tried('web_push')).toEqual({ outcome: 'sent' });
  answers = { [endpoint]: 403 };
  expect(await tried('web_push')).toEqual({ outcome: 'failed' });
});

test('keeps its push keys, and takes only addresses of push services', async () => {
  const key = await ada.json('GET', '/v1/push/key');
  expect(await ada.json('GET', '/v1/push/key')).toEqual(key);
  expect((await subscribe('http://localhost:1/')).status).toBe(400);
  const bob = await signIn(service, 'bob@example.org');
  await subscribe(`https://own.push.example/${visitors}`);
  expect(await bob.json('GET', '/v1/push/devices')).toEqual([]);
});
