import { activity as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { activityHref } from '#lib/core/routes/activity.ts';
import { activityUnreadAtStart, activityUnreadCount, followActivity } from './activityUnread.ts';
import type { activityRoutes } from './channels.ts';
import { activityEvents } from './events.ts';
import type { ActivityUnread } from './records.ts';
import type french from './texts/fr.ts';

export interface Activity {
  texts: typeof french;
  channels: typeof activityRoutes;
  events: typeof activityEvents;
  atStart: { activityUnread: ActivityUnread | null };
}

/** What agents and automations leave for a person, in one inbox. */
export const activity: Area<Activity> = {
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
      'approvals:list': 'api',
      'approvals:page': 'api',
      'cadence:answer': 'api',
      'cadence:assign': 'api',
      'cadence:capabilities': 'api',
      'cadence:get': 'api',
      'cadence:list': 'api',
      'cadence:mark': 'api',
      'cadence:unread': 'api',
    },
    rows: async () => (await import('./channels.ts')).activityRoutes,
  },
  events: activityEvents,
  menu: [
    {
      section: 'nav.daily',
      path: activityHref(),
      labelKey: 'nav.activity',
      icon,
      count: activityUnreadCount,
    },
  ],
  atStart: { activityUnread: activityUnreadAtStart },
  follows: [followActivity],
};
