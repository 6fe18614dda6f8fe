import type { Hono } from 'hono';
import { isSiteTextFile } from '@dovrane/engines/pages/siteFiles.ts';
import { pagePayloadSchema, type PagePayload } from '#lib/bridge/wire/pagePayload.ts';
import {
  changeArtifact,
  filesOfArtifact,
  findArtifact,
  isArtifactPath,
  writeArtifactFiles,
  type Artifact,
  type FileChange,
} from '../artifacts/artifacts.ts';
import { onArtifact } from '../artifacts/assets.ts';
import type { ArtifactAuthor } from '../artifacts/versions.ts';
import { storeRoom } from '../collab/enterRoom.ts';
import { MEGABYTE, readBody } from '../common/body.ts';
import { keepContent } from '../common/contents.ts';
import { matchesEtag } from '../common/etag.ts';
import { problem, refuse, type Refusal } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { findContent } from './knownContents.ts';

const LARGEST_PAGE = 32 * MEGABYTE;

/** Saves all files of a web page at once. */
export function serveSaving(app: Hono<Env>, service: Service): void {
  app.put(
    '/v1/library-artifacts/:id/page',
    onArtifact(service)(async (c, found) => {
      const read = await readBody(c, pagePayloadSchema, LARGEST_PAGE);
      if ('refused' in read) return read.refused;
      const { artifact, access } = found;
      if (!access.canWrite) return problem(c, refuse(403, 'You may read this, and not change it.'));
      const { id, roomEpoch, headVersion } = artifact;
      const { roomEpoch: known } = read.body;
      if (known !== undefined && known < roomEpoch) {
        return problem(c, refuse(412, 'It has begun anew meanwhile.', { reason: 'room_moved' }));
      }
      const accountId = c.get('account').id;
      // The room has all that this page has written, and what others have written as well.
      if (known !== undefined && storeRoom(service, found, accountId)) {
        const version = findArtifact(service, id)?.headVersion ?? headVersion;
        return c.json({ version, changed: version !== headVersion });
      }
      if (!matchesEtag(c.req.header('If-Match') ?? '', String(headVersion))) {
        const more = { reason: 'head_moved', headVersion };
        return problem(c, refuse(412, 'Somebody has changed it meanwhile.', more));
      }
      const author: ArtifactAuthor = { kind: 'person', id: accountId };
      const changes = changesOf(service, artifact, author, read.body);
      if ('status' in changes) return problem(c, changes);
      return c.json(savePage(service, artifact, author, read.body.entry, changes));
    }),
  );
}

function changesOf(
  service: Service,
  artifact: Artifact,
  author: ArtifactAuthor,
  { entry, texts, assets }: PagePayload,
): FileChange[] | Refusal {
  const paths = new Set([...texts, ...assets].map(({ relPath }) => relPath));
  const wrong = [...paths].find((path) => !isArtifactPath(path));
  if (wrong !== undefined) return refuse(400, `No file can be called “${wrong}”.`);
  if (!paths.has(entry)) return refuse(400, 'The page that comes first is not among the files.');
  const changes: FileChange[] = [];
  for (const { relPath: path, content } of texts) {
    const bytes = Buffer.from(content);
    if (!isSiteTextFile(path, bytes.length)) return refuse(400, `“${path}” is not held as text.`);
    changes.push({ path, sha256: keepContent(service, bytes), size: bytes.length });
  }
  for (const { relPath: path, sha256 } of assets) {
    const size = findContent(service, artifact, author, sha256);
    if (size === undefined) return refuse(404, `Nobody has handed in “${path}”.`);
    changes.push({ path, sha256, size });
  }
  const gone = filesOfArtifact(service, artifact.id).filter(({ path }) => !paths.has(path));
  return [...changes, ...gone.map(({ path }) => ({ path, sha256: null }))];
}

function savePage(
  service: Service,
  artifact: Artifact,
  author: ArtifactAuthor,
  entry: string,
  changes: readonly FileChange[],
) {
  return service.database.transaction(() => {
    const written = writeArtifactFiles(service, artifact.id, changes, author);
    const { metadata } = artifact;
    if (metadata['primaryFile'] !== entry) {
      changeArtifact(service, { ...artifact, metadata: { ...metadata, primaryFile: entry } });
    }
    return written;
  });
}
