import { assetWriteOutcome, type AssetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { webAssetStore } from '#lib/collab/assetStore.ts';

/** Writes over what has the ETag. `leaving`: the page may be gone at any moment. */
export type PutFlow = (
  bytes: Uint8Array,
  etag: string | null,
  leaving?: boolean,
) => Promise<AssetWriteOutcome>;

/** Stores a lesson in the file of its artefact. */
export const putFlowEntry = (apiBase: string, artifactId: string): PutFlow => {
  const store = webAssetStore(artifactId, { apiBase, engine: 'flow' });
  return async (bytes, etag, leaving) =>
    assetWriteOutcome(await store.writeAsset(LESSON_FILE, bytes, etag, leaving));
};
