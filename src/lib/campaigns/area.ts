import type { Area } from '#lib/area/area.ts';
import type { campaignRoutes } from './channels.ts';
import { campaignEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Campaigns {
  texts: typeof french;
  channels: typeof campaignRoutes;
  events: typeof campaignEvents;
}

/** A group revises one deck together, and whoever teaches it sees how that goes without seeing who. */
export const campaigns: Area<Campaigns> = {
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
      'campaigns:audit': 'api',
      'campaigns:checkpoints': 'api',
      'campaigns:create': 'api',
      'campaigns:createCheckpoint': 'api',
      'campaigns:dashboard': 'api',
      'campaigns:enrol': 'api',
      'campaigns:list': 'api',
      'campaigns:notifications': 'api',
      'campaigns:nudge': 'api',
      'campaigns:retarget': 'api',
      'campaigns:reveal': 'api',
      'campaigns:reveals': 'api',
      'campaigns:setPaused': 'api',
      'campaigns:update': 'api',
    },
    rows: async () => (await import('./channels.ts')).campaignRoutes,
  },
  events: campaignEvents,
};
