import type { Area } from '#lib/area/area.ts';
import type { taskRoutes } from './channels.ts';
import { taskEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Tasks {
  texts: typeof french;
  channels: typeof taskRoutes;
  events: typeof taskEvents;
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
    rows: async () => (await import('./channels.ts')).taskRoutes,
  },
  events: taskEvents,
};
