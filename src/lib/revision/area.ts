import { revision as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { revisionHref } from '#lib/core/routes/revision.ts';
import type { AuditTexts } from '#lib/audit/auditTexts.ts';
import type { revisionRoutes } from './channels.ts';
import type { DeckTexts } from './deckTexts.ts';
import { revisionEvents } from './events.ts';
import type { deckHandlers } from './exportDeck.ts';
import type { ImpactTexts } from './impactTexts.ts';
import type { RetentionTexts } from './retentionTexts.ts';
import type french from './texts/fr.ts';

export interface Revision {
  texts: typeof french | AuditTexts | DeckTexts | ImpactTexts | RetentionTexts;
  channels: typeof revisionRoutes & typeof deckHandlers;
  events: typeof revisionEvents;
}

/** Cards that come back just before they are forgotten. */
export const revision: Area<Revision> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [{ section: 'nav.learning', path: revisionHref(), labelKey: 'nav.revision', icon }],
  channels: {
    classes: {
      'cards:answer': 'api',
      'cards:edit': 'api',
      'cards:remove': 'api',
      'checkpoints:answer': 'api',
      'checkpoints:attempt': 'api',
      'checkpoints:audit': 'api',
      'checkpoints:create': 'api',
      'checkpoints:list': 'api',
      'checkpoints:misconceptions': 'api',
      'checkpoints:retarget': 'api',
      'checkpoints:setRhythm': 'api',
      'checkpoints:start': 'api',
      'checkpoints:submit': 'api',
      'checkpoints:summary': 'api',
      'decks:due': 'api',
      'decks:dueCount': 'api',
      'decks:export': 'both',
      'decks:get': 'api',
      'decks:linkSource': 'api',
      'decks:list': 'api',
      'decks:remove': 'api',
      'decks:sources': 'api',
      'impacts:apply': 'api',
      'impacts:dismiss': 'api',
      'impacts:get': 'api',
      'impacts:notifyCohort': 'api',
      'revision:retention': 'api',
    },
    rows: async () => (await import('./channels.ts')).revisionRoutes,
    handlers: async () => (await import('./exportDeck.ts')).deckHandlers,
  },
  events: revisionEvents,
};
