import type { TableShape } from '../scene/shapes.ts';
import { shapeBounds } from '../shapes/bounds.ts';
import { cellsOf, cellText } from '../tables/cells.ts';
import { dashPattern } from './dashes.ts';
import { draw, paintOf, type Drawn } from './drawn.ts';
import { drawText, type TextDrawing } from './drawText.ts';

export function drawTable(shape: TableShape, drawing: TextDrawing): Drawn[] {
  const { id, fill, stroke, strokeWidth, dash } = shape;
  const { x, y, w: width, h: height } = shapeBounds(shape);
  const lines = {
    stroke: paintOf(stroke),
    'stroke-width': strokeWidth,
    'stroke-dasharray': dashPattern(dash, strokeWidth),
  };
  const cells = cellsOf(shape).flatMap((placed) => {
    const { x, y, w: width, h: height } = placed.box;
    const { text, bg = 'none' } = placed.cell;
    const ground = draw('rect', { x, y, width, height, fill: paintOf(bg), ...lines });
    return text === '' ? [ground] : [ground, ...drawText(cellText(shape, placed), drawing)];
  });
  const ground = { 'data-shape-id': id, 'pointer-events': 'all' };
  // Whoever points at a cell means its table.
  return [
    draw('rect', { ...ground, x, y, width, height, fill: paintOf(fill) }),
    draw('g', { style: 'pointer-events: none' }, ...cells),
  ];
}
