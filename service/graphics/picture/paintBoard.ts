import { drawnText, type Drawn } from '@dovrane/engines/graphics/draw/drawn.ts';
import { wholePicture } from '@dovrane/engines/graphics/draw/drawPicture.ts';
import { drawBoard, framesOf } from '@dovrane/engines/graphics/export/drawBoard.ts';
import { drawingInNode, lettersInNode } from '@dovrane/engines/graphics/export/exportsInNode.ts';
import { outlineTexts } from '@dovrane/engines/graphics/export/outlineTexts.ts';
import { readDvgScene } from '@dovrane/engines/graphics/scene/readScene.ts';
import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import type { Box, DvgShape, ImageShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { beside } from '../../common/beside.ts';
import { readContent } from '../../common/contents.ts';
import type { Lying } from '../../common/officeFile.ts';
import { loadSharp } from '../../common/sharp.ts';
import { ownPicture, withOwnPictures, type OwnPicture } from './ownPictures.ts';

interface Wanted {
  /** In pixels; it gets at most twice as high. */
  width: number;
  /** Its place among the boards; the first one without. */
  board?: number;
}

/** A board of a graphic as WebP; undefined when its drawing cannot be read, or has no such board. */
export const paintBoard = beside(import.meta.url, painted);
export async function painted(
  place: Pick<Lying, 'folder'>,
  files: readonly ArtifactFile[],
  { width, board = 0 }: Wanted,
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const read = ({ sha256 }: ArtifactFile) => readContent(place, sha256);
  const file = files.find(({ path }) => path === CANVAS_JSON);
  const text = file && read(file)?.toString();
  const drawing = text === undefined ? undefined : readDvgScene(text);
  const frame = drawing?.ok ? framesOf(drawing.scene)[board] : undefined;
  if (!drawing?.ok || !frame) return undefined;
  const scale = Math.min(width / frame.w, (2 * width) / frame.h);
  const shapes: DvgShape[] = [];
  for (const shape of drawing.scene.shapes) {
    if (shape.kind !== 'image') shapes.push(withOwnPictures(shape, files, read));
    else if (!shape.hidden) {
      const picture = ownPicture(shape.href, files, read);
      const href = picture && (await asLargeAsShown(picture, shape, scale));
      if (href !== undefined) shapes.push({ ...shape, href });
    }
  }
  const drawn = outlineTexts(drawBoard(shapes, frame, drawingInNode(shapes)), lettersInNode);
  const sharp = await loadSharp();
  const svg = Buffer.from(drawnText(sized(drawn, frame, scale)));
  return new Uint8Array(await sharp(svg).webp({ quality: 85 }).toBuffer());
}

const sized = (drawn: Drawn, { w, h }: Box, scale: number): Drawn => ({
  ...drawn,
  attributes: {
    ...drawn.attributes,
    width: String(Math.max(1, Math.round(w * scale))),
    height: String(Math.max(1, Math.round(h * scale))),
  },
});

/** A photograph has more pixels than its place on the picture. */
async function asLargeAsShown(
  { bytes }: OwnPicture,
  shape: ImageShape,
  scale: number,
): Promise<string | undefined> {
  const { w, h } = wholePicture(shape);
  const size = Math.max(1, Math.ceil(Math.max(w, h) * scale));
  const sharp = await loadSharp();
  try {
    const picture = sharp(bytes)
      .autoOrient()
      .resize({ width: size, height: size, fit: 'inside', withoutEnlargement: true });
    return `data:image/png;base64,${(await picture.png().toBuffer()).toString('base64')}`;
  } catch {
    // What nobody can read leaves its place empty.
    return undefined;
  }
}
