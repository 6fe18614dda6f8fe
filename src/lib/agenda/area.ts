import type { Area } from '#lib/area/area.ts';
import type { noticeRoutes } from '#lib/bridge/channels/notifications.ts';
import { impactHref } from '#lib/core/routes/activity.ts';
import { noticeEvents } from './events.ts';
import { wireNotifications } from './notices/wireNotifications.ts';

export interface Agenda {
  channels: typeof noticeRoutes;
  events: typeof noticeEvents;
  things: { impact: unknown };
}

/** What comes to the person by itself: notices. */
export const agenda: Area<Agenda> = {
  channels: {
    classes: {
      'notificationPrefs:get': 'api',
      'notificationPrefs:set': 'api',
      'notifications:list': 'api',
      'notifications:read': 'api',
      'notifications:test': 'api',
      'push:devices': 'api',
      'push:key': 'api',
      'push:removeDevice': 'api',
      'push:subscribe': 'api',
      'push:unsubscribe': 'api',
    },
    sharedRows: async () => (await import('#lib/bridge/channels/notifications.ts')).noticeRoutes,
  },
  events: noticeEvents,
  follows: [wireNotifications],
  things: {
    impact: {
      href: impactHref,
      absent: ['errorPage.impactMissingTitle', 'errorPage.impactMissingBody', 'activity'],
    },
  },
};
