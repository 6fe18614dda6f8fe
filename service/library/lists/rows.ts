import * as v from 'valibot';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { wireAuthor } from '../../artifacts/serveArtifacts.ts';
import { storedAuthor } from '../../artifacts/versions.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { threads } from '../../threads/threads.ts';

const rowSchema = v.object({
  id: v.string(),
  ownerId: v.nullable(v.string()),
  kind: v.string(),
  title: v.string(),
  headVersion: v.number(),
  pinned: v.number(),
  projectId: v.nullable(v.string()),
  folderId: v.nullable(v.string()),
  originThreadId: v.nullable(v.string()),
  createdAt: v.number(),
  updatedAt: v.number(),
  openedAt: v.nullable(v.number()),
  size: v.nullable(v.number()),
  fileCount: v.nullable(v.number()),
  author: storedAuthor,
  mainPath: v.nullable(v.string()),
  mainSize: v.nullable(v.number()),
  /** Of a link, where it leads. */
  metadata: v.nullable(v.string()),
});

/** An artefact as lists show it, to somebody who may see it. */
export function listRow(service: Service, accountId: string, id: string) {
  const found = service.database.sql.get`SELECT a.id, a.account_id AS ownerId, kind, title,
      head_version AS headVersion, pinned, project_id AS projectId, folder_id AS folderId,
      origin_thread_id AS originThreadId, created_at AS createdAt, updated_at AS updatedAt,
      o.at AS openedAt, v.size, file_count AS fileCount, author, f.path AS mainPath,
      f.size AS mainSize, CASE kind WHEN 'm365_link' THEN metadata END AS metadata
    FROM artifacts a
    LEFT JOIN artifact_versions v ON v.artifact_id = a.id AND v.version = head_version
    LEFT JOIN artifact_files f ON f.artifact_id = a.id AND f.path = metadata ->> '$.primaryFile'
      AND to_version IS NULL
    LEFT JOIN opened_artifacts o ON o.artifact_id = a.id AND o.account_id = ${accountId}
    WHERE a.id = ${id}`;
  const row = v.parse(rowSchema, found);
  const { ownerId, originThreadId, pinned, createdAt, updatedAt, openedAt, ...more } = row;
  const { size, fileCount, author, mainPath, mainSize, ...members } = more;
  const thread = originThreadId ? threads.find(service, accountId, originThreadId) : undefined;
  return {
    ...members,
    ownerId: ownerId ?? '',
    pinned: pinned === 1,
    headSizeBytes: size ?? 0,
    headFileCount: fileCount ?? 0,
    mainFile:
      mainPath === null
        ? null
        : { relPath: mainPath, sizeBytes: mainSize ?? 0, mimeType: mimeOfPath(mainPath) },
    originThread: thread ? { id: thread.id, title: thread.data.title } : null,
    lastVersionBy: wireAuthor(service, author),
    lastOpenedAt: iso(openedAt),
    createdAt: iso(createdAt),
    syncedAt: iso(updatedAt),
  };
}
