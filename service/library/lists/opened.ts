import * as v from 'valibot';
import type { RecentFile } from '#lib/library/channels.ts';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { accessTo } from '../../artifacts/access.ts';
import { findArtifact, type Artifact } from '../../artifacts/artifacts.ts';
import { iso } from '../../common/clock.ts';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';
import { nameOf } from '../../settings/profile.ts';

/** When people last opened an artefact, also one of somebody else. */
export const openedMigrations: Migrations = {
  area: 'openedArtifacts',
  steps: [
    `CREATE TABLE opened_artifacts (
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      at INTEGER NOT NULL,
      PRIMARY KEY (artifact_id, account_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX opened_lately ON opened_artifacts (account_id, at);`,
  ],
};

export function noteOpened(
  { database: { sql }, clock }: Service,
  accountId: string,
  artifactId: string,
): void {
  sql.run`INSERT OR REPLACE INTO opened_artifacts (artifact_id, account_id, at)
    VALUES (${artifactId}, ${accountId}, ${clock.now()})`;
}

const openedRow = v.object({ id: v.string(), at: v.number() });

/** The newest first, without what the person may no longer see. */
export function recentFiles(service: Service, accountId: string, limit: number): RecentFile[] {
  const recent: RecentFile[] = [];
  const rows = service.database.sql.iterate`SELECT artifact_id AS id, at FROM opened_artifacts
    WHERE account_id = ${accountId} ORDER BY at DESC`;
  for (const row of rows) {
    const { id, at } = v.parse(openedRow, row);
    const artifact = findArtifact(service, id);
    if (!artifact || !accessTo(service, artifact, accountId)) continue;
    recent.push(recentFile(service, accountId, artifact, at));
    if (recent.length === limit) break;
  }
  return recent;
}

function recentFile(
  service: Service,
  accountId: string,
  { id, title, kind, ownerId, metadata }: Artifact,
  at: number,
): RecentFile {
  const { primaryFile } = metadata;
  const mine = ownerId === accountId;
  const owner = ownerId === null || mine ? undefined : nameOf(service, ownerId);
  return {
    source: 'dovrane',
    id,
    title,
    kind,
    mimeType: typeof primaryFile === 'string' ? mimeOfPath(primaryFile) : null,
    site: null,
    owner: owner ? { name: owner.name } : null,
    mine,
    openedAt: iso(at),
  };
}
