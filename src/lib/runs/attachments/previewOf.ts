import { fileKindOf } from '@dovrane/ui/files/fileKindOf.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { placeOf, type AttachmentItem } from './attachmentItem.ts';

/** A sound has to be fetched whole before it can be drawn. */
const LARGEST_SOUND = 2_000_000;

/** The address of a small picture of a file; undefined for one that has none. */
export async function previewOf(
  threadId: string,
  item: AttachmentItem,
  width: number,
): Promise<string | undefined> {
  const { path, bytes = Infinity } = item;
  if (!path) return undefined;
  if (isPicture(item)) return threadFileAssetPath(threadId, path, `?width=${width}`);
  if (!isSound(item) || bytes > LARGEST_SOUND) return undefined;
  const { drawSound } = await import('./drawSound.ts');
  return drawSound(threadFileAssetPath(threadId, path));
}

export const isPicture = (item: AttachmentItem) => kindOf(item) === 'image';
export const isSound = (item: AttachmentItem) => kindOf(item) === 'audio';

function kindOf(item: AttachmentItem) {
  return fileKindOf({ name: placeOf(item), mime: item.mimeType, role: item.role });
}
