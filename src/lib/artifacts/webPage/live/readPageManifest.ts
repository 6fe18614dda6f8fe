import type { PageFile, PageMeta } from '@dovrane/engines/pages/pageDoc.ts';
import { entryOf, heldAsText } from '@dovrane/engines/pages/siteFiles.ts';
import * as v from 'valibot';
import { getWebApiClient } from '#lib/bridge/api/appClient.ts';
import { webAssetStore } from '#lib/collab/assetStore.ts';

export interface PageManifest {
  /** The newest version. */
  head: number;
  meta: PageMeta;
  files: PageFile[];
}

const manifestSchema = v.object({
  title: v.string(),
  headVersion: v.number(),
  files: v.array(
    v.object({
      relPath: v.string(),
      sizeBytes: v.number(),
      sha256: v.string(),
      mimeType: v.nullish(v.string()),
    }),
  ),
  metadata: v.nullish(
    v.object({ primaryFile: v.optional(v.unknown()), assetsDir: v.optional(v.unknown()) }),
  ),
});

export const pageAddress = (artifactId: string, what: 'manifest' | 'page') =>
  `/v1/library-artifacts/${encodeURIComponent(artifactId)}/${what}`;

/** The files of a web page as they are stored; null when they cannot be read, or there are none. */
export async function readPageManifest(artifactId: string): Promise<PageManifest | null> {
  const answer = await getWebApiClient()?.get(pageAddress(artifactId, 'manifest'));
  const read = v.safeParse(manifestSchema, answer?.res);
  if (!read.success) return null;
  const { title, headVersion, files, metadata } = read.output;
  const entry = entryOf(files, metadata?.primaryFile);
  if (entry === undefined) return null;
  const texts = heldAsText(files, entry);
  const store = webAssetStore(artifactId);
  const { assetsDir } = metadata ?? {};
  return {
    head: headVersion,
    meta: { entry, title, assetsDir: typeof assetsDir === 'string' ? assetsDir : null },
    files: await Promise.all(
      files.map(async ({ relPath: path, sha256, sizeBytes, mimeType }): Promise<PageFile> => {
        const text = texts.has(path) ? await readText(path) : null;
        if (text !== null) return { path, text };
        return {
          path,
          asset: { sha256, sizeBytes, mimeType: mimeType ?? 'application/octet-stream' },
        };
      }),
    ),
  };

  /** Null also for what is written in another encoding: it would not come back as it was. */
  async function readText(path: string): Promise<string | null> {
    try {
      const bytes = await store.readAsset(path);
      return bytes && new TextDecoder('utf-8', { fatal: true }).decode(bytes);
    } catch {
      return null;
    }
  }
}
