import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { readersOf } from './access.ts';
import { firstPlace } from './firstPlace.ts';
import { writeLinkedFiles } from './linkedFiles.ts';
import { nextStamp } from './stamps.ts';
import { titleKey } from './titleKey.ts';
import { measureVersion, noteVersion, type ArtifactAuthor } from './versions.ts';

/**
 * What agents and people make. A version is a number, not a copy: each row of a file says from which
 * version to which it holds.
 */
export const artifactMigrations: Migrations = {
  area: 'artifacts',
  steps: [
    `CREATE TABLE artifacts (
      id TEXT PRIMARY KEY,
      account_id TEXT REFERENCES accounts ON DELETE CASCADE,
      kind TEXT NOT NULL,
      title TEXT NOT NULL,
      head_version INTEGER NOT NULL,
      room_epoch INTEGER NOT NULL,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      metadata TEXT NOT NULL DEFAULT '{}',
      origin_thread_id TEXT,
      writing TEXT,
      writing_thread_id TEXT
    ) STRICT;
    CREATE INDEX artifacts_of_account ON artifacts (account_id, updated_at);
    CREATE TABLE artifact_files (
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      path TEXT NOT NULL,
      from_version INTEGER NOT NULL,
      to_version INTEGER,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      PRIMARY KEY (artifact_id, path, from_version)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX artifact_files_of_today ON artifact_files (artifact_id, path)
      WHERE to_version IS NULL;
    CREATE TABLE artifact_versions (
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      version INTEGER NOT NULL,
      at INTEGER NOT NULL,
      author TEXT,
      name TEXT,
      before_run INTEGER NOT NULL DEFAULT 0,
      unfinished INTEGER NOT NULL DEFAULT 0,
      size INTEGER NOT NULL,
      file_count INTEGER NOT NULL,
      superseded_at INTEGER,
      PRIMARY KEY (artifact_id, version)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX artifact_versions_listed ON artifact_versions (artifact_id, version)
      WHERE superseded_at IS NULL;
    CREATE INDEX artifact_versions_superseded ON artifact_versions (superseded_at)
      WHERE superseded_at IS NOT NULL;`,
    `ALTER TABLE artifacts ADD COLUMN writing_run_id TEXT;
    CREATE INDEX artifacts_of_thread ON artifacts (origin_thread_id);
    CREATE INDEX artifacts_being_written ON artifacts (writing_run_id) WHERE writing IS NOT NULL;`,
    // Where it lies in the library of its owner. The stamp is that of the last change of place or state.
    `ALTER TABLE artifacts ADD COLUMN project_id TEXT;
    ALTER TABLE artifacts ADD COLUMN folder_id TEXT;
    ALTER TABLE artifacts ADD COLUMN pinned INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE artifacts ADD COLUMN deleted_at INTEGER;
    ALTER TABLE artifacts ADD COLUMN deleted_with TEXT;
    ALTER TABLE artifacts ADD COLUMN stamp INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE artifacts ADD COLUMN title_key TEXT NOT NULL DEFAULT '';
    ALTER TABLE artifacts ADD COLUMN size INTEGER NOT NULL DEFAULT 0;
    UPDATE artifacts SET size = coalesce((SELECT size FROM artifact_versions v
      WHERE v.artifact_id = artifacts.id AND v.version = head_version), 0);
    CREATE INDEX artifacts_in_folder ON artifacts (folder_id) WHERE folder_id IS NOT NULL;
    CREATE INDEX artifacts_deleted ON artifacts (deleted_at) WHERE deleted_at IS NOT NULL;`,
    `CREATE INDEX artifacts_deleted_with ON artifacts (deleted_with) WHERE deleted_with IS NOT NULL;
    CREATE INDEX artifacts_by_date ON artifacts (account_id, updated_at, id) WHERE deleted_at IS NULL;
    CREATE INDEX artifacts_by_name ON artifacts (account_id, title_key, id) WHERE deleted_at IS NULL;
    CREATE INDEX artifacts_counted ON artifacts (account_id, folder_id, kind, pinned, size)
      WHERE deleted_at IS NULL;
    CREATE INDEX pinned_artifacts ON artifacts (account_id, updated_at, id)
      WHERE pinned = 1 AND deleted_at IS NULL;
    CREATE INDEX artifacts_of_project ON artifacts (account_id, project_id)
      WHERE project_id IS NOT NULL AND deleted_at IS NULL;`,
    'ALTER TABLE artifact_versions ADD COLUMN refused_save INTEGER NOT NULL DEFAULT 0;',
    `ALTER TABLE artifact_versions ADD COLUMN begun_at INTEGER NOT NULL DEFAULT 0;
    UPDATE artifact_versions SET begun_at = at;`,
  ],
};

