import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { SceneShape } from '../../scene.ts';
import { hiddenCanvas } from '../canvas.ts';
import { layoutSceneText, type LaidParagraph } from './layoutSceneText.ts';
import { paragraphRaster, type ParagraphRaster } from './paragraphRaster.ts';

interface KeptText {
  shapes: readonly SceneShape[];
  key: string;
  paragraphs: LaidParagraph[];
}

/** The slides that were drawn last, for each engine, since an animation draws the same text in each frame. */
const kept = new WeakMap<LayoutEngine, KeptText[]>();
const MOST_KEPT = 8;

export function keptText(
  shapes: SceneShape[],
  width: number,
  height: number,
  scale: number,
  engine: LayoutEngine,
): LaidParagraph[] {
  const key = [width, height, scale, engine.fontCount].join(' ');
  const texts = kept.get(engine) ?? [];
  const known = texts.find((text) => text.shapes === shapes && text.key === key);
  const paragraphs = known?.paragraphs ?? layoutSceneText({ shapes }, width, height, scale, engine);
  const text = known ?? { shapes, key, paragraphs };
  kept.set(engine, [text, ...texts.filter((other) => other !== text)].slice(0, MOST_KEPT));
  return paragraphs;
}

export interface ParagraphBitmap extends Omit<ParagraphRaster, 'pixels'> {
  canvas: OffscreenCanvas;
}

const bitmaps = new WeakMap<LaidParagraph, ParagraphBitmap | 'nothing'>();

/** One bitmap a paragraph; nothing where nothing is to be seen. */
export function keptBitmap(
  engine: LayoutEngine,
  paragraph: LaidParagraph,
): ParagraphBitmap | undefined {
  const known = bitmaps.get(paragraph) ?? bitmapOf(engine, paragraph) ?? 'nothing';
  bitmaps.set(paragraph, known);
  return known === 'nothing' ? undefined : known;
}

function bitmapOf(engine: LayoutEngine, paragraph: LaidParagraph): ParagraphBitmap | undefined {
  const raster = paragraphRaster(engine, paragraph);
  const hidden = raster && hiddenCanvas(raster.width, raster.height);
  if (!hidden) return undefined;
  const { pixels, ...place } = raster;
  hidden.context.putImageData(new ImageData(pixels, raster.width), 0, 0);
  return { ...place, canvas: hidden.canvas };
}
