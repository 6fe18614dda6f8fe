import type { StyledLine } from '@dovrane/engines/document/commands/styledLines.ts';
import type { NewPicture } from '@dovrane/engines/document/writing/newPictures.ts';
import { sniffImage } from '@dovrane/engines/office/sniffImage.ts';
import { toast } from '@dovrane/ui';
import { toBase64 } from '#lib/core/base64.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { pointOf } from './pointing.ts';
import { readHtml } from './readHtml.ts';
import type { WritingSurface } from './writingSurface.svelte.ts';

/** What office programs can show; all else that the browser knows becomes the first of them. */
const KINDS = ['png', 'jpeg', 'gif', 'bmp'];

/** What is chosen, with its pictures, for other texts and programs. */
export const copyFrom = ({ caret }: WritingSurface) =>
  caret.engine.editorCopy(({ kind, bytes }) => `data:image/${kind};base64,${toBase64(bytes)}`);

/** As the clipboard holds it. */
interface Pasted {
  text: string;
  html: string;
  files: readonly File[];
}

export function pasteInto(surface: WritingSurface, { text, html, files }: Pasted): void {
  const lines = readHtml(html);
  if (lines.length > 0) surface.paste(lines);
  // Of a text, programs also hand over how it looks.
  else if (text === '' && files.length > 0) void pastePictures(surface, files);
  else surface.act((caret) => caret.paste(text));
}

/** Each comes into a paragraph of its own. */
async function pastePictures(surface: WritingSurface, files: readonly File[]) {
  const found = await Promise.all(files.map(pictureIn));
  const lines = found.flatMap((picture): StyledLine[] =>
    picture ? [{ runs: [{ text: '', marks: [], picture }], isApart: true }] : [],
  );
  if (lines.length < files.length) toast(t('documentEditor.noPicture'), 'bad');
  if (lines.length > 0) surface.paste(lines);
}

async function pictureIn(file: File): Promise<NewPicture | undefined> {
  // A photo can lie on its side, and say so.
  const bitmap = await createImageBitmap(file).catch(() => drawn(file));
  if (!bitmap) return undefined;
  const { width, height } = bitmap;
  const bytes = new Uint8Array(await file.arrayBuffer());
  const own = sniffImage(bytes);
  const isUpright = own?.width === width && own.height === height;
  const about = { width, height, alt: '' };
  if (own && isUpright && KINDS.includes(own.kind)) return { ...about, bytes, kind: own.kind };
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext('2d')?.drawImage(bitmap, 0, 0);
  bitmap.close();
  const kind = own?.kind === 'jpeg' ? 'jpeg' : 'png';
  const blob = await canvas.convertToBlob({ type: `image/${kind}`, quality: 0.92 });
  return { ...about, bytes: new Uint8Array(await blob.arrayBuffer()), kind };
}

/** Drawings that are text have no points of their own. */
async function drawn(file: File): Promise<ImageBitmap | undefined> {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    return await createImageBitmap(image);
  } catch {
    return undefined;
  } finally {
    URL.revokeObjectURL(image.src);
  }
}

/** Takes pictures that somebody drops on the pages, at the place where they do. */
export const dropping = (surface: WritingSurface) => (room: HTMLElement) => {
  const events = new AbortController();
  const hear = (event: DragEvent) => {
    if (!event.dataTransfer?.types.includes('Files')) return;
    // Otherwise the browser leaves the document and shows the file.
    event.preventDefault();
    if (event.type !== 'drop') return;
    const sheet = event.target instanceof Element ? event.target.closest('[data-sheet]') : null;
    if (sheet) {
      const { page, x, y } = pointOf(surface, sheet, 0, event);
      surface.zones.close();
      surface.caret.pointAt(page, x, y);
    }
    surface.focus();
    void pastePictures(surface, [...event.dataTransfer.files]);
  };
  room.addEventListener('dragover', hear, { signal: events.signal });
  room.addEventListener('drop', hear, { signal: events.signal });
  return () => events.abort();
};
