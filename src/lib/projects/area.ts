import { project } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import type { Outcome } from '#lib/area/atStart.ts';
import type { projectEventRoutes } from './channels.ts';
import type { Project, projectRoutes } from '#lib/bridge/channels/projects.ts';
import { projectHref, projectsHref } from '#lib/core/routes/projects.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { asksAboutProject, closeProjectDialogs } from './dialogs/projectDialogs.ts';
import { projectEvents } from './events.ts';
import { projectsAtStart } from './projectsAtStart.ts';
import type french from './texts/fr.ts';

export interface Projects {
  texts: typeof french;
  channels: typeof projectRoutes & typeof projectEventRoutes;
  events: typeof projectEvents;
  atStart: { projects: Outcome<Project[]> };
  things: { project: Project };
}

/** What conversations can be gathered in. */
export const projects: Area<Projects> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [{ section: 'nav.work', path: projectsHref(), labelKey: 'nav.projects', icon: project }],
  channels: {
    classes: {
      'event:list': 'api',
      'project:create': 'api',
      'project:delete': 'api',
      'project:get': 'api',
      'project:list': 'api',
      'project:page': 'api',
      'project:update': 'api',
    },
    sharedRows: async () => (await import('#lib/bridge/channels/projects.ts')).projectRoutes,
    rows: async () => (await import('./channels.ts')).projectEventRoutes,
  },
  events: projectEvents,
  dialogs: {
    isOpen: asksAboutProject,
    close: closeProjectDialogs,
    view: () => import('./dialogs/ProjectDialogs.svelte'),
  },
  atStart: { projects: projectsAtStart },
  things: {
    project: {
      href: projectHref,
      contextMenu: async (item) =>
        (
          await fetchFrom(projects, () => import('./dialogs/projectContextMenu.ts'))
        ).projectContextMenu(item),
      absent: ['errorPage.projectMissingTitle', 'errorPage.projectMissingBody', 'projects'],
    },
  },
};
