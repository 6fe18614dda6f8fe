import type { Area } from '#lib/area/area.ts';
import type { todayRoutes } from './channels.ts';

export interface Today {
  channels: typeof todayRoutes;
}

/** What the day asks for, on one page. */
export const today: Area<Today> = {
  channels: {
    classes: { 'today:list': 'api' },
    rows: async () => (await import('./channels.ts')).todayRoutes,
  },
};
