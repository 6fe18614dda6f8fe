import type { Area } from '#lib/area/area.ts';
import { impactHref } from '#lib/core/routes/activity.ts';
import type { noticeRoutes } from './channels.ts';
import { noticeEvents } from './events.ts';
import { wireNotifications } from './notices/wireNotifications.ts';
import type french from './texts/fr.ts';

export interface Agenda {
  texts: typeof french;
  channels: typeof noticeRoutes;
  events: typeof noticeEvents;
  things: { impact: unknown };
}

/** What comes to the person by itself: notices. */
export const agenda: Area<Agenda> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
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
