import * as v from 'valibot';
import type { WireRevision } from '#lib/memory/channels.ts';
import { iso } from '../common/clock.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import type { Stretch } from './lists.ts';
import { rewriteMemory, writtenSchema, type Memory } from './memories.ts';

const revisionRow = v.object({
  version: v.number(),
  at: v.number(),
  writtenBy: v.nullable(v.string()),
  data: v.pipe(v.string(), v.parseJson(), writtenSchema),
});

/** What a memory has said, the newest first; the first one is what it says now. */
export function revisionsOf(
  { database: { sql } }: Service,
  { id }: Memory,
  { start, limit }: Stretch,
): { rows: WireRevision[]; total: number } {
  const rows = sql.all`SELECT version, at, written_by AS writtenBy, data FROM memory_revisions
    WHERE memory_id = ${id} ORDER BY version DESC LIMIT ${limit} OFFSET ${start}`;
  const total = sql.get`SELECT count(*) AS total FROM memory_revisions WHERE memory_id = ${id}`;
  return {
    rows: v.parse(v.array(revisionRow), rows).map(({ version, at, writtenBy, data }) => ({
      ...data,
      version,
      writtenAt: iso(at),
      writtenByUserId: writtenBy,
    })),
    total: Number(total?.['total']),
  };
}

/** Says again what an earlier version said. A memory that was closed holds once more. */
export function restoreRevision(
  service: Service,
  memory: Memory,
  version: number,
): Memory | Refusal {
  const { sql } = service.database;
  const row = sql.get`SELECT version, at, written_by AS writtenBy, data FROM memory_revisions
    WHERE memory_id = ${memory.id} AND version = ${version}`;
  if (!row) return notFound('version');
  const { type, name, description, body, decayPolicy } = v.parse(revisionRow, row).data;
  const said = { type, name, description, body, decayPolicy, origin: 'person' as const };
  const restored = rewriteMemory(service, { ...memory, closedAt: null }, said);
  if ('ok' in restored) return restored;
  sql.run`UPDATE memories SET closed_at = NULL, superseded_by = NULL WHERE id = ${memory.id}`;
  return restored;
}
