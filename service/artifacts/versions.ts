import * as v from 'valibot';
import type { Service } from '../common/service.ts';

/** Who has written a version; the name of a person is looked up when somebody reads it. */
const authorSchema = v.variant('kind', [
  v.object({ kind: v.literal('person'), id: v.string() }),
  v.object({ kind: v.literal('agent'), threadId: v.nullable(v.string()), runId: v.string() }),
]);
export type ArtifactAuthor = v.InferOutput<typeof authorSchema>;
/** As it stands in a column. */
export const storedAuthor = v.nullable(v.pipe(v.string(), v.parseJson(), authorSchema));

const flag = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);

const versionRow = v.object({
  version: v.number(),
  /** Epoch milliseconds. */
  at: v.number(),
  /** When the piece of work began to which it belongs. */
  begunAt: v.number(),
  author: storedAuthor,
  /** What a person calls it, which keeps it. */
  name: v.nullable(v.string()),
  /** An agent has written the next one. */
  beforeRun: flag,
  /** A run stopped before the page was complete. */
  unfinished: flag,
  /** Somebody could not save over it: until they have decided, its text and theirs stand side by side. */
  refusedSave: flag,
  size: v.number(),
  fileCount: v.number(),
});
export type Version = v.InferOutput<typeof versionRow>;

/** Saves of one person within so much time are one piece of work, of which the last counts. */
const ONE_SITTING_MS = 10 * 60_000;
/** How long the others can still be gone back to. */
const KEPT_MS = 24 * 60 * 60_000;

/** Notes who has made the newest version, and what becomes of the one before. */
export function noteVersion(
  service: Service,
  artifactId: string,
  { version, author }: { version: number; author: ArtifactAuthor | null },
): void {
  const { database, clock } = service;
  const { sql } = database;
  const at = clock.now();
  const row = sql.get`SELECT version, at, begun_at AS begunAt, author, name, before_run AS beforeRun, unfinished,
      refused_save AS refusedSave, size, file_count AS fileCount
    FROM artifact_versions WHERE artifact_id = ${artifactId} AND version = ${version - 1}`;
  const before = row && v.parse(versionRow, row);
  const goesOn = before && isSameWork(before, author, at) ? before : undefined;
  if (goesOn && !goesOn.name) {
    sql.run`UPDATE artifact_versions SET superseded_at = ${at}
      WHERE artifact_id = ${artifactId} AND version = ${goesOn.version}`;
  } else if (before && author?.kind === 'agent') {
    sql.run`UPDATE artifact_versions SET before_run = 1
      WHERE artifact_id = ${artifactId} AND version = ${before.version}`;
  }
  sql.run`INSERT INTO artifact_versions (artifact_id, version, at, begun_at, author, size, file_count)
    VALUES (${artifactId}, ${version}, ${at}, ${goesOn?.begunAt ?? at},
      ${author && JSON.stringify(author)}, 0, 0)`;
  measureVersion(service, artifactId, version);
}

/** How large the newest version is. */
export function measureVersion(
  { database: { sql } }: Service,
  artifactId: string,
  version: number,
): void {
  sql.run`UPDATE artifact_versions SET (size, file_count) =
      (SELECT coalesce(sum(size), 0), count(*) FROM artifact_files INDEXED BY artifact_files_of_today
        WHERE artifact_id = ${artifactId} AND to_version IS NULL)
    WHERE artifact_id = ${artifactId} AND version = ${version}`;
  sql.run`UPDATE artifacts SET size = (SELECT size FROM artifact_versions
      WHERE artifact_id = ${artifactId} AND version = ${version})
    WHERE id = ${artifactId}`;
}

function isSameWork(before: Version, author: ArtifactAuthor | null, at: number): boolean {
  if (!author || !before.author || before.beforeRun || before.refusedSave) return false;
  if (author.kind === 'agent') {
    return before.author.kind === 'agent' && before.author.runId === author.runId;
  }
  const isSame = before.author.kind === 'person' && before.author.id === author.id;
  return isSame && at - before.begunAt <= ONE_SITTING_MS;
}

/**
 * The newest version stays for good: something else takes its place, or somebody writes on from an older one and may yet
 * write over it.
 */
export function keepVersion({ database: { sql } }: Service, artifactId: string): void {
  sql.run`UPDATE artifact_versions SET refused_save = 1
    WHERE artifact_id = ${artifactId}
      AND version = (SELECT head_version FROM artifacts WHERE id = ${artifactId})`;
}

export function authorOfVersion(
  { database: { sql } }: Service,
  artifactId: string,
  version: number,
): ArtifactAuthor | null {
  const row = sql.get`SELECT author FROM artifact_versions
    WHERE artifact_id = ${artifactId} AND version = ${version}`;
  return row ? v.parse(storedAuthor, row['author']) : null;
}

/** Those that people choose from, the newest first. */
export function listVersions({ database: { sql } }: Service, artifactId: string): Version[] {
  const rows = sql.all`SELECT version, at, begun_at AS begunAt, author, name, before_run AS beforeRun, unfinished,
      refused_save AS refusedSave, size, file_count AS fileCount
    FROM artifact_versions INDEXED BY artifact_versions_listed
    WHERE artifact_id = ${artifactId} AND superseded_at IS NULL
    ORDER BY version DESC LIMIT 200`;
  return v.parse(v.array(versionRow), rows);
}

/** Lets go of what nobody can choose any more, with the files that only stood in such versions. */
export function forgetVersions({ database, clock }: Service): void {
  const { sql } = database;
  const before = clock.now() - KEPT_MS;
  database.transaction(() => {
    const rows = sql.all`SELECT DISTINCT artifact_id AS id FROM artifact_versions
      WHERE superseded_at < ${before}`;
    sql.run`DELETE FROM artifact_versions WHERE superseded_at < ${before}`;
    for (const { id } of v.parse(v.array(v.object({ id: v.string() })), rows)) {
      sql.run`DELETE FROM artifact_files WHERE artifact_id = ${id} AND to_version IS NOT NULL
        AND NOT EXISTS (SELECT 1 FROM artifact_versions v WHERE v.artifact_id = ${id}
          AND v.version BETWEEN from_version AND to_version)`;
    }
  });
}
