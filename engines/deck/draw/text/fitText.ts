import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { Place, SceneShape } from '../../scene.ts';
import { boxOf } from '../places.ts';
import { measureShapeText } from './measureText.ts';
import { isEmpty, type TextScale } from './setParagraph.ts';
import { textFrame } from './textFrame.ts';

const STEP = 0.05;
const LEAST_SCALE = 0.25;
/** Points below which text is not made smaller. */
const LEAST_SHRUNK = 8;
const LEAST_FITTED = 6;
const SHRUNK_LINES = 0.1;

const largestSize = ({ paras = [] }: SceneShape) =>
  Math.max(0, ...paras.flat().map(({ sz = 0 }) => sz)) / 100;

/** What the file says of the size of a shape's text. */
export const storedScale = ({ fscale, lnred }: SceneShape): TextScale => ({
  frac: fscale === undefined ? 1 : fscale / 100_000,
  lnred: (lnred ?? 0) / 100_000,
});

/** How small text is drawn that is higher than its shape; nothing when it fits, or can't be smaller. */
export function shrinkOnOverflow(
  shape: SceneShape,
  _width: number,
  _height: number,
  scale: number,
  engine: LayoutEngine,
): TextScale | undefined {
  const box = boxOf(shape, scale);
  if (!box || box.h <= 1 || shape.img || shape.spfit || isEmpty((shape.paras ?? []).flat())) {
    return undefined;
  }
  const { area } = textFrame(shape, box, scale);
  if (area.h <= 1) return undefined;
  const stored = storedScale(shape);
  const fits = ({ frac, lnred }: TextScale) =>
    measureShapeText(shape, box, scale, engine, frac, lnred).h <= area.h;
  const least = Math.max(LEAST_SCALE, LEAST_SHRUNK / (largestSize(shape) || 1));
  if (least >= stored.frac || fits(stored)) return undefined;
  const lnred = Math.max(stored.lnred, SHRUNK_LINES);
  const frac = scaleThatFits(stored.frac, least, (frac) => fits({ frac, lnred }));
  return { frac, lnred };
}

/** The largest scale, at most the first one, at which the text fits its box. */
export function fitTextScale(
  shape: SceneShape,
  box: Place,
  scale: number,
  engine: LayoutEngine,
  startScale: number,
): number {
  const { area } = textFrame(shape, box, scale);
  const largest = largestSize(shape);
  if (Math.min(box.w, box.h, area.w, area.h) <= 1 || largest === 0) return startScale;
  // The heights of paragraphs are rounded up.
  const tolerance = 1 + (shape.paras?.length ?? 0);
  const { lnred } = storedScale(shape);
  const least = Math.min(startScale, Math.max(LEAST_SCALE, LEAST_FITTED / largest));
  return scaleThatFits(startScale, least, (frac) => {
    const { w, h } = measureShapeText(shape, box, scale, engine, frac, lnred);
    return h <= area.h + tolerance && (shape.wrap !== 0 || w <= area.w + tolerance);
  });
}

function scaleThatFits(start: number, least: number, fits: (scale: number) => boolean): number {
  let scale = start;
  while (scale > least && !fits(scale)) scale = Math.max(least, scale - STEP);
  return scale;
}
