import { today as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { todayHref } from '#lib/core/routes/today.ts';
import { todayRoutes } from './channels.ts';
import { followToday } from './followToday.ts';
import type french from './texts/fr.ts';
import { todayDue, todayDueAtStart } from './todayDue.ts';

export interface Today {
  texts: typeof french;
  channels: typeof todayRoutes;
  atStart: { todayDue: number };
}

/** What the day asks for, on one page. */
export const today: Area<Today> = {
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
      section: 'nav.daily',
      path: todayHref(),
      labelKey: 'nav.today',
      icon,
      count: () => todayDue.get(),
    },
  ],
  channels: {
    classes: { 'today:list': 'api' },
    // Every page asks how much is left, so no file of its own holds it.
    rows: async () => todayRoutes,
  },
  atStart: { todayDue: todayDueAtStart },
  follows: [followToday],
};
