import { skills as icon } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { skillsHref } from '#lib/core/routes/knowledge.ts';
import type { skillRoutes } from './channels.ts';
import { skillEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Skills {
  texts: typeof french;
  channels: typeof skillRoutes;
  events: typeof skillEvents;
}

/** What agents know how to do, as far as the person wants it. */
export const skills: Area<Skills> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [{ section: 'nav.work', path: skillsHref(), labelKey: 'nav.skills', icon }],
  channels: {
    classes: { 'skill:list': 'api', 'skill:set': 'api' },
    rows: async () => (await import('./channels.ts')).skillRoutes,
  },
  events: skillEvents,
};
