import type { Place, Recolouring, SceneShape, TileFill } from '../../scene.ts';
import type { DrawingContext, SceneImages } from '../canvas.ts';
import { placePicture } from './placePicture.ts';
import { recolouredPicture } from './recolour.ts';

export interface ShownPicture extends Pick<SceneShape, 'fit' | 'crop'> {
  img: string;
  /** How much of it is seen. */
  a?: number | undefined;
  recolour?: Recolouring[] | undefined;
}

/** Draws a picture into its box, cut to a path. */
export function drawPicture(
  context: DrawingContext,
  images: SceneImages,
  { img, a = 100_000, recolour, ...placing }: ShownPicture,
  box: Place,
  path?: Path2D,
): void {
  const image = images.get(img);
  const placed = image && placePicture(image, box, placing);
  if (!placed) return;
  const { from, to } = placed;
  context.save();
  if (path) context.clip(path);
  context.globalAlpha *= Math.max(0, a) / 100_000;
  const picture = recolouredPicture(image, recolour);
  context.drawImage(picture, from.x, from.y, from.w, from.h, to.x, to.y, to.w, to.h);
  context.restore();
}

/** EMU to the pixel of a picture at its own size. */
const PIXEL = 9525;

/** Fills a path with a picture that is repeated from a corner of its box. */
export function fillTiles(
  context: DrawingContext,
  images: SceneImages,
  { img, a = 100_000, recolour, sx = 100_000, sy = 100_000, tx = 0, ty = 0 }: TileFill,
  { box, path, scale }: { box: Place; path: Path2D; scale: number },
): void {
  const image = images.get(img);
  const tiles = image && context.createPattern(recolouredPicture(image, recolour), 'repeat');
  if (!tiles) return;
  const corner = new DOMMatrix().translate(box.x + tx * scale, box.y + ty * scale);
  const size = PIXEL * scale;
  tiles.setTransform(corner.scale((size * sx) / 100_000, (size * sy) / 100_000));
  context.save();
  context.globalAlpha *= Math.max(0, a) / 100_000;
  context.fillStyle = tiles;
  context.fill(path);
  context.restore();
}