const artifactRow = v.object({
  id: v.string(),
  /** Null for what belongs to everybody who signs in at this service. */
  ownerId: v.nullable(v.string()),
  kind: v.string(),
  title: v.string(),
  /** Rises by one with every write that changes something. */
  headVersion: v.number(),
  /** Rises when what is written together begins anew, as after going back to an older version. */
  roomEpoch: v.number(),
  /** Epoch milliseconds, as `updatedAt`. */
  createdAt: v.number(),
  updatedAt: v.number(),
  /** What belongs to its kind, such as the main file's path. */
  metadata: v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown())),
  /** The conversation that it was made in. */
  originThreadId: v.nullable(v.string()),
  /** How far a run has come that writes it; null once it is done. */
  writing: v.nullable(v.picklist(['building', 'waiting', 'interrupted'])),
  writingThreadId: v.nullable(v.string()),
  writingRunId: v.nullable(v.string()),
  /** Where its owner has put it. */
  projectId: v.nullable(v.string()),
  folderId: v.nullable(v.string()),
  pinned: v.pipe(
    v.number(),
    v.transform((value) => value === 1),
  ),
  /** In the trash since then: to everybody else, it does not exist. */
  deletedAt: v.nullable(v.number()),
});
export type Artifact = v.InferOutput<typeof artifactRow>;

const mainFileNamed =
  (name: RegExp) =>
  ({ metadata: { primaryFile: path } }: Pick<Artifact, 'metadata'>): string | undefined =>
    typeof path === 'string' && name.test(path) ? path : undefined;

/** The path of its main file, when it is written in markdown. */
export const mainTextOf = mainFileNamed(/\.(md|markdown)$/i);
/** The same for a Word document. */
export const wordFileOf = mainFileNamed(/\.docx$/i);
export const workbookOf = mainFileNamed(/\.xlsx$/i);
export const presentationOf = mainFileNamed(/\.pptx$/i);

const fileRow = v.object({ path: v.string(), sha256: v.string(), size: v.number() });
export type ArtifactFile = v.InferOutput<typeof fileRow>;

export function findArtifact({ database: { sql } }: Service, id: string): Artifact | undefined {
  const row = sql.get`SELECT id, account_id AS ownerId, kind, title, head_version AS headVersion,
      room_epoch AS roomEpoch, created_at AS createdAt, updated_at AS updatedAt, metadata,
      origin_thread_id AS originThreadId, writing, writing_thread_id AS writingThreadId,
      writing_run_id AS writingRunId, project_id AS projectId, folder_id AS folderId, pinned,
      deleted_at AS deletedAt
    FROM artifacts WHERE id = ${id}`;
  return row && v.parse(artifactRow, row);
}

interface NewArtifact extends Pick<Artifact, 'ownerId' | 'kind' | 'title'> {
  id?: string;
  /** What its first version holds. */
  files?: readonly ArtifactFile[];
  metadata?: Artifact['metadata'];
  originThreadId?: string | null;
  projectId?: string | null;
  folderId?: string | null;
  author?: ArtifactAuthor | null;
}

