import { PAGE, PageDoc, type PageFile } from '@dovrane/engines/pages/pageDoc.ts';
import type { KeptRoom, RoomFormat } from '../../area/roomFormat.ts';
import {
  isArtifactPath,
  writeArtifactFiles,
  type Artifact,
  type FileChange,
} from '../../artifacts/artifacts.ts';
import type { Migrations } from '../../common/database.ts';
import { keepContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { findContent } from '../knownContents.ts';
import { readStoredPage } from '../storedPage.ts';
import { bringIn } from './bringIn.ts';

export const pageRoomMigrations: Migrations = {
  area: 'web-pages',
  steps: [
    // The version of the files that a room has brought in, or stored itself.
    `CREATE TABLE page_rooms (
      artifact_id TEXT PRIMARY KEY REFERENCES artifacts ON DELETE CASCADE,
      version INTEGER NOT NULL
    ) STRICT;`,
  ],
};

/** Web pages that several people and agents write at once. What they write is stored by the service. */
export const pageRoom: RoomFormat = {
  form: PAGE,
  seed(service, artifact) {
    const stored = readStoredPage(service, artifact);
    if (!stored) throw new Error(`The page ${artifact.id} has no files`);
    const page = PageDoc.seed(stored.meta, stored.files);
    const copy = page.snapshot();
    page.free();
    noteVersion(service, artifact.id, artifact.headVersion);
    return copy;
  },
  keep(service, artifact, room) {
    const known = knownVersion(service, artifact.id);
    const isBehind = known !== artifact.headVersion;
    if (!room.isWritten && !isBehind) return;
    const page = PageDoc.open(room.copy());
    if (!page) throw new Error('Its copy cannot be read');
    page.onLocalUpdate(room.add);
    try {
      if (isBehind) bringIn(service, artifact, page, known);
      // Without any file it would be no page any more.
      if (page.files().length === 0) return;
      const changes = changesIn(service, artifact, page.files(), room);
      const { version } = writeArtifactFiles(service, artifact.id, changes, room.author);
      noteVersion(service, artifact.id, version);
    } finally {
      page.free();
    }
  },
};

/** What has to be stored for the files to be as the room has them. */
function changesIn(
  service: Service,
  artifact: Artifact,
  files: readonly PageFile[],
  { author }: KeptRoom,
): FileChange[] {
  const before = new Map(readStoredPage(service, artifact)?.files.map((one) => [one.path, one]));
  const changes = files.flatMap((file): FileChange[] => {
    const { path } = file;
    const known = before.get(path);
    before.delete(path);
    if (!isArtifactPath(path)) return [];
    if ('asset' in file) {
      const { sha256 } = file.asset;
      const size = findContent(service, artifact, author, sha256);
      return size === undefined ? [] : [{ path, sha256, size }];
    }
    // The ends of its lines can be stored in another way.
    if (known && 'text' in known && known.text.replaceAll('\r\n', '\n') === file.text) return [];
    const bytes = Buffer.from(file.text);
    return [{ path, sha256: keepContent(service, bytes), size: bytes.length }];
  });
  return [...changes, ...[...before.keys()].map((path) => ({ path, sha256: null }))];
}

function knownVersion({ database: { sql } }: Service, artifactId: string): number {
  const row = sql.get`SELECT version FROM page_rooms WHERE artifact_id = ${artifactId}`;
  return Number(row?.['version'] ?? 0);
}

function noteVersion({ database: { sql } }: Service, artifactId: string, version: number): void {
  sql.run`INSERT OR REPLACE INTO page_rooms (artifact_id, version) VALUES (${artifactId}, ${version})`;
}
