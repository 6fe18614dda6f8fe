import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { within } from '#lib/core/within.ts';

/** This browser's side of Web Push. */

export type PushState = 'unsupported' | 'blocked' | 'on' | 'off';

export interface PushSubscriptionKeys {
  /** Where the push service takes messages for this browser. */
  endpoint: string;
  p256dh: string;
  auth: string;
}

/** Some browsers never answer when they have no push service. */
const SUBSCRIBE_TIMEOUT_MS = 15_000;

export async function pushState(): Promise<PushState> {
  if (!isPushPossible()) return 'unsupported';
  if (Notification.permission === 'denied') return 'blocked';
  return (await currentSubscription()) ? 'on' : 'off';
}

/** Subscribes this browser; "blocked" when the person does not want notifications. */
export async function subscribePush(publicKey: string): Promise<PushSubscriptionKeys | 'blocked'> {
  if ((await Notification.requestPermission()) !== 'granted') return 'blocked';
  await navigator.serviceWorker.register('/push-sw.js', { scope: '/' });
  const { pushManager } = await navigator.serviceWorker.ready;
  const key = bytesOf(publicKey);
  const known = await pushManager.getSubscription();
  const kept = known && !isOfOtherKey(known, key) ? known : null;
  if (known && !kept) await known.unsubscribe();
  const subscription =
    kept ??
    (await within(
      SUBSCRIBE_TIMEOUT_MS,
      pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: key }),
    ));
  if (!subscription) throw new Error('The browser did not answer the push subscription.');
  const { keys } = subscription.toJSON();
  return {
    endpoint: subscription.endpoint,
    p256dh: keys?.['p256dh'] ?? '',
    auth: keys?.['auth'] ?? '',
  };
}

/** Leaves the subscription; answers its endpoint, or null when there was none. */
export async function unsubscribePush(): Promise<string | null> {
  const subscription = await currentSubscription();
  await subscription?.unsubscribe();
  return subscription?.endpoint ?? null;
}

/** The id by which the service lists this browser; null when it is not subscribed. */
export async function pushSubscriptionId(): Promise<string | null> {
  const subscription = isPushPossible() ? await currentSubscription() : null;
  return (
    subscription && (await sha256Hex(new TextEncoder().encode(subscription.endpoint))).slice(0, 16)
  );
}

/** Leaves the subscription and tells its endpoint, but keeps nobody waiting for longer than given. */
export async function unsubscribePushWithin(
  tell: (endpoint: string) => unknown,
  waitMs = 3_000,
): Promise<void> {
  if (!isPushPossible()) return;
  await within(waitMs, leave());

  async function leave() {
    try {
      const endpoint = await unsubscribePush();
      if (endpoint !== null) await tell(endpoint);
    } catch {
      // The service drops the subscription itself once pushes no longer arrive.
    }
  }
}

function isPushPossible(): boolean {
  return (
    typeof window !== 'undefined' &&
    'serviceWorker' in navigator &&
    'PushManager' in window &&
    'Notification' in window
  );
}

async function currentSubscription(): Promise<PushSubscription | null> {
  const registration = await navigator.serviceWorker.getRegistration('/');
  return (await registration?.pushManager.getSubscription()) ?? null;
}

/** A subscription that does not say its key is kept. */
function isOfOtherKey({ options }: PushSubscription, key: Uint8Array): boolean {
  if (!options.applicationServerKey) return false;
  const own = new Uint8Array(options.applicationServerKey);
  return own.length !== key.length || own.some((byte, index) => byte !== key[index]);
}

function bytesOf(base64url: string): Uint8Array<ArrayBuffer> {
  const base64 = base64url.replaceAll('-', '+').replaceAll('_', '/');
  const text = atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='));
  return Uint8Array.from(text, (character) => character.charCodeAt(0));
}
