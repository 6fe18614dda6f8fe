import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  pushState,
  pushSubscriptionId,
  subscribePush,
  unsubscribePush,
  unsubscribePushWithin,
} from './webPush.ts';

/** A push service that gives each subscription another endpoint. */
let permission: NotificationPermission;
let held: PushSubscription | null;
let endpoints: number;
const subscribe = vi.fn(async ({ applicationServerKey }: PushSubscriptionOptionsInit) => {
  endpoints += 1;
  const endpoint = `https://push.example/${endpoints}`;
  held = {
    endpoint,
    options: { applicationServerKey },
    toJSON: () => ({ endpoint, keys: { p256dh: 'p', auth: 'a' } }),
    unsubscribe: async () => {
      held = null;
      return true;
    },
  } as unknown as PushSubscription;
  return held;
});

beforeEach(() => {
  permission = 'granted';
  held = null;
  endpoints = 0;
  subscribe.mockClear();
  const registration = { pushManager: { getSubscription: async () => held, subscribe } };
  vi.stubGlobal('Notification', {
    requestPermission: async () => permission,
    get permission() {
      return permission;
    },
  });
  vi.stubGlobal('PushManager', vi.fn());
  vi.spyOn(navigator, 'serviceWorker', 'get').mockReturnValue({
    register: async () => registration,
    getRegistration: async () => registration,
    ready: Promise.resolve(registration),
  } as unknown as ServiceWorkerContainer);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** 65 bytes as a service writes them: without padding, in the alphabet of addresses. */
const keyOf = (byte: number) =>
  btoa(String.fromCharCode(...Array.from({ length: 65 }, () => byte)))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');

test('keeps its subscription, and makes another one when the service has another key', async () => {
  expect(await pushState()).toBe('off');
  const first = await subscribePush(keyOf(255));
  expect(first).toEqual({ endpoint: 'https://push.example/1', p256dh: 'p', auth: 'a' });
  expect(await subscribePush(keyOf(255))).toEqual(first);
  expect(await pushState()).toBe('on');
  expect(await subscribePush(keyOf(254))).toMatchObject({ endpoint: 'https://push.example/2' });
  expect(subscribe).toHaveBeenCalledTimes(2);
});

test('is known by the digest of its endpoint', async () => {
  expect(await pushSubscriptionId()).toBeNull();
  await subscribePush(keyOf(1));
  expect(await pushSubscriptionId()).toBe('5ba15fff965f44af');
});

test('a person who does not want notifications is blocked, not subscribed', async () => {
  permission = 'denied';
  expect(await subscribePush(keyOf(1))).toBe('blocked');
  expect(subscribe).not.toHaveBeenCalled();
  expect(await pushState()).toBe('blocked');
});

test('a browser that does not answer counts as failed', async () => {
  vi.useFakeTimers();
  subscribe.mockReturnValueOnce(new Promise(() => {}));
  const failure = expect(subscribePush(keyOf(1))).rejects.toThrow('did not answer');
  await vi.advanceTimersByTimeAsync(15_000);
  await failure;
});

test('leaves on signing out, and keeps nobody waiting', async () => {
  await subscribePush(keyOf(1));
  const told = vi.fn();
  await unsubscribePushWithin(told);
  expect(told).toHaveBeenCalledExactlyOnceWith('https://push.example/1');
  expect(await unsubscribePush()).toBeNull();

  await subscribePush(keyOf(1));
  vi.useFakeTimers();
  const left = unsubscribePushWithin(() => new Promise(() => {}), 3000);
  await vi.advanceTimersByTimeAsync(3000);
  await left;
  await unsubscribePushWithin(() => Promise.reject(new Error('offline')));
});
