import { posix } from 'node:path';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import type { FileChange } from '../area/followed.ts';
import type { CallingRun, Made } from '../area/tool.ts';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { findFile, type Workspace } from '../threads/threadFiles.ts';
import { findArtifact, isArtifactPath, makeArtifact, writeArtifactFiles } from './artifacts.ts';
import { linkFile, linksOf, moveLinks, unlinkFiles } from './linkedFiles.ts';
import type { ArtifactAuthor } from './versions.ts';

/** Makes a file of a conversation into an artefact; handed over again, it is the same one. */
export function handOverFile(service: Service, run: CallingRun, path: string): Made | undefined {
  const before = artifactOfFile(service, run, path);
  if (before) return { artifactId: before.id, kind: before.kind, title: before.title };
  const found = filesWith(service, run, path);
  if (found.length === 0) return undefined;
  const title = posix.basename(path);
  const artifact = makeArtifact(service, {
    ownerId: run.accountId,
    kind: kindOfFile(path),
    title,
    files: found.map(({ file }) => file),
    metadata: { primaryFile: title },
    originThreadId: run.threadId,
    author: { kind: 'agent', threadId: run.threadId, runId: run.id },
  });
  link(service, run, artifact.id, found);
  return { artifactId: artifact.id, kind: artifact.kind, title };
}

/** The artefact whose main file it is. */
export function artifactOfFile(service: Service, workspace: Workspace, path: string) {
  return linksOf(service, workspace, path)
    .filter(({ relPath }) => relPath === posix.basename(path))
    .map(({ artifactId }) => findArtifact(service, artifactId))
    .find(
      (artifact) =>
        artifact?.deletedAt === null && artifact.metadata['primaryFile'] === posix.basename(path),
    );
}

/** Whoever changes such a file has changed the artefact. */
export function followFile(service: Service, change: FileChange): void {
  const { path, file, movedTo, writer } = change;
  if (movedTo !== undefined) return moveLinks(service, change, path, movedTo);
  if (file === null) return unlinkFiles(service, change, path);
  const pictures = filesWith(service, change, path).slice(1);
  const shown = pictures.map((one) => one.file);
  for (const { artifactId, relPath } of linksOf(service, change, path)) {
    const changes = [{ path: relPath, ...file }, ...shown];
    writeArtifactFiles(service, artifactId, changes, authorOf(change, writer));
    link(service, change, artifactId, pictures);
  }
}

function authorOf(
  { accountId, threadId }: FileChange,
  writer: FileChange['writer'],
): ArtifactAuthor | null {
  if (writer?.isPerson) return { kind: 'person', id: accountId };
  return writer?.runId === undefined ? null : { kind: 'agent', threadId, runId: writer.runId };
}

function link(
  service: Service,
  { accountId, threadId }: Workspace,
  artifactId: string,
  found: ReturnType<typeof filesWith>,
): void {
  for (const { path, file } of found) {
    linkFile(service, { accountId, threadId, path, artifactId, relPath: file.path });
  }
}

/** A file, and the pictures beside it that a text shows, with their paths as the text names them. */
function filesWith(service: Service, workspace: Workspace, path: string) {
  const main = findFile(service, workspace, path);
  if (!main) return [];
  const names = [posix.basename(path), ...(isMarkdown(path) ? picturesIn(service, main) : [])];
  return [...new Set(names)].flatMap((name) => {
    const place = posix.join(posix.dirname(path), name);
    const file = findFile(service, workspace, place);
    if (!file || !isArtifactPath(name)) return [];
    return [{ path: place, file: { path: name, sha256: file.sha256, size: file.size } }];
  });
}

const isMarkdown = (path: string) => /\.(md|markdown)$/i.test(path);
const PICTURES = /!\[[^\]]*\]\(\s*<?([^)\s>]+)/g;
/** Nobody waits for the pictures of a text that is longer. */
const LONGEST = 1_000_000;

function picturesIn(service: Service, { sha256, size }: { sha256: string; size: number }) {
  const bytes = size <= LONGEST ? readContent(service, sha256) : undefined;
  const { text = '' } = (bytes && decodeText(bytes)) ?? {};
  return Array.from(text.matchAll(PICTURES), ([, name = '']) => posix.normalize(plain(name)));
}

function plain(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    // Such as "%E0%A4%A": no file is called so.
    return name;
  }
}

const KINDS: Readonly<Partial<Record<ReturnType<typeof fileCategory>, string>>> = {
  image: 'image',
  video: 'video',
  audio: 'audio',
};

function kindOfFile(path: string): string {
  if (/\.html?$/i.test(path)) return 'html';
  if (/\.glb$/i.test(path)) return 'model3d';
  return KINDS[fileCategory({ path })] ?? 'document';
}
