import type { Area } from '#lib/area/area.ts';
import type { groupRoutes } from './channels.ts';
import { groupEvents } from './events.ts';
import { groupTexts } from './groupTexts.ts';
import type french from './texts/fr.ts';

export interface Groups {
  texts: typeof french;
  channels: typeof groupRoutes;
  events: typeof groupEvents;
}

/** People who are taught or asked together. */
export const groups: Area<Groups> = {
  texts: groupTexts,
  palette: async () => (await import('./groupOffers.ts')).groupOffers,
  channels: {
    classes: {
      'colleagues:read': 'api',
      'groups:candidates': 'api',
      'groups:create': 'api',
      'groups:list': 'api',
      'groups:members': 'api',
      'groups:putMember': 'api',
      'groups:remove': 'api',
      'groups:removeMember': 'api',
      'groups:rename': 'api',
    },
    rows: async () => (await import('./channels.ts')).groupRoutes,
  },
  events: groupEvents,
};
