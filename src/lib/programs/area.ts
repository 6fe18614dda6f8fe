import type { Area } from '#lib/area/area.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { programRoutes } from './channels.ts';
import { programEvents } from './events.ts';
import type * as programControls from './programControls.ts';
import type french from './texts/fr.ts';

export interface Programs {
  texts: typeof french;
  channels: typeof programRoutes;
  events: typeof programEvents;
  programControls: typeof programControls;
}

const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};

/** Goals that somebody writes once, and that many people follow together. */
export const programs: Area<Programs> = {
  texts,
  channels: {
    classes: {
      'programEnrolments:accept': 'api',
      'programEnrolments:acceptVersion': 'api',
      'programEnrolments:decline': 'api',
      'programEnrolments:declineVersion': 'api',
      'programEnrolments:leave': 'api',
      'programEnrolments:list': 'api',
      'programEnrolments:offer': 'api',
      'programEnrolments:preview': 'api',
      'programEnrolments:setShares': 'api',
      'programEnrolments:shares': 'api',
      'programFollow:get': 'api',
      'programFollow:list': 'api',
      'programLinks:join': 'api',
      'programSessions:aggregate': 'api',
      'programSessions:create': 'api',
      'programSessions:get': 'api',
      'programSessions:invite': 'api',
      'programSessions:list': 'api',
      'programSessions:offerVersion': 'api',
      'programSessions:removeEnrolment': 'api',
      'programSessions:roster': 'api',
      'programSessions:setFollowers': 'api',
      'programSessions:update': 'api',
      'programVersions:get': 'api',
      'programVersions:preview': 'api',
      'programs:create': 'api',
      'programs:delete': 'api',
      'programs:get': 'api',
      'programs:list': 'api',
      'programs:publish': 'api',
      'programs:saveDraft': 'api',
      'programs:update': 'api',
      'programs:versions': 'api',
    },
    rows: async () => (await import('./channels.ts')).programRoutes,
  },
  events: programEvents,
  palette: async () => (await import('./programOffers.ts')).programOffers(texts),
  programControls: () => import('./programControls.ts'),
};
