import { createHash } from 'node:crypto';
import type { MemoryScope } from '#lib/memory/channels.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { part, statement } from '../common/sqlPart.ts';

/** All of them, those outside of projects, or those in any. */
const IN_SCOPE = {
  all: part`TRUE`,
  person: part`project_id IS NULL`,
  project: part`project_id IS NOT NULL`,
} satisfies Record<MemoryScope, unknown>;

/**
 * Erases all memories of a scope, also closed and proposed ones, with whatever they said before. It first
 * says how many there are, and erases only exactly those that the person was told of.
 */
export function eraseScope(
  { database, events }: Service,
  accountId: string,
  scope: MemoryScope,
  confirm: string | undefined,
): { ok: true; erased: number } | Refusal {
  const { sql } = database;
  const wanted = part`account_id = ${accountId} AND ${IN_SCOPE[scope]}`;
  return database.transaction(() => {
    const found = sql.all(
      ...statement(part`SELECT id, version, closed_at FROM memories WHERE ${wanted} ORDER BY id`),
    );
    const set = JSON.stringify([scope, ...found.map((row) => Object.values(row))]);
    const fingerprint = createHash('sha256').update(set).digest('hex');
    if (confirm !== fingerprint) {
      return refuse(409, `There are ${found.length} memories to erase.`, {
        reason: 'memory-erasure-unconfirmed',
        subjects: [found.length, fingerprint],
      });
    }
    sql.run(...statement(part`DELETE FROM memories WHERE ${wanted}`));
    events.note(accountId, 'memory.changed');
    database.afterCommit(database.clearLog);
    return { ok: true, erased: found.length };
  });
}

/** Goes with its project. */
export function eraseProject({ database, events }: Service, accountId: string, projectId: string) {
  database.transaction(() => {
    const { changes } = database.sql.run`DELETE FROM memories
      WHERE project_id = ${projectId} AND account_id = ${accountId}`;
    if (changes === 0) return;
    events.note(accountId, 'memory.changed');
    database.afterCommit(database.clearLog);
  });
}
