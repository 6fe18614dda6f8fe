import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { Place, SceneShape, SlideScene } from '../../scene.ts';
import { boxOf } from '../places.ts';
import { fitTextScale, shrinkOnOverflow, storedScale } from './fitText.ts';
import { measureParagraphs, measureShapeText, type MeasuredParagraph } from './measureText.ts';
import type { ParagraphSetting, TextScale } from './setParagraph.ts';
import { textFrame } from './textFrame.ts';

/** A paragraph where it stands on the canvas, before the canvas is turned as its shape is. Lengths are pixels. */
export interface LaidParagraph extends ParagraphSetting {
  /** Places in the lists of the scene and of the shape. */
  shape: number;
  para: number;
  /** How many runs the slide has before it, those of pictures too. */
  runOffset: number;
  x: number;
  y: number;
  w: number;
  h: number;
  /** The shape's room for text. */
  area: Place;
  /** The height of all the shape's paragraphs. */
  blockH: number;
  /** The shape, and by how many degrees its text is turned about its middle. */
  box: Place;
  turn: number;
  /** How far before the first letter its bullet stands. */
  bulletBack: number;
}

/** The paragraphs of a slide, shape by shape. `known` answers those of a shape that was set before. */
export function layoutSceneText(
  scene: Pick<SlideScene, 'shapes'>,
  width: number,
  height: number,
  scale: number,
  engine: LayoutEngine,
  known?: KnownText,
): LaidParagraph[] {
  const laid: LaidParagraph[] = [];
  let runOffset = 0;
  let below = 0.06 * height;
  for (const [order, shape] of scene.shapes.entries()) {
    const { paras = [] } = shape;
    if (!shape.img && paras.length > 0) {
      // A shape without a place stands below the text before it.
      const flows: Place = { x: 0.06 * width, y: below, w: 0.88 * width, h: 0 };
      const box = boxOf(shape, scale) ?? flows;
      const canvas = { width, height, scale, engine };
      const placed = known?.(shape) ?? layOutShape(shape, box, canvas);
      let offset = runOffset;
      for (const [para, paragraph] of placed.entries()) {
        const { length } = paragraph.runs;
        if (length > 0) laid.push({ ...paragraph, shape: order, para, runOffset: offset });
        offset += length;
      }
      const last = placed.at(-1);
      if (last) below = last.y + last.h + 0.02 * height;
    }
    runOffset += paras.flat().length;
  }
  return laid;
}

interface Canvas {
  width: number;
  height: number;
  scale: number;
  engine: LayoutEngine;
}

/** The paragraphs of a shape, where they are known already. */
export type KnownText = (shape: SceneShape) => readonly PlacedParagraph[] | undefined;

type PlacedParagraph = Omit<LaidParagraph, 'shape' | 'para' | 'runOffset'>;

function layOutShape(shape: SceneShape, box: Place, canvas: Canvas): PlacedParagraph[] {
  const { scale, engine } = canvas;
  const { area, turn } = textFrame(shape, box, scale);
  const textScale = scaleOf(shape, box, canvas);
  const { paragraphs, h: blockH } = measureParagraphs(shape, area.w, textScale, scale, engine);
  const anchor = { top: 0, middle: 0.5, bottom: 1 }[shape.anchor ?? 'top'];
  // Text that is higher than its room goes on reaching out of it on the sides where it isn't held.
  const down = (area.h - blockH) * anchor;
  return paragraphs.map((paragraph, para) => {
    const { top, ...setting } = paragraph;
    return {
      ...setting,
      ...across(shape, para, paragraph, area),
      y: area.y + down + top,
      area,
      blockH,
      box,
      turn,
    };
  });
}

/** Lines that don't end at the shape's edge stand by themselves, so the whole paragraph is moved. */
function across(
  shape: SceneShape,
  para: number,
  { marlEmu, scale, contentW, layoutW, rightToLeft }: MeasuredParagraph,
  area: Place,
): { x: number; w: number } {
  const margin = marlEmu * scale;
  // The margin is on the side where the lines begin.
  const left = area.x + (rightToLeft ? 0 : margin);
  if (shape.wrap !== 0) return { x: left, w: layoutW };
  const w = Math.max(1, Math.ceil(contentW) + 2);
  const alignment = shape.pa?.[para] ?? 0;
  if (alignment === 1) return { x: area.x + (area.w - w) / 2, w };
  const right = area.x + area.w - (rightToLeft ? margin : 0);
  return { x: alignment === 2 ? right - w : left, w };
}

/** Below this, a shape that grows with its text was never measured, and its text keeps its size. */
const NEARLY = 0.9;
/** Text that is higher than this share of its room was never made to fit it. */
const OVERFULL = 1.15;

function scaleOf(
  shape: SceneShape,
  box: Place,
  { width, height, scale, engine }: Canvas,
): TextScale {
  const stored = storedScale(shape);
  if (shape.spfit) {
    // The shape was made as high as its text, in letters that can be a little smaller than ours.
    const start = Math.min(1, stored.frac);
    const frac = fitTextScale(shape, box, scale, engine, start);
    return { ...stored, frac: frac < start * NEARLY ? start : frac };
  }
  // A smaller scale was measured by whoever wrote the file.
  if (shape.fscale !== 100_000) return stored;
  const { area } = textFrame(shape, box, scale);
  const { h } = measureShapeText(shape, box, scale, engine, stored.frac, stored.lnred);
  if (h < area.h * OVERFULL) return stored;
  return shrinkOnOverflow(shape, width, height, scale, engine) ?? stored;
}
