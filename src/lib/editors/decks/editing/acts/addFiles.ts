import { decodeMediaImages } from '@dovrane/engines/deck/draw/pictures/decodeMediaImages.ts';
import { holdMedia } from '@dovrane/engines/deck/edit/media.ts';
import { mediaTypeOf } from '@dovrane/engines/deck/mediaType.ts';
import { besideName } from '@dovrane/engines/deck/edit/shapes/addObjects.ts';
import type { MediaKind } from '../editorOptions.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { addImage, addImageRef, addMedia, addMediaRef, type PicturePlace } from './addShapes.ts';

const MEGABYTE = 1024 * 1024;
export const MOST_OF_PICTURE = 20 * MEGABYTE;
const MOST_OF_FILM = 200 * MEGABYTE;
/** What the deck itself can take when nobody keeps the file beside it. */
const MOST_WITHIN = 20 * MEGABYTE;

/** EMU of a picture's pixel. */
const PIXEL = 9525;

/** Adds a picture that somebody chose, dropped or pasted. -1 when it is refused. */
export async function addImageFile(
  editor: EditedDeck,
  file: File,
  place: PicturePlace,
): Promise<number> {
  const { options, slides } = editor;
  const bytes = file.size <= MOST_OF_PICTURE ? await bytesOf(file) : undefined;
  const image = bytes && (await decodeMediaImages(new Map([['', bytes]]))).get('');
  if (!bytes || !image) {
    if (!editor.isDestroyed) options.onImageRefused?.();
    return -1;
  }
  const shown = place.w && place.h ? place : { ...place, ...sizeOn(slides.size, image) };
  image.close();
  const kept = await options.uploadMedia?.(file, 'image');
  if (editor.isDestroyed) return -1;
  if (kept?.ok) return addImageRef(editor, kept.name, bytes, shown);
  // Better in the deck than nowhere.
  return addImage(editor, file.name, bytes, shown);
}

/** Keeps a picture that no shape shows, such as that of a question. Answers its name; nothing for what is no picture. */
export async function keepPicture(editor: EditedDeck, file: File): Promise<string | undefined> {
  const { options, core, pictures } = editor;
  const own = file.size <= MOST_OF_PICTURE ? await bytesOf(file) : undefined;
  const image = own && (await decodeMediaImages(new Map([['', own]]))).get('');
  if (!image) return undefined;
  const shown = mediaTypeOf(file.name) ? file : await asPng(image, file.name);
  image.close();
  const bytes = shown === file ? own : await bytesOf(shown);
  const kept = await options.uploadMedia?.(shown, 'image');
  if (!bytes || editor.isDestroyed) return undefined;
  if (kept?.ok) {
    pictures.know(kept.name, bytes);
    return kept.name;
  }
  const name = besideName(`${crypto.randomUUID()}-${shown.name}`);
  holdMedia(core, name, bytes);
  return name;
}

/** Players know what a picture is by its name, and not all kinds of them. */
async function asPng(image: ImageBitmap, name: string): Promise<File> {
  const canvas = new OffscreenCanvas(image.width, image.height);
  canvas.getContext('2d')?.drawImage(image, 0, 0);
  const type = 'image/png';
  return new File([await canvas.convertToBlob({ type })], `${name}.png`, { type });
}

/** In its own size, and no larger than two thirds of the slide. */
function sizeOn([width, height]: readonly [number, number], image: ImageBitmap) {
  const [w, h] = [image.width * PIXEL, image.height * PIXEL];
  const scale = Math.min(1, (width * 0.66) / w, (height * 0.66) / h);
  return { w: Math.round(w * scale), h: Math.round(h * scale) };
}

export async function addMediaFile(
  editor: EditedDeck,
  file: File,
  kind: MediaKind,
  place: PicturePlace,
): Promise<number> {
  const { options } = editor;
  const max = options.uploadMedia ? MOST_OF_FILM : MOST_WITHIN;
  if (file.size > max) {
    options.onMediaRefused?.({ reason: 'tooLarge', max });
    return -1;
  }
  const kept = await options.uploadMedia?.(file, kind);
  if (editor.isDestroyed) return -1;
  if (kept?.ok) return addMediaRef(editor, kept.name, kind, place);
  if (kept && file.size > MOST_WITHIN) {
    options.onMediaRefused?.({ reason: 'upload' });
    return -1;
  }
  const bytes = await bytesOf(file);
  if (!bytes || editor.isDestroyed) return -1;
  const shape = addMedia(editor, file.name, bytes, kind, place);
  if (shape >= 0) options.onMediaEmbedded?.();
  return shape;
}

/** A file can go away after somebody has chosen it. */
const bytesOf = (file: File) =>
  file.arrayBuffer().then(
    (buffer) => new Uint8Array(buffer),
    () => undefined,
  );
