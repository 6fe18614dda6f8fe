import { memory as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { memoryHref, memoryItemHref } from '#lib/core/routes/knowledge.ts';
import type { memoryRoutes, transferRoutes } from './channels.ts';
import { memoryEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Memory {
  texts: typeof french;
  channels: typeof memoryRoutes & typeof transferRoutes;
  events: typeof memoryEvents;
  things: { memory: unknown };
}

/** What agents remember, open to see and to change. */
export const memory: Area<Memory> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [{ section: 'nav.work', path: memoryHref(), labelKey: 'nav.memory', icon }],
  channels: {
    classes: {
      'identity:get': 'api',
      'memory:accept': 'api',
      'memory:applyImport': 'api',
      'memory:create': 'api',
      'memory:eraseScope': 'api',
      'memory:findByName': 'api',
      'memory:get': 'api',
      'memory:list': 'api',
      'memory:planImport': 'api',
      'memory:proposals': 'api',
      'memory:rePin': 'api',
      'memory:reject': 'api',
      'memory:remove': 'api',
      'memory:restoreRevision': 'api',
      'memory:review': 'api',
      'memory:reviewCounts': 'api',
      'memory:revisions': 'api',
      'memory:stats': 'api',
      'memory:update': 'api',
    },
    async rows() {
      const { memoryRoutes, transferRoutes } = await import('./channels.ts');
      return { ...memoryRoutes, ...transferRoutes };
    },
  },
  events: memoryEvents,
  things: {
    memory: {
      href: memoryItemHref,
      absent: ['errorPage.memoryMissingTitle', 'errorPage.memoryMissingBody', 'memory'],
    },
  },
};
