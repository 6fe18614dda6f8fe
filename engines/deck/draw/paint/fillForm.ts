import type { Place, SceneShape } from '../../scene.ts';
import type { DrawingContext, SceneImages } from '../canvas.ts';
import type { Form } from '../forms/presetForm.ts';
import { drawPicture, fillTiles } from '../pictures/drawPicture.ts';
import { colourText } from '../colours.ts';
import { pathOf } from './formPath.ts';
import { fillGradient } from './gradients.ts';
import { patternStyle } from './patterns.ts';

export type Filled = Pick<SceneShape, 'fill' | 'fa' | 'grad' | 'pat' | 'imgfill' | 'tilefill'>;

/** Where something is filled. */
export interface FillPlace {
  box: Place;
  scale: number;
  slideWidth: number;
  images: SceneImages;
}

export const hasFill = ({ fill, grad, pat, imgfill, tilefill }: Filled) =>
  [fill, grad, pat, imgfill, tilefill].some((one) => one !== undefined);

export function fillForm(
  context: DrawingContext,
  { paths }: Pick<Form, 'paths'>,
  filled: Filled,
  place: FillPlace,
): void {
  if (!hasFill(filled)) return;
  for (const one of paths) {
    if (!one.fill) continue;
    const path = pathOf(one);
    fillPath(context, path, filled, place);
    // Some forms have sides in the shade, and others in the light.
    if (one.shade === undefined) continue;
    context.fillStyle =
      one.shade < 0 ? `rgba(0,0,0,${-one.shade})` : `rgba(255,255,255,${one.shade})`;
    context.fill(path);
  }
}

function fillPath(
  context: DrawingContext,
  path: Path2D,
  { fill, fa, grad, pat, imgfill, tilefill }: Filled,
  { box, scale, slideWidth, images }: FillPlace,
): void {
  if (fill) {
    context.fillStyle = colourText(fill, fa);
    context.fill(path);
  }
  if (grad) fillGradient(context, path, grad, box);
  if (pat) {
    context.fillStyle = patternStyle(context, pat, slideWidth);
    context.fill(path);
  }
  if (tilefill) fillTiles(context, images, tilefill, { box, path, scale });
  if (imgfill) drawPicture(context, images, imgfill, box, path);
}
