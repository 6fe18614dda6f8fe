import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { KnowledgeBase } from '#lib/knowledge/channels.ts';
import { iso } from '../common/clock.ts';
import { releaseContents } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';

const baseRow = v.object({
  id: v.string(),
  projectId: v.string(),
  updatedAt: v.number(),
  sourceCount: v.number(),
  sizeBytes: v.number(),
  /** How many of its files are on their way, and how many could not be read. */
  reading: v.number(),
  failed: v.number(),
});
type Base = v.InferOutput<typeof baseRow>;

/** The bases of an account; of one project, or by its id, alone. */
function basesOf(
  { database: { sql } }: Service,
  accountId: string,
  { id = null, projectId = null }: { id?: string | null; projectId?: string | null } = {},
): Base[] {
  const rows = sql.all`SELECT knowledge_bases.id, project_id AS projectId, updated_at AS updatedAt,
      count(knowledge_sources.id) AS sourceCount, coalesce(sum(size), 0) AS sizeBytes,
      count(*) FILTER (WHERE status NOT IN ('indexed', 'failed')) AS reading,
      count(*) FILTER (WHERE status = 'failed') AS failed
    FROM knowledge_bases LEFT JOIN knowledge_sources ON base_id = knowledge_bases.id
    WHERE account_id = ${accountId} AND (${id} IS NULL OR knowledge_bases.id = ${id})
      AND (${projectId} IS NULL OR project_id = ${projectId})
    GROUP BY knowledge_bases.id`;
  return v.parse(v.array(baseRow), rows);
}

export function knowledgeBasesOf(service: Service, accountId: string): KnowledgeBase[] {
  return basesOf(service, accountId).flatMap((base) => wireBase(service, accountId, base) ?? []);
}

export function findBase(
  service: Service,
  accountId: string,
  of: { id: string } | { projectId: string },
): KnowledgeBase | undefined {
  const [base] = basesOf(service, accountId, of);
  return base && wireBase(service, accountId, base);
}

/** Whoever has a project has its base too. */
export function ensureBase(service: Service, accountId: string, projectId: string): string {
  const { sql } = service.database;
  sql.run`INSERT INTO knowledge_bases (id, account_id, project_id, updated_at)
    VALUES (${randomUUID()}, ${accountId}, ${projectId}, ${service.clock.now()})
    ON CONFLICT DO NOTHING`;
  return String(sql.get`SELECT id FROM knowledge_bases WHERE project_id = ${projectId}`?.['id']);
}

/** Goes with its project. */
export function removeBase(service: Service, accountId: string, projectId: string): void {
  const { sql } = service.database;
  const contents = sql.all`SELECT sha256 FROM knowledge_sources
      JOIN knowledge_bases ON knowledge_bases.id = base_id
      WHERE project_id = ${projectId} AND account_id = ${accountId}
    UNION SELECT sha256 FROM knowledge_uploads
      JOIN knowledge_bases ON knowledge_bases.id = base_id
      WHERE project_id = ${projectId} AND account_id = ${accountId} AND sha256 IS NOT NULL`;
  sql.run`DELETE FROM knowledge_bases
    WHERE project_id = ${projectId} AND account_id = ${accountId}`;
  releaseContents(
    service,
    contents.map(({ sha256 }) => String(sha256)),
  );
}

/** Notes that something in it has changed, for every page that shows it. */
export function tellBase({ database: { sql }, clock, events }: Service, baseId: string): void {
  const base = sql.get`UPDATE knowledge_bases SET updated_at = ${clock.now()} WHERE id = ${baseId}
    RETURNING account_id AS accountId, project_id AS projectId`;
  if (!base) return;
  const { accountId, projectId } = base;
  events.note(String(accountId), 'knowledge.changed', { baseId, projectId });
}

/** It is called as its project. */
function wireBase(service: Service, accountId: string, base: Base): KnowledgeBase | undefined {
  const { reading, failed, projectId, updatedAt, ...counted } = base;
  const project = projects.find(service, accountId, projectId);
  if (!project) return undefined;
  const { name, description } = project.data;
  return {
    ...counted,
    name,
    description,
    state: reading > 0 ? 'indexing' : failed > 0 ? 'failed' : 'ready',
    updatedAt: iso(updatedAt),
    assistants: [],
    projects: [{ id: projectId, name }],
    visibility: 'private',
  };
}
