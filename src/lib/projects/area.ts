import type { Area } from '#lib/area/area.ts';
import type { Outcome } from '#lib/area/atStart.ts';
import type { Project, projectRoutes } from '#lib/bridge/channels/projects.ts';
import { projectHref } from '#lib/core/routes/projects.ts';
import { projectEvents } from './events.ts';
import { projectsAtStart } from './projectsAtStart.ts';

export interface Projects {
  channels: typeof projectRoutes;
  events: typeof projectEvents;
  atStart: { projects: Outcome<Project[]> };
  things: { project: Project };
}

/** What conversations can be gathered in. */
export const projects: Area<Projects> = {
  channels: {
    classes: {
      'project:create': 'api',
      'project:get': 'api',
      'project:list': 'api',
      'project:page': 'api',
      'project:update': 'api',
    },
    sharedRows: async () => (await import('#lib/bridge/channels/projects.ts')).projectRoutes,
  },
  events: projectEvents,
  atStart: { projects: projectsAtStart },
  things: {
    project: {
      href: projectHref,
      absent: ['errorPage.projectMissingTitle', 'errorPage.projectMissingBody', 'projects'],
    },
  },
};
