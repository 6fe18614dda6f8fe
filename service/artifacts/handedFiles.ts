import { posix } from 'node:path';
import type { FileChange } from '../area/followed.ts';
import type { CallingRun, Made } from '../area/tool.ts';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { findFile, type Workspace } from '../threads/threadFiles.ts';
import {
  findArtifact,
  isArtifactPath,
  makeArtifact,
  writeArtifactFiles,
  type Artifact,
  type ArtifactFile,
} from './artifacts.ts';
import { kindOfFile } from './kinds.ts';
import { linkFile, linksOf, moveLinks, unlinkFiles } from './linkedFiles.ts';
import { filesNamedIn } from './namedFiles.ts';
import type { ArtifactAuthor } from './versions.ts';

/** Makes a file of a conversation into an artefact; handed over again, it is the same one. */
export function handOverFile(service: Service, run: CallingRun, path: string): Made | undefined {
  const { threadId, id: runId } = run;
  const artifact = artifactFor(service, run, path, { kind: 'agent', threadId, runId });
  return artifact && { artifactId: artifact.id, kind: artifact.kind, title: artifact.title };
}

/** The artefact of a file, made when there is none yet. */
export function artifactFor(
  service: Service,
  { accountId, threadId }: Workspace,
  path: string,
  author: ArtifactAuthor,
): Artifact | undefined {
  const before = artifactOfFile(service, { accountId, threadId }, path);
  if (before) return before;
  const found = filesWith(service, { accountId, threadId }, path);
  if (found.length === 0) return undefined;
  const title = posix.basename(path);
  const artifact = makeArtifact(service, {
    ownerId: accountId,
    kind: kindOfFile(service, path),
    title,
    files: found.map(({ file }) => file),
    metadata: { primaryFile: title },
    originThreadId: threadId,
    author,
  });
  link(service, { accountId, threadId }, artifact.id, found);
  return artifact;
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
  const named = filesWith(service, change, path).slice(1);
  const shown = named.map((one) => one.file);
  for (const { artifactId, relPath } of linksOf(service, change, path)) {
    const changes = [{ path: relPath, ...file }, ...shown];
    writeArtifactFiles(service, artifactId, changes, authorOf(change, writer));
    link(service, change, artifactId, named);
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

/** A file, and those beside it that it shows or needs, with their paths as seen from it. */
function filesWith(service: Service, workspace: Workspace, path: string) {
  const found = new Map<string, { path: string; file: ArtifactFile }>();
  const names = [posix.basename(path)];
  // The list grows on the way: a page names a style sheet, and that a picture.
  for (const name of names) {
    if (found.has(name) || found.size === MOST || !isArtifactPath(name)) continue;
    const place = posix.join(posix.dirname(path), name);
    const file = findFile(service, workspace, place);
    if (!file) continue;
    const { sha256, size } = file;
    found.set(name, { path: place, file: { path: name, sha256, size } });
    names.push(...new Set(filesNamedIn(name, textOf(service, file))));
  }
  return [...found.values()];
}

const MOST = 500;
/** Nobody waits for what stands in a longer text. */
const LONGEST = 8_000_000;

function textOf(service: Service, { sha256, size }: Pick<ArtifactFile, 'sha256' | 'size'>): string {
  const bytes = size <= LONGEST ? readContent(service, sha256) : undefined;
  return (bytes && decodeText(bytes)?.text) ?? '';
}
