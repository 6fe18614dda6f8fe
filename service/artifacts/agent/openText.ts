import { decodeText } from '#lib/core/files/decodeText.ts';
import { keepContent, readContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { findArtifactFile, mainTextOf, writeArtifactFiles, type Artifact } from '../artifacts.ts';
import { reachable, type Reachable } from '../assets.ts';
import type { ArtifactAuthor } from '../versions.ts';

/** The text of an artefact that is written in markdown; empty before its first section. */
export function openText(
  service: Service,
  { accountId }: { accountId: string },
  id: string,
): (Reachable & { text: string }) | undefined {
  const found = reachable(service, accountId, id);
  const path = found && mainTextOf(found.artifact);
  if (!path) return undefined;
  const file = findArtifactFile(service, found.artifact.id, path);
  const bytes = file && readContent(service, file.sha256);
  return { ...found, text: (bytes && decodeText(bytes)?.text) ?? '' };
}

export function storeText(
  service: Service,
  artifact: Artifact,
  text: string,
  author: ArtifactAuthor,
): number {
  const bytes = Buffer.from(text);
  const file = { path: mainTextOf(artifact) ?? '', sha256: keepContent(service, bytes) };
  const changes = [{ ...file, size: bytes.length }];
  return writeArtifactFiles(service, artifact.id, changes, author).version;
}
