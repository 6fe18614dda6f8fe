import type { Area } from '#lib/area/area.ts';
import type { goalRoutes } from './channels.ts';
import { goalEvents } from './events.ts';

export interface Goals {
  channels: typeof goalRoutes;
  events: typeof goalEvents;
}

/** What people want to reach, followed day by day. */
export const goals: Area<Goals> = {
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
};
