import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { notificationRoutes, pushRoutes } from '#lib/agenda/channels.ts';
import { NOTIFICATION_CHANNELS } from '#lib/bridge/notices/notificationsContract.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageQuery } from '../common/paging.ts';
import { canMail, noticeMailTimes, planMails } from './noticeMails.ts';
import { listNotices, markRead, testChannel } from './notices.ts';
import { prefs, prefsBody, wirePrefs } from './prefs.ts';
import { deviceIdOf, pushDevices, pushKeys, pushMigrations, wireDevice } from './pushDevices.ts';
import { deliveryStatus } from './storedNotices.ts';
import { TEST_WORDS } from './testWords.ts';

const noticeChannels = answerChannels(notificationRoutes, {
  'notifications:list': endpoint({
    query: v.object({ limit: pageQuery(30, 200).limit }),
    handle: ({ service, account, query }) => reply(listNotices(service, account.id, query.limit)),
  }),
  'notifications:read': endpoint({
    body: v.object({ ids: v.pipe(v.array(v.string()), v.maxLength(200)) }),
    handle: ({ service, account, body }) =>
      reply({ read: markRead(service, account.id, body.ids) }),
  }),
  'notifications:test': endpoint({
    body: v.object({
      channel: v.picklist(NOTIFICATION_CHANNELS),
      locale: v.optional(v.string()),
    }),
    async handle({ service, account, body: { channel, locale } }) {
      const language = resolveLocale(locale, account.locale);
      const words = { title: TEST_WORDS.title[language], body: TEST_WORDS.body[language] };
      return reply({ outcome: await testChannel(service, account, channel, words) });
    },
  }),
  'notificationPrefs:get': endpoint({
    handle: ({ service, account }) =>
      reply(wirePrefs(prefs.read(service, account.id), canMail(service, account.id))),
  }),
  'notificationPrefs:set': endpoint({
    body: prefsBody,
    handle({ service, account, body, origin, ...conditions }) {
      const changed = prefs.change(service, account.id, { ...body, origin }, conditions);
      if (!changed.ok) return changed;
      planMails(service, account.id);
      return reply(wirePrefs(changed, canMail(service, account.id)));
    },
  }),
});

const endpointUrl = v.pipe(
  v.string(),
  v.maxLength(2000),
  v.url(),
  v.startsWith('https://', 'Push services speak HTTPS.'),
);
const key = v.pipe(v.string(), v.nonEmpty(), v.maxLength(200), v.regex(/^[\w-]+=*$/));

const pushChannels = answerChannels(pushRoutes, {
  'push:key': endpoint({
    handle: ({ service }) => reply({ publicKey: pushKeys(service).publicKey }),
  }),
  'push:devices': endpoint({
    handle: ({ service, account }) => reply(pushDevices.all(service, account.id).map(wireDevice)),
  }),
  'push:subscribe': endpoint({
    body: v.object({ endpoint: endpointUrl, p256dh: key, auth: key }),
    handle({ service, account, body }) {
      const stored = pushDevices.put(service, account.id, deviceIdOf(body.endpoint), {
        ...body,
        failing: false,
      });
      return stored.ok ? reply(wireDevice(stored), { status: 201 }) : stored;
    },
  }),
  'push:unsubscribe': endpoint({
    body: v.object({ endpoint: v.string() }),
    handle({ service, account, body }) {
      // It may be gone already: then all is as it should be.
      pushDevices.remove(service, account.id, deviceIdOf(body.endpoint));
      return reply({});
    },
  }),
  'push:removeDevice': endpoint({
    handle({ service, account, params }) {
      const removed = pushDevices.remove(service, account.id, params.id);
      return removed.ok ? reply({}) : removed;
    },
  }),
});

/** Notices to a person, and the browsers that show them as pushes. */
export const notificationsArea: Area = {
  migrations: [pushMigrations],
  channels: [...noticeChannels, ...pushChannels],
  routes(app, service) {
    app.get('/v1/notifications/status', (c) =>
      c.json(deliveryStatus(service, c.get('account').id)),
    );
  },
  onTime: noticeMailTimes,
  tells: ['notification.created', 'notification.status'],
};
