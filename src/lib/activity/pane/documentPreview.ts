import { libraryAssetUrl } from '#lib/bridge/wire/artifactAddresses.ts';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { itemDocuments } from '../items/activityItemReaders.ts';
import type { ActivityItem } from '../records.ts';

interface Document {
  artifactId: string;
  title: string;
  /** Its own page. */
  href: string;
}

/** How an item shows the document that came with it. */
export type DocumentPreview =
  | (Document & { mode: 'other'; kind: string })
  | (Document & { mode: 'image'; src: string })
  | (Document & { mode: 'text'; markdown: string })
  | (Document & { mode: 'tooLarge' });

const LARGEST_TEXT = 200_000;

export async function documentPreview(
  bridge: RouteBridge,
  item: Pick<ActivityItem, 'payload'>,
): Promise<DocumentPreview | null> {
  const [first] = itemDocuments(item);
  if (!first) return null;
  const { artifactId, kind, title } = first;
  const document = { artifactId, title, href: artifactHref(artifactId) };
  const other = { ...document, mode: 'other' as const, kind };
  try {
    const { files } = await bridge.invoke('artifact:manifest', { artifactId });
    const [file] = files.toSorted(
      (one, next) => (one.position ?? Infinity) - (next.position ?? Infinity),
    );
    if (!file) return other;
    const { relPath, sizeBytes } = file;
    const category = fileCategory({ path: relPath, mimeType: file.mimeType ?? undefined });
    if (category === 'image') {
      return { ...document, mode: 'image', src: libraryAssetUrl(artifactId, relPath) };
    }
    if (category === 'pdf') return { ...other, kind: 'pdf' };
    if (category !== 'text') return other;
    if (sizeBytes > LARGEST_TEXT) return { ...document, mode: 'tooLarge' };
    const read = await bridge.invoke('artifact:readAssetDataUrl', { artifactId, relPath });
    if (!read.ok) return other;
    const markdown = await (await fetch(read.dataUrl)).text();
    return { ...document, mode: 'text', markdown };
  } catch {
    // The item still leads to it.
    return other;
  }
}
