import type { Idea } from '#lib/ideas/channels.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';

const WEEK = 7 * 24 * 60 * 60 * 1000;
const MANY_THREADS = 5;

/** Projects in which so much is said that somebody may want it summed up, the busiest first. */
export function busyProjects(service: Service, accountId: string): Idea[] {
  const rows = service.database.sql.all`SELECT project_id AS id FROM listed_threads
    WHERE account_id = ${accountId} AND project_id IS NOT NULL AND NOT scheduled
      AND last_activity_at > ${service.clock.now() - WEEK}
    GROUP BY project_id HAVING count(*) >= ${MANY_THREADS} ORDER BY count(*) DESC, project_id`;
  return rows.flatMap(({ id }) => {
    const project = projects.find(service, accountId, String(id));
    if (!project || project.data.archivedAt !== null) return [];
    const { id: projectId, data } = project;
    return [
      {
        kind: 'projectDigest',
        key: `projectDigest:${projectId}`,
        projectId,
        projectName: data.name,
      },
    ];
  });
}
