import { decodeMediaImages } from '@dovrane/engines/deck/draw/pictures/decodeMediaImages.ts';
import type { MediaKind } from '../editorOptions.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { addImage, addImageRef, addMedia, addMediaRef } from './addShapes.ts';

const MEGABYTE = 1024 * 1024;
const MOST_OF_PICTURE = 20 * MEGABYTE;
const MOST_OF_FILM = 200 * MEGABYTE;
/** What the deck itself can take when nobody keeps the file beside it. */
const MOST_WITHIN = 20 * MEGABYTE;

/** EMU of a picture's pixel. */
const PIXEL = 9525;

/** Adds a picture that somebody chose, dropped or pasted. -1 when it is refused. */
export async function addImageFile(
  editor: EditedDeck,
  file: File,
  width: number,
  height: number,
): Promise<number> {
  const { options, slides } = editor;
  const bytes = file.size <= MOST_OF_PICTURE ? await bytesOf(file) : undefined;
  const image = bytes && (await decodeMediaImages(new Map([['', bytes]]))).get('');
  if (!bytes || !image) {
    if (!editor.isDestroyed) options.onImageRefused?.();
    return -1;
  }
  const shown = width && height ? [width, height] : sizeOn(slides.size, image);
  image.close();
  const [wide = 0, high = 0] = shown;
  const kept = await options.uploadMedia?.(file, 'image');
  if (editor.isDestroyed) return -1;
  if (kept?.ok) return addImageRef(editor, kept.name, bytes, wide, high);
  // Better in the deck than nowhere.
  return addImage(editor, file.name, bytes, wide, high);
}

/** In its own size, and no larger than two thirds of the slide. */
function sizeOn([width, height]: readonly [number, number], image: ImageBitmap): [number, number] {
  const [w, h] = [image.width * PIXEL, image.height * PIXEL];
  const scale = Math.min(1, (width * 0.66) / w, (height * 0.66) / h);
  return [Math.round(w * scale), Math.round(h * scale)];
}

export async function addMediaFile(
  editor: EditedDeck,
  file: File,
  kind: MediaKind,
  width: number,
  height: number,
): Promise<number> {
  const { options } = editor;
  const max = options.uploadMedia ? MOST_OF_FILM : MOST_WITHIN;
  if (file.size > max) {
    options.onMediaRefused?.({ reason: 'tooLarge', max });
    return -1;
  }
  const kept = await options.uploadMedia?.(file, kind);
  if (editor.isDestroyed) return -1;
  if (kept?.ok) return addMediaRef(editor, kept.name, kind, { w: width, h: height });
  if (kept && file.size > MOST_WITHIN) {
    options.onMediaRefused?.({ reason: 'upload' });
    return -1;
  }
  const bytes = await bytesOf(file);
  if (!bytes || editor.isDestroyed) return -1;
  const shape = addMedia(editor, file.name, bytes, kind, width, height);
  if (shape >= 0) options.onMediaEmbedded?.();
  return shape;
}

/** A file can go away after somebody has chosen it. */
const bytesOf = (file: File) =>
  file.arrayBuffer().then(
    (buffer) => new Uint8Array(buffer),
    () => undefined,
  );
