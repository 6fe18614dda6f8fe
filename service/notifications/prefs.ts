import * as v from 'valibot';
import type { TopicChannels, WireNotificationPrefs } from '#lib/agenda/channels.ts';
import {
  NOTIFICATION_TOPICS,
  type NotificationTopic,
} from '#lib/bridge/notices/notificationsContract.ts';
import { resolveZone, wallClockOf } from '#lib/core/dates/zones.ts';
import type { Service } from '../common/service.ts';
import { profileValue } from '../settings/profile.ts';
import { settingsOf, type Current } from '../settings/settingsOf.ts';

const hour = v.pipe(v.number(), v.integer(), v.minValue(0), v.maxValue(23));

const chosen = v.object({
  topics: v.optional(
    v.array(
      v.object({
        topic: v.picklist(NOTIFICATION_TOPICS.map(({ topic }) => topic)),
        channels: v.object({
          in_app: v.boolean(),
          web_push: v.boolean(),
          email: v.boolean(),
          sms: v.boolean(),
        }),
      }),
    ),
    [],
  ),
  quietHours: v.optional(v.nullable(v.object({ start: hour, end: hour })), null),
  emailDigest: v.optional(v.boolean(), false),
});
const prefsSchema = v.object({
  ...chosen.entries,
  /** What the page called this service on which they were chosen: links in mails lead there. */
  origin: v.optional(v.string()),
});
type Prefs = v.InferOutput<typeof prefsSchema>;

/** What a page may change: all of it together. */
export const prefsBody = v.pipe(
  v.required(chosen),
  v.check(({ quietHours }) => !isEmpty(quietHours), 'Quiet hours end at another hour.'),
);

/** How an account wants to hear of things. */
export const prefs = settingsOf('notifications', prefsSchema);

/** What counts for a topic that the person never chose for. */
const USUAL: TopicChannels['channels'] = { in_app: true, web_push: true, email: false, sms: false };

export function channelsOf(stored: Prefs, topic: NotificationTopic): TopicChannels['channels'] {
  return stored.topics.find((chosen) => chosen.topic === topic)?.channels ?? USUAL;
}

export function wirePrefs({ etag, data }: Current<Prefs>, canMail: boolean): WireNotificationPrefs {
  return {
    emailDigest: data.emailDigest,
    quietHours: isEmpty(data.quietHours) ? null : data.quietHours,
    topics: NOTIFICATION_TOPICS.map(({ topic }) => ({ topic, channels: channelsOf(data, topic) })),
    // This service sends no text messages.
    available: ['in_app', 'web_push', ...(canMail ? ['email'] : [])],
    etag,
  };
}

function isEmpty(hours: Prefs['quietHours']): boolean {
  return hours !== null && hours.start === hours.end;
}

/** Whether nothing may ring now, by the clock of the place where the person lives. */
export function isQuiet(service: Service, accountId: string, { quietHours }: Prefs): boolean {
  if (!quietHours) return false;
  const { start, end } = quietHours;
  const zone = resolveZone(profileValue(service, accountId, 'timezone'));
  const { hour } = wallClockOf(service.clock.now(), zone);
  return start <= end ? hour >= start && hour < end : hour >= start || hour < end;
}
