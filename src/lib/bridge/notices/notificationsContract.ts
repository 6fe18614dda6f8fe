import { jsonIn } from '#lib/core/jsonIn.ts';
import type { TextKey } from '#lib/core/texts/dictionary.ts';

/** How notices reach a person, what they are about, and which are worth telling. */

export const NOTIFICATION_CHANNELS = ['in_app', 'web_push', 'email', 'sms'] as const;
export type NotificationChannel = (typeof NOTIFICATION_CHANNELS)[number];

export function isNotificationChannel(value: unknown): value is NotificationChannel {
  return NOTIFICATION_CHANNELS.some((channel) => channel === value);
}

export const CHANNEL_LABELS = {
  in_app: { name: 'notifications.channelInApp', said: 'notifications.channelInAppSaid' },
  web_push: { name: 'notifications.channelWebPush', said: 'notifications.channelWebPushSaid' },
  email: { name: 'notifications.channelEmail', said: 'notifications.channelEmailSaid' },
  sms: { name: 'notifications.channelSms', said: 'notifications.channelSmsSaid' },
} as const satisfies Record<NotificationChannel, { name: TextKey; said: TextKey }>;

export const NOTIFICATION_TOPICS = [
  { topic: 'agenda.reminder', label: 'notifications.topicAgendaReminder' },
  { topic: 'agenda.booked', label: 'notifications.topicAgendaBooked' },
  { topic: 'cadence.result', label: 'notifications.topicCadenceResult' },
  { topic: 'revision.due', label: 'notifications.topicRevisionDue' },
  { topic: 'program.invited', label: 'notifications.topicProgramInvited' },
  { topic: 'activity.assigned', label: 'notifications.topicActivityAssigned' },
  { topic: 'library.handed_over', label: 'notifications.topicLibraryHandedOver' },
  { topic: 'agent.finished', label: 'notifications.topicAgentFinished' },
  { topic: 'agent.failed', label: 'notifications.topicAgentFailed' },
  { topic: 'site.host_decided', label: 'notifications.topicSiteHostDecided' },
  { topic: 'mailbox.organization_ended', label: 'notifications.topicMailboxOrganizationEnded' },
  { topic: 'organization.opened_renamed', label: 'notifications.topicOrganizationOpenedRenamed' },
  { topic: 'platform.site_review', label: 'notifications.topicPlatformSiteReview' },
] as const satisfies readonly { topic: string; label: TextKey }[];
export type NotificationTopic = (typeof NOTIFICATION_TOPICS)[number]['topic'];

/** Hours of the day. */
export const DEFAULT_QUIET_HOURS = { start: 22, end: 7 };
export const EMAIL_DIGEST_HOUR = 8;

/** Minutes before the start of an event. */
export const REMINDER_OFFSETS = [0, 5, 10, 15, 30, 60, 120, 1440, 2880, 10080] as const;
/** Minutes before the midnight at which a whole-day event starts: nine in the morning, some days before. */
export const ALL_DAY_REMINDER_OFFSETS = [900, 2340, 9540] as const;
/** What a new event gets. */
export const DEFAULT_REMINDER = { timed: 10 } as const;

/** How old a notice may be and still be told. */
export const NOTICE_FRESH_MS = 60_000;
export const TOLD_ONCE_MAX = 200;

export interface NoticePayload {
  id: string;
  topic: string;
  title: string;
  body: string | null;
  /** A path of this application. */
  url: string | null;
  /** When it was made; only when that is known. */
  at?: string;
}

/** Reads a notice that came from outside, as JSON or as a record; null when it is none. */
export function parseNotice(payload: unknown): NoticePayload | null {
  const { id, topic, title, body, url, at } = recordOf(payload);
  if (typeof id !== 'string' || !isFilled(title)) return null;
  return {
    id,
    topic: typeof topic === 'string' ? topic : '',
    title,
    body: isFilled(body) ? body : null,
    url: isOwnPath(url) ? url : null,
    ...(isFilled(at) && !Number.isNaN(Date.parse(at)) && { at }),
  };
}

export interface TellingContext {
  /** Whether the teller knows by now what was told before. */
  joined: boolean;
  /** The service's time, in epoch milliseconds. */
  now: number;
  told: ToldOnce;
}

/** Whether a notice must be told now; it then counts as told. */
export function shouldTell(
  { id, at }: Pick<NoticePayload, 'id' | 'at'>,
  { joined, now, told }: TellingContext,
): boolean {
  const isOld = at !== undefined && now - Date.parse(at) > NOTICE_FRESH_MS;
  return joined && !isOld && told.first(id);
}

export { parseNotice as parseAppNotification, shouldTell as isFreshNotification };

/** Where the ids outlive the page. */
export interface ToldStore {
  load(): unknown[];
  save(ids: string[]): void;
}

/** Remembers which notices were told. */
export class ToldOnce {
  readonly #store: ToldStore | undefined;
  readonly #max: number;
  /** The oldest first. */
  #ids: string[];

  constructor(store?: ToldStore, max = TOLD_ONCE_MAX) {
    this.#store = store;
    this.#max = max;
    this.#ids = loadIds(store);
  }

  /** True the first time that an id is seen. */
  first(id: string): boolean {
    if (this.#ids.includes(id)) return false;
    this.#ids = [...this.#ids, id].slice(-this.#max);
    try {
      this.#store?.save(this.#ids);
    } catch {
      // Then the ids last as long as the page.
    }
    return true;
  }
}

function loadIds(store: ToldStore | undefined): string[] {
  try {
    return store?.load().filter((id) => typeof id === 'string') ?? [];
  } catch {
    return [];
  }
}

function recordOf(payload: unknown): Record<string, unknown> {
  const read = typeof payload === 'string' ? jsonIn(payload) : payload;
  return typeof read === 'object' ? { ...read } : {};
}

function isFilled(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

/** `//host` and `/\host` lead to other sites. */
function isOwnPath(url: unknown): url is string {
  return typeof url === 'string' && /^\/(?![/\\])/.test(url);
}
