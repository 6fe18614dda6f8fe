import { mediaIn, type MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';

/** The picture of a cover is stored as the text of its record. One that can't be read leaves the cover without a picture. */
export function coverPicture(cover: string): MediaRef | undefined {
  try {
    return mediaIn(JSON.parse(cover || 'null'));
  } catch {
    return undefined;
  }
}
