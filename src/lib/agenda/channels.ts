import * as v from 'valibot';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import {
  isNotificationChannel,
  type NotificationChannel,
} from '#lib/bridge/notices/notificationsContract.ts';
import {
  filledTextOrNull,
  instant,
  instantOrNull,
  text,
  textOrNull,
  trueOnly,
} from '#lib/bridge/channels/members.ts';
import { route } from '#lib/bridge/channels/route.ts';

const prefsSchema = v.object({
  topics: v.fallback(
    v.array(
      v.object({
        topic: text,
        channels: v.object({
          in_app: trueOnly,
          web_push: trueOnly,
          email: trueOnly,
          sms: trueOnly,
        }),
      }),
    ),
    () => [],
  ),
  /** Hours of the day in which nothing may ring; null when the person is never to be left alone. */
  quietHours: v.fallback(v.nullable(v.object({ start: v.number(), end: v.number() })), null),
  /** The channels that this person is offered. */
  available: v.pipe(
    v.fallback(v.array(v.unknown()), () => []),
    v.transform((channels) => channels.filter(isNotificationChannel)),
  ),
  /** E-mails come together once a day instead of one by one. */
  emailDigest: trueOnly,
  etag: textOrNull,
});

const noticeSchema = v.object({
  id: v.string(),
  topic: text,
  title: text,
  body: filledTextOrNull,
  url: filledTextOrNull,
  at: instant,
  readAt: instantOrNull,
});

const pushDeviceSchema = v.object({
  id: v.string(),
  /** The push service behind the subscription. */
  service: v.fallback(v.picklist(['google', 'mozilla', 'apple', 'microsoft', 'other']), 'other'),
  since: instant,
  /** The first 16 digits of the SHA-256 of its endpoint. */
  endpointHash: text,
  /** Pushes to it do not arrive. */
  failing: trueOnly,
});

export type NotificationPrefs = v.InferOutput<typeof prefsSchema>;
export type WireNotificationPrefs = v.InferInput<typeof prefsSchema>;
export type TopicChannels = NotificationPrefs['topics'][number];
export type WireNotice = v.InferInput<typeof noticeSchema>;
export type PushDevice = v.InferOutput<typeof pushDeviceSchema>;
export type WirePushDevice = v.InferInput<typeof pushDeviceSchema>;

/** How the test of a channel ended. */
export type TestOutcome = 'sent' | 'no_device' | 'unavailable' | 'failed';

export const notificationRoutes = {
  'notifications:list': route<{ limit?: number }, WireNotice[]>()({
    method: 'GET',
    address: '/v1/notifications',
    query: ({ limit }) => ({ limit }),
    transform: (notices) => v.parse(v.array(noticeSchema), notices),
  }),
  'notifications:read': route<{ ids: string[] }, { read: number }>()({
    method: 'POST',
    address: '/v1/notifications/read',
    body: ({ ids }) => ({ ids }),
  }),
  /** The notice comes in the language given. */
  'notifications:test': route<
    { channel: NotificationChannel; locale?: string },
    { outcome: TestOutcome }
  >()({
    method: 'POST',
    address: '/v1/notifications/test',
    body: ({ channel, locale }) => ({ channel, locale }),
  }),
  'notificationPrefs:get': route<object, WireNotificationPrefs>()({
    method: 'GET',
    address: '/v1/notification-prefs',
    transform: (prefs) => v.parse(prefsSchema, prefs),
  }),
  /** Refused when somebody changed the preferences since they had this ETag. */
  'notificationPrefs:set': route<NotificationPrefs, WireNotificationPrefs>()({
    method: 'PUT',
    address: '/v1/notification-prefs',
    headers: ({ etag }) => (etag ? { 'If-Match': quoteEtag(etag) } : undefined),
    body: ({ topics, quietHours, emailDigest }) => ({ topics, quietHours, emailDigest }),
    transform: (prefs) => v.parse(prefsSchema, prefs),
  }),
};

/** Web Push to the person's browsers. */
export const pushRoutes = {
  'push:key': route<object, { publicKey: string }>()({ method: 'GET', address: '/v1/push/key' }),
  'push:devices': route<object, WirePushDevice[]>()({
    method: 'GET',
    address: '/v1/push/devices',
    transform: (devices) => v.parse(v.array(pushDeviceSchema), devices),
  }),
  'push:subscribe': route<{ endpoint: string; p256dh: string; auth: string }, WirePushDevice>()({
    method: 'POST',
    address: '/v1/push/devices',
    body: ({ endpoint, p256dh, auth }) => ({ endpoint, p256dh, auth }),
  }),
  'push:unsubscribe': route<{ endpoint: string }, Record<string, never>>()({
    method: 'POST',
    address: '/v1/push/unsubscribe',
    body: ({ endpoint }) => ({ endpoint }),
    // A person who signs out leaves the page at once.
    keepalive: () => true,
  }),
  'push:removeDevice': route<{ id: string }, Record<string, never>>()({
    method: 'DELETE',
    address: '/v1/push/device/:id',
  }),
};

/** Every channel of notices. */
export const noticeRoutes = { ...notificationRoutes, ...pushRoutes };