export function makeArtifact(service: Service, artifact: NewArtifact): Artifact {
  const { id = randomUUID(), ownerId, kind, title, files = [], author = null } = artifact;
  const { metadata = {}, originThreadId = null } = artifact;
  const { database, clock } = service;
  const { sql } = database;
  const at = clock.now();
  return database.transaction(() => {
    const { projectId, folderId } = firstPlace(service, artifact);
    sql.run`INSERT INTO artifacts (id, account_id, kind, title, head_version, room_epoch, created_at,
        updated_at, metadata, origin_thread_id, project_id, folder_id, stamp, title_key)
      VALUES (${id}, ${ownerId}, ${kind}, ${title}, 1, 1, ${at}, ${at}, ${JSON.stringify(metadata)},
        ${originThreadId}, ${projectId}, ${folderId}, ${nextStamp(service)}, ${titleKey(title)})`;
    for (const { path, sha256, size } of files) {
      sql.run`INSERT INTO artifact_files (artifact_id, path, from_version, sha256, size)
        VALUES (${id}, ${path}, 1, ${sha256}, ${size})`;
    }
    noteVersion(service, id, { version: 1, author });
    const made = findArtifact(service, id);
    if (!made) throw new Error(`The artefact ${id} was not made.`);
    tellLists(service, made);
    return made;
  });
}

/** What is not a file of it. */
export function changeArtifact(
  { database: { sql }, clock }: Service,
  { id, kind, title, metadata, writing, writingThreadId, writingRunId }: Artifact,
): void {
  sql.run`UPDATE artifacts SET kind = ${kind}, title = ${title}, title_key = ${titleKey(title)}, metadata = ${JSON.stringify(metadata)},
      writing = ${writing}, writing_thread_id = ${writingThreadId}, writing_run_id = ${writingRunId},
      updated_at = ${clock.now()}
    WHERE id = ${id}`;
}

/** Everybody who may read it hears that there is something new: in these files, or elsewhere when none is named. */
export function tellArtifact(
  service: Service,
  artifact: Artifact,
  paths: readonly string[] = [],
): void {
  const { id: artifactId, headVersion: version } = artifact;
  for (const reader of readersOf(service, artifact)) {
    service.events.note(reader, 'artifact.changed', { artifactId, version, paths });
  }
}

/** Everybody whose lists have it hears that they may be others now. */
export function tellLists(service: Service, artifact: Artifact): void {
  if (artifact.ownerId === null) return;
  for (const reader of readersOf(service, artifact)) service.events.note(reader, 'library.changed');
}

/** As it is today, or as it was in an earlier version. */
export function findArtifactFile(
  { database: { sql } }: Service,
  artifactId: string,
  path: string,
  version = Number.MAX_SAFE_INTEGER,
): ArtifactFile | undefined {
  const row = sql.get`SELECT path, sha256, size, to_version AS until FROM artifact_files
    WHERE artifact_id = ${artifactId} AND path = ${path} AND from_version <= ${version}
    ORDER BY from_version DESC LIMIT 1`;
  const isThere = row && (row['until'] === null || Number(row['until']) >= version);
  return isThere ? v.parse(fileRow, row) : undefined;
}

/** The digests that a file has had, the newest first; those of a day at least. */
export function pastOfFile(
  { database: { sql } }: Service,
  artifactId: string,
  path: string,
): string[] {
  const rows = sql.all`SELECT sha256 FROM artifact_files
    WHERE artifact_id = ${artifactId} AND path = ${path} ORDER BY from_version DESC`;
  return rows.map((row) => String(row['sha256']));
}

/**
 * All files of today, or of an earlier version, by path. Without the name of the index SQLite goes through every
 * version there was.
 */
export function filesOfArtifact(
  { database: { sql } }: Service,
  artifactId: string,
  version?: number,
): ArtifactFile[] {
  const rows =
    version === undefined
      ? sql.all`SELECT path, sha256, size FROM artifact_files INDEXED BY artifact_files_of_today
          WHERE artifact_id = ${artifactId} AND to_version IS NULL ORDER BY path`
      : sql.all`SELECT path, sha256, size FROM artifact_files
          WHERE artifact_id = ${artifactId} AND from_version <= ${version}
            AND (to_version IS NULL OR to_version >= ${version}) ORDER BY path`;
  return v.parse(v.array(fileRow), rows);
}

