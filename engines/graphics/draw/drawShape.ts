import type { DvgShape, EllipseShape, PathShape, RectShape } from '../scene/shapes.ts';
import { centreOf, shapeBounds } from '../shapes/bounds.ts';
import { dashPattern } from './dashes.ts';
import { definitionsOf } from './definitions.ts';
import { drawArrow } from './drawArrow.ts';
import { draw, numberText, paintOf, type Drawn } from './drawn.ts';
import { drawPicture } from './drawPicture.ts';
import { drawTable } from './drawTable.ts';
import { drawText, type TextDrawing } from './drawText.ts';
import { penData } from './penData.ts';
import { resizedPath } from './resizedPath.ts';

export interface Drawing extends TextDrawing {
  /** Not shown for the moment, such as a text that is being written. */
  hides?(id: string): boolean;
}

/** What a shape looks like, on boards and in everything made of them. */
export function drawShape(given: DvgShape, drawing: Drawing): Drawn {
  const shape = given.kind === 'path' ? resizedPath(given) : given;
  const { id, opacity, hidden, locked } = shape;
  return draw(
    'g',
    {
      transform: placementOf(shape),
      opacity: opacity === 1 ? undefined : opacity,
      filter: shape.shadow && `url(#sh-${id})`,
      display: hidden || drawing.hides?.(id) ? 'none' : undefined,
      style: locked ? 'pointer-events: none' : undefined,
    },
    definitionsOf(shape),
    ...paint(shape, drawing),
  );
}

/** A shape while it is drawn: its outline alone says what it will be. */
export function drawPreview(shape: DvgShape, drawing: Drawing): Drawn[] {
  const { dash: _dash, gradient: _gradient, shadow: _shadow, strokeAlign: _align, ...bare } = shape;
  return paint(bare, drawing);
}

function placementOf(shape: DvgShape): string | undefined {
  const { rotation = 0 } = shape;
  const steps: string[] = [];
  // A text that follows a path is turned by that.
  if (rotation !== 0 && !(shape.kind === 'text' && shape.pathId)) {
    const { x, y } = centreOf(shapeBounds(shape));
    steps.push(`rotate(${[rotation, x, y].map(numberText).join(' ')})`);
  }
  if (shape.kind === 'path') {
    const { tx, ty, sx, sy } = shape;
    if (tx !== 0 || ty !== 0) steps.push(`translate(${numberText(tx)} ${numberText(ty)})`);
    // Three decimals of a factor would be coarse for a large path.
    if (sx !== 1 || sy !== 1) steps.push(`scale(${sx} ${sy})`);
  }
  return steps.join(' ') || undefined;
}

function paint(shape: DvgShape, drawing: Drawing): Drawn[] {
  switch (shape.kind) {
    case 'pen':
      return [draw('path', { ...strokeOf(shape), ...ROUND, fill: 'none', d: penData(shape) })];
    case 'line': {
      const { x1, y1, x2, y2 } = shape;
      return [draw('line', { ...strokeOf(shape), x1, y1, x2, y2 })];
    }
    case 'arrow':
      return [drawArrow(shape)];
    case 'text':
      return drawText(shape, drawing);
    case 'image':
      return drawPicture(shape);
    case 'rect':
    case 'ellipse':
    case 'path':
      return shape.strokeAlign ? paintAligned(shape) : [paintArea(shape)];
    case 'table':
      return drawTable(shape, drawing);
  }
}

const ROUND = { 'stroke-linecap': 'round', 'stroke-linejoin': 'round' };

type Area = RectShape | EllipseShape | PathShape;

function paintArea(shape: Area): Drawn {
  return draw(outlineName(shape), { ...strokeOf(shape), ...outlineOf(shape), fill: fillOf(shape) });
}

/** A stroke of twice the width, of which one half shows. */
function paintAligned(shape: Area): Drawn[] {
  const { id, strokeWidth, strokeAlign } = shape;
  const name = outlineName(shape);
  const outline = outlineOf(shape);
  const region = `sa-${id}`;
  const isInside = strokeAlign === 'inside';
  const fill = fillOf(shape);
  const filled = { 'data-shape-id': id, ...outline, fill, stroke: 'none', 'stroke-width': 0 };
  const wide = strokeOf({ ...shape, strokeWidth: 2 * strokeWidth });
  const shown = isInside ? { 'clip-path': `url(#${region})` } : { mask: `url(#${region})` };
  return [
    draw('defs', {}, isInside ? clipOf(region, shape) : maskOf(region, shape)),
    ...(fill === 'none' ? [] : [draw(name, filled)]),
    draw(name, { ...wide, ...outline, ...shown, fill: 'none' }),
  ];
}

const clipOf = (region: string, shape: Area) =>
  draw(
    'clipPath',
    { id: region },
    draw(outlineName(shape), { ...outlineOf(shape, 'clip-rule'), fill: '#000' }),
  );

function maskOf(region: string, shape: Area): Drawn {
  const box = shape.kind === 'path' ? shape.bbox : shapeBounds(shape);
  // Sharp corners reach four half widths beyond the outline.
  const margin = 4 * shape.strokeWidth + 1;
  const around = {
    x: box.x - margin,
    y: box.y - margin,
    width: box.w + 2 * margin,
    height: box.h + 2 * margin,
  };
  return draw(
    'mask',
    { id: region, maskUnits: 'userSpaceOnUse', ...around },
    draw('rect', { ...around, fill: 'white' }),
    draw(outlineName(shape), { ...outlineOf(shape), fill: 'black' }),
  );
}

const outlineName = ({ kind }: Area) => kind;

function outlineOf(shape: Area, rule: 'fill-rule' | 'clip-rule' = 'fill-rule') {
  switch (shape.kind) {
    case 'rect': {
      const { x, y, w: width, h: height, rx = 0 } = shape;
      return { x, y, width, height, rx, ry: rx };
    }
    case 'ellipse': {
      const { cx, cy, rx, ry } = shape;
      return { cx, cy, rx, ry };
    }
    case 'path':
      return { d: shape.d, [rule]: shape.fillRule };
  }
}

const fillOf = ({ id, fill, gradient }: DvgShape) =>
  gradient ? `url(#grad-${id})` : paintOf(fill);

const strokeOf = ({ id, stroke, strokeWidth, dash }: DvgShape) => ({
  'data-shape-id': id,
  stroke: paintOf(stroke),
  'stroke-width': strokeWidth,
  'stroke-dasharray': dashPattern(dash, strokeWidth),
});
