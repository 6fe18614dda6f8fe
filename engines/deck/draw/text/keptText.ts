import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { SceneShape } from '../../scene.ts';
import { hiddenCanvas } from '../canvas.ts';
import { layoutSceneText, type KnownText, type LaidParagraph } from './layoutSceneText.ts';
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
  const before = texts.find((text) => text.key === key);
  const lay = (kept?: KnownText) => layoutSceneText({ shapes }, width, height, scale, engine, kept);
  const paragraphs = known?.paragraphs ?? (before ? laidLike(before, lay, scale) : lay());
  const text = known ?? { shapes, key, paragraphs };
  kept.set(engine, [text, ...texts.filter((other) => other !== text)].slice(0, MOST_KEPT));
  return paragraphs;
}

/** While somebody writes or drags, most of a slide is as it was: only what has changed is set and painted again. */
function laidLike(
  before: KeptText,
  lay: (kept: KnownText) => LaidParagraph[],
  scale: number,
): LaidParagraph[] {
  const laid = Map.groupBy(before.paragraphs, ({ shape }) => shape);
  const orders = new Map(before.shapes.map(({ paras }, order) => [paras, order]));
  const same = new Map<LaidParagraph['runs'], LaidParagraph>();
  const paragraphs = lay((shape) => {
    const order = orders.get(shape.paras) ?? -1;
    const way = wayBetween(before.shapes[order], shape);
    const own = way && laid.get(order);
    for (const paragraph of own ?? []) same.set(paragraph.runs, paragraph);
    return way && own?.map((paragraph) => movedBy(paragraph, way[0] * scale, way[1] * scale));
  });
  for (const paragraph of paragraphs) {
    const bitmap = bitmaps.get(same.get(paragraph.runs) ?? paragraph);
    if (bitmap) bitmaps.set(paragraph, bitmap);
  }
  return paragraphs;
}

/** How far a shape has moved; nothing when more than its place has changed. */
function wayBetween(
  before: SceneShape | undefined,
  shape: SceneShape,
): [x: number, y: number] | undefined {
  if (before?.x === undefined || before.y === undefined) return undefined;
  if (shape.x === undefined || shape.y === undefined) return undefined;
  const way: [number, number] = [shape.x - before.x, shape.y - before.y];
  if (before === shape) return way;
  const now = { ...shape, x: before.x, y: before.y };
  const names = Object.keys(now) as (keyof SceneShape)[];
  const isSame =
    names.length === Object.keys(before).length &&
    names.every((name) => now[name] === before[name]);
  return isSame ? way : undefined;
}

function movedBy(paragraph: LaidParagraph, dx: number, dy: number): LaidParagraph {
  if (dx === 0 && dy === 0) return paragraph;
  const moved = <Placed extends { x: number; y: number }>(placed: Placed) => ({
    ...placed,
    x: placed.x + dx,
    y: placed.y + dy,
  });
  return { ...moved(paragraph), area: moved(paragraph.area), box: moved(paragraph.box) };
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
