import { sniffImage } from '@dovrane/engines/office/sniffImage.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { fetchBytes } from './fetchPicture.ts';
import type { ImageHit } from './imageHit.ts';
import { rasterizeSvgUrl } from './rasterizeSvg.ts';

const CENTIMETRE = 360_000;
const WIDTH = 12 * CENTIMETRE;
const USUAL_HEIGHT = 9 * CENTIMETRE;

const NAMES = {
  'Wikimedia Commons': 'commons',
  Dovrane: 'illustration',
  Openverse: 'openverse',
} as const;

/** Puts a found picture on the slide in sight. */
export async function insertHit(
  editor: Pick<PresentationEditor, 'addImageFile'>,
  hit: ImageHit,
): Promise<'inserted' | 'unreadable' | 'refused'> {
  const file = await fileOfHit(hit);
  if (!(file instanceof File)) return file;
  const shape = await editor.addImageFile(file, WIDTH, heightOf(hit));
  return shape < 0 ? 'refused' : 'inserted';
}

/** The picture itself, or why it cannot be had. */
export async function fileOfHit({
  thumbnail,
  provider,
  id,
}: ImageHit): Promise<File | 'unreadable' | 'refused'> {
  const bytes = thumbnail.endsWith('.svg')
    ? (await rasterizeSvgUrl(thumbnail))?.bytes
    : await fetchBytes(thumbnail);
  if (!bytes) return 'unreadable';
  const kind = sniffImage(bytes)?.kind;
  if (!kind) return 'refused';
  const name = `${NAMES[provider]}-${id || 'img'}.${kind === 'jpeg' ? 'jpg' : kind}`;
  return new File([new Uint8Array(bytes)], name, { type: `image/${kind}` });
}

function heightOf({ width, height }: ImageHit): number {
  if (!width || !height) return USUAL_HEIGHT;
  return Math.min(Math.max(Math.round((WIDTH * height) / width), CENTIMETRE), 3 * WIDTH);
}
