import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_PROJECTS, depProject, depProjectFiles } from '#lib/core/loadKeys.ts';

export const projectEvents = {
  /** Without a project, it touches only the list. */
  'project.changed': liveEvent({
    schema: v.object({ projectId: v.optional(aboutSchema) }),
    stale: ({ projectId }) =>
      projectId
        ? [DEP_PROJECTS, depProject(projectId), depProjectFiles(projectId)]
        : [DEP_PROJECTS],
  }),
};
