import * as v from 'valibot';
import { SOURCE_STATUSES, type KnowledgeSource } from '#lib/knowledge/channels.ts';
import { iso } from '../common/clock.ts';
import { releaseContents } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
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
