import type { Area } from '#lib/area/area.ts';
import { impactHref } from '#lib/core/routes/activity.ts';
import type { noticeRoutes } from './channels.ts';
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
    rows: async () => (await import('./channels.ts')).noticeRoutes,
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
