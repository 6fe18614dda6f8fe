import * as v from 'valibot';
import type { RecentFile } from '#lib/library/channels.ts';
import { openedElsewhereSchema, type OpenedElsewhere } from '#lib/m365/channels.ts';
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
    // Files that lie with another service, with what lists show of them.
    `CREATE TABLE opened_elsewhere (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      source TEXT NOT NULL,
      id TEXT NOT NULL,
      file TEXT NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (account_id, source, id)
    ) STRICT, WITHOUT ROWID;`,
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

export function noteOpenedElsewhere(
  { database: { sql }, clock }: Service,
  accountId: string,
  file: OpenedElsewhere,
): void {
  sql.run`INSERT OR REPLACE INTO opened_elsewhere (account_id, source, id, file, at)
    VALUES (${accountId}, ${file.source}, ${file.id}, ${JSON.stringify(file)}, ${clock.now()})`;
}

const openedRow = v.object({ id: v.string(), at: v.number() });

/** The newest first, without what the person may no longer see. */
export function recentFiles(service: Service, accountId: string, limit: number): RecentFile[] {
  const elsewhere = recentElsewhere(service, accountId, limit);
  return [...recentArtifacts(service, accountId, limit), ...elsewhere]
    .toSorted((one, other) => Date.parse(other.openedAt) - Date.parse(one.openedAt))
    .slice(0, limit);
}

const elsewhereRow = v.object({
  file: v.pipe(v.string(), v.parseJson(), openedElsewhereSchema),
  at: v.number(),
});

function recentElsewhere(service: Service, accountId: string, limit: number): RecentFile[] {
  const rows = service.database.sql.all`SELECT file, at FROM opened_elsewhere
    WHERE account_id = ${accountId} ORDER BY at DESC LIMIT ${limit}`;
  return v.parse(v.array(elsewhereRow), rows).map(({ file, at }) => ({
    ...file,
    kind: null,
    owner: null,
    mine: false,
    openedAt: iso(at),
  }));
}

function recentArtifacts(service: Service, accountId: string, limit: number): RecentFile[] {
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
