import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';

/** A file that goes with a message or an answer. */
export interface AttachmentItem {
  /** Within the thread's workspace. */
  path?: string | undefined;
  /** An address, where there is no path. */
  target?: string | undefined;
  label?: string | undefined;
  mimeType?: string | undefined;
  /** The part that it plays in the product, such as "lesson_slide". */
  role?: string | undefined;
  bytes?: number | undefined;
  /** What the library made of it. */
  artifactId?: string | undefined;
  /** The library is still making something of it. */
  deckImporting?: boolean | undefined;
}

/** A file that the person sent with a message. */
export function attachmentItemOf(attachment: MessageAttachment): AttachmentItem {
  const { name: label, relPath: path, mimeType, size: bytes, artifactId } = attachment;
  return { label, path, mimeType, bytes, artifactId };
}

/** Where the file is; empty when nobody says. */
export function placeOf({ path, target }: AttachmentItem): string {
  return path || target || '';
}

/** What files are called in one list: those of the same name also say in which folder they are. */
export function attachmentNames(items: readonly AttachmentItem[], unnamed: string): string[] {
  const places = items.map((item) => placeOf(item).replace(/[?#].*$/, ''));
  const lastOf = (place: string) => place.split('/').at(-1) ?? '';
  return items.map(({ label }, index) => {
    const place = places[index] ?? '';
    const name = lastOf(place);
    if (label?.trim()) return label;
    const isShared = places.some((other) => other !== place && lastOf(other) === name);
    return (isShared ? place.split('/').slice(-2).join('/') : name) || unnamed;
  });
}
