import type { PageAsset, PageFile, PageMeta } from '@dovrane/engines/pages/pageDoc.ts';
import { entryOf, heldAsText } from '@dovrane/engines/pages/siteFiles.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { filesOfArtifact, type Artifact, type ArtifactFile } from '../artifacts/artifacts.ts';
import { readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';

export interface StoredPage {
  meta: PageMeta;
  files: PageFile[];
}

/** A web page as its files are stored, now or in an earlier version; undefined when it has none. */
export function readStoredPage(
  service: Service,
  { id, title, metadata }: Artifact,
  version?: number,
): StoredPage | undefined {
  const stored = filesOfArtifact(service, id, version);
  const listed = stored.map(({ path, size }) => ({ relPath: path, sizeBytes: size }));
  const entry = entryOf(listed, metadata['primaryFile']);
  if (entry === undefined) return undefined;
  const texts = heldAsText(listed, entry);
  const { assetsDir } = metadata;
  return {
    meta: { entry, title, assetsDir: typeof assetsDir === 'string' ? assetsDir : null },
    files: stored.map((file) => {
      const { path } = file;
      const text = texts.has(path) ? textOf(service, file) : undefined;
      return text === undefined ? { path, asset: assetOf(file) } : { path, text };
    }),
  };
}

export const assetOf = ({ path, sha256, size }: ArtifactFile): PageAsset => {
  return { sha256, sizeBytes: size, mimeType: sentTypeOf(path) };
};

/** Undefined when it is no text that would come back as it was. */
export function textOf(service: Service, { sha256 }: Pick<ArtifactFile, 'sha256'>) {
  const bytes = readContent(service, sha256);
  try {
    return bytes && new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    // Written in another encoding.
    return undefined;
  }
}
