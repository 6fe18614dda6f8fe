import { knowledge as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { knowledgeBaseHref, knowledgeHref } from '#lib/core/routes/knowledge.ts';
import type { knowledgeRoutes } from './channels.ts';
import { knowledgeEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Knowledge {
  texts: typeof french;
  channels: typeof knowledgeRoutes;
  events: typeof knowledgeEvents;
  things: { knowledge: unknown };
}

/** The files that agents have read, and answer from. */
export const knowledge: Area<Knowledge> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [{ section: 'nav.work', path: knowledgeHref(), labelKey: 'nav.knowledge', icon }],
  channels: {
    classes: {
      'knowledge:get': 'api',
      'knowledgeSource:complete': 'api',
      'knowledgeSource:remove': 'api',
      'knowledgeSource:replace': 'api',
      'knowledgeSource:upload': 'api',
      'projectKnowledge:ensure': 'api',
    },
    rows: async () => (await import('./channels.ts')).knowledgeRoutes,
  },
  events: knowledgeEvents,
  things: {
    knowledge: {
      href: knowledgeBaseHref,
      absent: ['errorPage.knowledgeMissingTitle', 'errorPage.knowledgeMissingBody', 'knowledge'],
    },
  },
};
