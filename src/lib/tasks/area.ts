import { scheduled as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { schedulerHref } from '#lib/core/routes/tasks.ts';
import type { taskRoutes } from './channels.ts';
import { taskEvents } from './events.ts';
import {
  followScheduledUnread,
  scheduledUnreadAtStart,
  scheduledUnreadCount,
} from './scheduledUnread.ts';
import type french from './texts/fr.ts';
import { unreadRoutes, type UnreadResults } from './unreadRoute.ts';

export interface Tasks {
  texts: typeof french;
  channels: typeof taskRoutes;
  events: typeof taskEvents;
  atStart: { scheduledUnread: UnreadResults };
}

/** What agents do by the clock. */
export const tasks: Area<Tasks> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [
    {
      section: 'nav.work',
      path: schedulerHref(),
      labelKey: 'nav.automations',
      icon,
      count: scheduledUnreadCount,
    },
  ],
  channels: {
    classes: {
      'schedule:results': 'api',
      'scheduler:create': 'api',
      'scheduler:list': 'api',
      'scheduler:remove': 'api',
      'scheduler:runNow': 'api',
      'scheduler:runs': 'api',
      'scheduler:unread': 'api',
      'scheduler:update': 'api',
    },
    sharedRows: async () => unreadRoutes,
    rows: async () => (await import('./channels.ts')).taskRoutes,
  },
  events: taskEvents,
  atStart: { scheduledUnread: scheduledUnreadAtStart },
  follows: [followScheduledUnread],
};
