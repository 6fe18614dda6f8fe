import type { Hono } from 'hono';
import * as v from 'valibot';
import { SOURCE_STATUSES, type KnowledgeSource } from '#lib/knowledge/channels.ts';
import { iso } from '../common/clock.ts';
import { releaseContents } from '../common/contents.ts';
import { notFound, problem } from '../common/refusal.ts';
import { sendContent } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { tellBase } from './bases.ts';

const sourceRow = v.object({
  id: v.string(),
  name: v.string(),
  mimeType: v.string(),
  status: v.picklist(SOURCE_STATUSES),
  error: v.nullable(v.string()),
  size: v.number(),
  passageCount: v.number(),
  createdAt: v.number(),
});
export type Source = v.InferOutput<typeof sourceRow>;

/** The files of a base that have come in whole. */
export function sourcesOf({ database: { sql } }: Service, baseId: string): Source[] {
  return v.parse(
    v.array(sourceRow),
    sql.all`SELECT id, name, mime_type AS mimeType, status, error, size,
        passage_count AS passageCount, created_at AS createdAt
      FROM knowledge_sources WHERE base_id = ${baseId}`,
  );
}

export function wireSource({ error, size, createdAt, ...source }: Source): KnowledgeSource {
  return {
    ...source,
    lastError: error === null ? null : { code: error },
    sizeBytes: size,
    createdAt: iso(createdAt),
  };
}

/** The files as people brought them. */
export function serveSources(app: Hono<Env>, service: Service): void {
  const { sql } = service.database;
  app.get('/v1/knowledge-bases/:baseId/sources/:sourceId/:name', (c) => {
    const { baseId, sourceId } = c.req.param();
    const source = sql.get`SELECT name, sha256 FROM knowledge_sources
      JOIN knowledge_bases ON knowledge_bases.id = base_id
      WHERE knowledge_sources.id = ${sourceId} AND base_id = ${baseId}
        AND account_id = ${c.get('account').id}`;
    if (!source) return problem(c, notFound('file'));
    return sendContent(c, service, {
      path: String(source['name']),
      sha256: String(source['sha256']),
    });
  });
}

/** With its passages, and whatever was on its way to take its place; false when there is none. */
export function removeSource(service: Service, baseId: string, sourceId: string): boolean {
  const { sql, transaction } = service.database;
  const removed = transaction(() => {
    const uploads = sql.all`DELETE FROM knowledge_uploads
      WHERE source_id = ${sourceId} AND base_id = ${baseId} RETURNING sha256`;
    const sources = sql.all`DELETE FROM knowledge_sources
      WHERE id = ${sourceId} AND base_id = ${baseId} RETURNING sha256`;
    if (sources.length > 0) tellBase(service, baseId);
    return [...uploads, ...sources];
  });
  releaseContents(
    service,
    removed.flatMap(({ sha256 }) => (typeof sha256 === 'string' ? sha256 : [])),
  );
  return removed.length > 0;
}

/** The digests of all files, whoever's they are. */
export function keptSources({ database: { sql } }: Service): string[] {
  const rows = sql.all`SELECT sha256 FROM knowledge_sources
    UNION SELECT sha256 FROM knowledge_uploads WHERE sha256 IS NOT NULL`;
  return rows.map(({ sha256 }) => String(sha256));
}
