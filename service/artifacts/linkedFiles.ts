import * as v from 'valibot';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { findFile, placeFile, type Workspace } from '../threads/threadFiles.ts';
import type { ArtifactAuthor } from './versions.ts';

/**
 * Files of conversations that agents have handed over. Each is a file of an artefact too, and both hold the same:
 * whoever writes one has written the other.
 */
export const linkedFileMigrations: Migrations = {
  area: 'artifactLinks',
  steps: [
    `CREATE TABLE artifact_links (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      path TEXT NOT NULL,
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      rel_path TEXT NOT NULL,
      PRIMARY KEY (account_id, thread_id, path, artifact_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX links_of_artifact ON artifact_links (artifact_id);`,
  ],
};

const linkRow = v.object({
  accountId: v.string(),
  threadId: v.string(),
  /** Of the file in the conversation. */
  path: v.string(),
  artifactId: v.string(),
  /** Of the same in the artefact. */
  relPath: v.string(),
});
export type FileLink = v.InferOutput<typeof linkRow>;

export function linkFile({ database: { sql } }: Service, link: FileLink): void {
  const { accountId, threadId, path, artifactId, relPath } = link;
  sql.run`INSERT OR REPLACE INTO artifact_links (account_id, thread_id, path, artifact_id, rel_path)
    VALUES (${accountId}, ${threadId}, ${path}, ${artifactId}, ${relPath})`;
}

/** Of one file, or of all files of a conversation. */
export function linksOf(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  path: string | null = null,
): FileLink[] {
  const rows = sql.all`SELECT account_id AS accountId, thread_id AS threadId, path,
      artifact_id AS artifactId, rel_path AS relPath
    FROM artifact_links WHERE account_id = ${accountId} AND thread_id = ${threadId}
      AND (${path} IS NULL OR path = ${path})`;
  return v.parse(v.array(linkRow), rows);
}

export function moveLinks(service: Service, workspace: Workspace, from: string, to: string): void {
  const { accountId, threadId } = workspace;
  service.database.sql.run`UPDATE OR REPLACE artifact_links SET path = ${to}
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${from}`;
}

/** The artefacts stay. */
export function unlinkFiles(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  path: string | null = null,
): void {
  sql.run`DELETE FROM artifact_links WHERE account_id = ${accountId} AND thread_id = ${threadId}
    AND (${path} IS NULL OR path = ${path})`;
}

/** What was written into an artefact stands in the conversation as well. */
export function writeLinkedFiles(
  service: Service,
  artifactId: string,
  changes: readonly { path: string; sha256: string | null; size?: number }[],
  author: ArtifactAuthor | null,
): void {
  const rows = service.database.sql.all`SELECT account_id AS accountId, thread_id AS threadId, path,
      artifact_id AS artifactId, rel_path AS relPath
    FROM artifact_links WHERE artifact_id = ${artifactId}`;
  for (const link of v.parse(v.array(linkRow), rows)) {
    const change = changes.find(({ path }) => path === link.relPath);
    const file = findFile(service, link, link.path);
    if (!change?.sha256 || file?.sha256 === change.sha256) continue;
    if (!file) {
      // It was deleted. Should it come back, it is what it was, and the artefact has gone on.
      unlinkFiles(service, link, link.path);
      continue;
    }
    const { sha256, size = 0 } = change;
    const writer = {
      isPerson: author?.kind === 'person',
      ...(author?.kind === 'agent' && { runId: author.runId }),
    };
    placeFile(service, link, link.path, { sha256, size }, writer);
  }
}
