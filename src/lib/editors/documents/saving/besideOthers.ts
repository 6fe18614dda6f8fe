import { joinDocuments, sayTheSame } from '@dovrane/engines/document/joining/joinDocuments.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';

/** What two have made of one document; null where somebody has to decide. */
export async function joinTexts(
  base: Uint8Array,
  ours: Uint8Array,
  theirs: Uint8Array,
): Promise<Uint8Array | null> {
  try {
    await loadTogether();
    return joinDocuments(base, ours, theirs);
  } catch (error) {
    console.warn('[document] two texts are not joined:', String(error));
    return null;
  }
}

/** Whether others have changed no more than what each save writes anew. */
export async function isNoNews(base: Uint8Array, theirs: Uint8Array): Promise<boolean> {
  return sayTheSame(base, theirs);
}

/** Puts a text among the versions of a document, of which the one with that ETag stays the newest. Rejects when it cannot. */
export async function keepAside(
  assets: Pick<AssetStore, 'writeAsset'>,
  file: string,
  { bytes, etag }: { bytes: Uint8Array; etag: string },
): Promise<void> {
  const { status } = await assets.writeAsset(file, bytes, etag, false, { isAside: true });
  if (status !== 200) throw new Error(`The text could not be kept: ${status}`);
}
