import type { Area } from '#lib/area/area.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { goalRoutes } from './channels.ts';
import { goalEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Goals {
  texts: typeof french;
  channels: typeof goalRoutes;
  events: typeof goalEvents;
}

const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};

/** What people want to reach, followed day by day. */
export const goals: Area<Goals> = {
  texts,
  channels: {
    classes: {
      'goalReviews:resume': 'api',
      'goalReviews:start': 'api',
      'goals:list': 'api',
      'goalTracks:addItem': 'api',
      'goalTracks:create': 'api',
      'goalTracks:entries': 'api',
      'goalTracks:log': 'api',
      'goalTracks:remove': 'api',
      'goalTracks:removeEntry': 'api',
      'goalTracks:removeItem': 'api',
      'goalTracks:update': 'api',
      'goalTracks:updateItem': 'api',
      'personalGoals:create': 'api',
      'personalGoals:list': 'api',
      'personalGoals:remove': 'api',
      'personalGoals:update': 'api',
      'planProposals:accept': 'api',
      'planProposals:decline': 'api',
    },
    rows: async () => (await import('./channels.ts')).goalRoutes,
  },
  events: goalEvents,
  palette: async () => (await import('./goalOffers.ts')).goalOffers(texts),
  plansGoals: () => import('./page/askForPlan.ts'),
};
