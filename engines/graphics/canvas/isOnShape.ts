import { elementsIn, type Drawn } from '../draw/drawn.ts';
import { drawShape, type Drawing } from '../draw/drawShape.ts';
import type { Box, DvgShape, Point } from '../scene/shapes.ts';
import { centreOf, isWithin, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';
import { outlineOf } from './outlines.ts';

let scratch: OffscreenCanvasRenderingContext2D | null | undefined;

/** Whether somebody who points there means the shape: what is not filled is met on its line only. */
export function isOnShape(
  shape: DvgShape,
  box: Box,
  at: Point,
  reach: number,
  drawing: Drawing,
): boolean {
  const point = turnPoint(at, centreOf(shapeBounds(shape)), -(shape.rotation ?? 0));
  const margin = reach + 2 * shape.strokeWidth;
  const { x, y, w, h } = box;
  const around = { x: x - margin, y: y - margin, w: w + 2 * margin, h: h + 2 * margin };
  if (shape.hidden || !isWithin(point, around)) return false;
  if (['text', 'image', 'table'].includes(shape.kind)) return isWithin(point, box);
  if (shape.kind !== 'path') return isOnDrawn(drawShape(shape, drawing), point, reach);
  const { tx, ty, sx, sy } = shape;
  const local = { x: (point.x - tx) / (sx || 1), y: (point.y - ty) / (sy || 1) };
  return isOnDrawn(drawShape(shape, drawing), local, reach / (Math.abs(sx) || 1));
}

function isOnDrawn(drawn: Drawn, at: Point, reach: number): boolean {
  const { name, attributes } = drawn;
  if (name === 'defs') return false;
  if (name === 'g') return elementsIn(drawn).some((part) => isOnDrawn(part, at, reach));
  scratch ??= new OffscreenCanvas(1, 1).getContext('2d');
  if (!scratch) return false;
  const { fill = 'none', stroke = 'none' } = attributes;
  const outline = outlineOf(drawn);
  const rule = attributes['fill-rule'] === 'evenodd' ? 'evenodd' : 'nonzero';
  if (fill !== 'none' && scratch.isPointInPath(outline, at.x, at.y, rule)) return true;
  scratch.lineWidth = Math.max(Number(attributes['stroke-width'] ?? 0), 2 * reach);
  return stroke !== 'none' && scratch.isPointInStroke(outline, at.x, at.y);
}