const LONGEST_PATH = 1024;

export function isArtifactPath(path: string): boolean {
  return isSafeRelativePath(path) && path.length <= LONGEST_PATH;
}

/** A file with its new content, or a path whose file goes. */
export type FileChange = ArtifactFile | { path: string; sha256: null };

/**
 * Puts stored contents into an artefact, which makes its next version, and tells everybody who may read it. Equal
 * bytes make none. Answers the version that holds the files.
 */
export function writeArtifactFiles(
  service: Service,
  artifactId: string,
  changes: readonly FileChange[],
  author: ArtifactAuthor | null,
): { version: number; changed: boolean } {
  const { database, clock } = service;
  const { sql } = database;
  return database.transaction(() => {
    const artifact = findArtifact(service, artifactId);
    if (!artifact) throw new Error(`There is no artefact ${artifactId}`);
    const { headVersion } = artifact;
    const news = changes.filter(
      ({ path, sha256 }) =>
        (findArtifactFile(service, artifactId, path)?.sha256 ?? null) !== sha256,
    );
    if (news.length === 0) return { version: headVersion, changed: false };
    const version = headVersion + 1;
    for (const change of news) {
      sql.run`UPDATE artifact_files INDEXED BY artifact_files_of_today SET to_version = ${headVersion}
        WHERE artifact_id = ${artifactId} AND path = ${change.path} AND to_version IS NULL`;
      if (change.sha256 === null) continue;
      sql.run`INSERT INTO artifact_files (artifact_id, path, from_version, sha256, size)
        VALUES (${artifactId}, ${change.path}, ${version}, ${change.sha256}, ${change.size})`;
    }
    sql.run`UPDATE artifacts SET head_version = ${version}, updated_at = ${clock.now()}
      WHERE id = ${artifactId}`;
    noteVersion(service, artifactId, { version, author });
    const paths = news.map(({ path }) => path);
    tellArtifact(service, { ...artifact, headVersion: version }, paths);
    writeLinkedFiles(service, artifactId, news, author);
    for (const { onArtifact } of service.handedIn) onArtifact?.(service, artifact);
    return { version, changed: true };
  });
}

/**
 * Puts into the newest version what only goes along with it, such as its picture. Nothing has changed by that: it makes no
 * version, and only lists have something new to show.
 */
export function placeAlong(
  service: Service,
  artifact: Artifact,
  { path, sha256, size }: ArtifactFile,
): { version: number; changed: boolean } {
  const { database, clock } = service;
  const { sql } = database;
  const { id, headVersion: version } = artifact;
  if (findArtifactFile(service, id, path)?.sha256 === sha256) return { version, changed: false };
  return database.transaction(() => {
    sql.run`UPDATE artifact_files INDEXED BY artifact_files_of_today SET to_version = ${version - 1}
      WHERE artifact_id = ${id} AND path = ${path} AND to_version IS NULL`;
    sql.run`INSERT OR REPLACE INTO artifact_files (artifact_id, path, from_version, sha256, size)
      VALUES (${id}, ${path}, ${version}, ${sha256}, ${size})`;
    measureVersion(service, id, version);
    sql.run`UPDATE artifacts SET updated_at = ${clock.now()} WHERE id = ${id}`;
    tellArtifact(service, artifact, [path]);
    return { version, changed: true };
  });
}

/** What is written together begins anew, from the files that are there now. */
export function raiseRoomEpoch({ database: { sql } }: Service, artifactId: string): void {
  sql.run`UPDATE artifacts SET room_epoch = room_epoch + 1 WHERE id = ${artifactId}`;
}

/** The digests of everything that any version of any artefact holds. */
export function contentsOfArtifacts({ database: { sql } }: Service): string[] {
  return sql.all`SELECT DISTINCT sha256 FROM artifact_files`.map((row) => String(row['sha256']));
}
