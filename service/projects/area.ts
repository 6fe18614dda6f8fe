import * as v from 'valibot';
import { projectEventRoutes } from '#lib/projects/channels.ts';
import {
  LONGEST_DESCRIPTION,
  LONGEST_INSTRUCTIONS,
  LONGEST_PROJECT_NAME,
  projectRoutes,
} from '#lib/bridge/channels/projects.ts';
import type { Area } from '../area/area.ts';
import { removeAlong } from '../area/goesWith.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageOf, pageQuery, type SortKey } from '../common/paging.ts';
import { notFound } from '../common/refusal.ts';
import { searchText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import { listEvents, projectEventMigrations, removeEvents } from './events.ts';
import { countProjects, newProject, projects, wireProject, type Project } from './projects.ts';

const name = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(LONGEST_PROJECT_NAME));
const description = v.pipe(v.string(), v.trim(), v.maxLength(LONGEST_DESCRIPTION));
const customInstructions = v.nullable(
  v.pipe(v.string(), v.trim(), v.maxLength(LONGEST_INSTRUCTIONS)),
);

const channels = answerChannels(projectRoutes, {
  'project:list': endpoint({
    onlyWith: 'all',
    handle({ service, account }) {
      const open = projects.all(service, account.id).filter(isOpen);
      const page = pageOf(open, { limit: Infinity }, pinnedAndRecentFirst);
      return page.ok ? reply(page.rows.map(projectWriter(service, account.id))) : page;
    },
  }),
  'project:page': endpoint({
    query: v.object({
      ...pageQuery(50, 200),
      q: v.optional(v.pipe(v.string(), v.transform(searchText)), ''),
      sort: v.optional(v.picklist(['name', 'recent']), 'recent'),
      archived: v.optional(v.picklist(['only', 'none', 'also']), 'none'),
      total: v.optional(v.string()),
    }),
    handle({ service, account, query }) {
      const all = projects.all(service, account.id);
      const words = query.q.split(' ');
      const wanted = all.filter(
        (project) =>
          (query.archived === 'also' || isOpen(project) === (query.archived === 'none')) &&
          words.every((word) => searchText(project.data.name).includes(word)),
      );
      const page = pageOf(wanted, query, query.sort === 'name' ? byName : pinnedAndRecentFirst);
      if (!page.ok) return page;
      const rows = page.rows.map(projectWriter(service, account.id));
      const counted = query.total === 'true' && { total: page.total, counts: countProjects(all) };
      return reply({ projects: rows, ...counted }, { next: page.next });
    },
  }),
  'project:get': endpoint({
    handle({ service, account, params }) {
      const project = projects.find(service, account.id, params.projectId);
      if (!project) return notFound('project');
      // Whoever finds a project here owns it.
      return reply({ ...projectWriter(service, account.id)(project), rights: { edit: true } });
    },
  }),
  'project:create': endpoint({
    body: v.object({ name, customInstructions: v.optional(customInstructions) }),
    handle({ service, account, body }) {
      const project = projects.create(service, account.id, newProject(body));
      return reply(projectWriter(service, account.id)(project), { status: 201 });
    },
  }),
  'project:update': endpoint({
    body: v.partial(v.object({ name, description, customInstructions, archived: v.boolean() })),
    handle({ service, account, params, body: { archived, ...updates }, ...conditions }) {
      const at = service.clock.now();
      const changed = projects.change(
        service,
        account.id,
        params.projectId,
        (project) => ({
          ...project,
          ...updates,
          archivedAt: archived === undefined ? project.archivedAt : archived ? at : null,
        }),
        conditions,
      );
      return changed.ok ? reply(projectWriter(service, account.id)(changed)) : changed;
    },
  }),
  'project:delete': endpoint({
    handle({ service, account, params: { projectId } }) {
      if (!projects.find(service, account.id, projectId)) return notFound('project');
      removeAlong(service, 'project', account.id, projectId);
      return service.database.transaction(() => {
        removeEvents(service, projectId);
        const removed = projects.remove(service, account.id, projectId);
        return removed.ok ? reply({}) : removed;
      });
    },
  }),
});

const eventChannels = answerChannels(projectEventRoutes, {
  'event:list': endpoint({
    query: v.object({
      projectId: v.string(),
      from: v.optional(
        v.pipe(v.string(), v.isoTimestamp(), v.transform(Date.parse)),
        new Date(0).toISOString(),
      ),
      limit: pageQuery(50, 500).limit,
    }),
    handle({ service, account, query }) {
      if (!projects.find(service, account.id, query.projectId)) return notFound('project');
      return reply({ events: listEvents(service, account.id, query) });
    },
  }),
});

/** What conversations are gathered in. */
export const projectsArea: Area = {
  migrations: [projectEventMigrations],
  channels: [...channels, ...eventChannels],
  tells: ['project.changed'],
};

function pinnedAndRecentFirst({ id, updatedAt, data }: Project): SortKey {
  return [data.pinned ? 0 : 1, -updatedAt, id];
}

function byName({ id, data }: Project): SortKey {
  return [data.pinned ? 0 : 1, data.name, id];
}

function isOpen({ data }: Project): boolean {
  return data.archivedAt === null;
}

/** Writes projects as the client reads them, with how much each has of what the areas count. */
function projectWriter(service: Service, accountId: string) {
  const countsOf = (member: 'threadCount' | 'artifactCount') =>
    service.handedIn.flatMap(
      ({ projectCounts }) => projectCounts?.[member]?.(service, accountId) ?? [],
    );
  const [threads] = countsOf('threadCount');
  const [artifacts] = countsOf('artifactCount');
  return (project: Project) =>
    wireProject(project, {
      threadCount: threads?.get(project.id) ?? 0,
      artifactCount: artifacts?.get(project.id) ?? 0,
    });
}
