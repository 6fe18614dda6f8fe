import type { Box, DvgShape, Gradient } from '../scene/shapes.ts';
import { shapeBounds } from '../shapes/bounds.ts';
import { draw, type Drawn } from './drawn.ts';

/** What the look of a shape refers to; nothing when it needs neither shadow nor gradient. */
export function definitionsOf(shape: DvgShape): Drawn | undefined {
  const { id, gradient, shadow } = shape;
  if (!gradient && !shadow) return undefined;
  return draw(
    'defs',
    {},
    shadow && shadowOf(shape, shadow),
    gradient && gradientOf(`grad-${id}`, gradient),
  );
}

function shadowOf(shape: DvgShape, shadow: NonNullable<DvgShape['shadow']>): Drawn {
  const { dx, dy, blur: stdDeviation, color } = shadow;
  // By default a straight line would have no room for any.
  const { x, y, w: width, h: height } = roomFor(shape, 3 * stdDeviation + Math.hypot(dx, dy));
  return draw(
    'filter',
    { id: `sh-${shape.id}`, filterUnits: 'userSpaceOnUse', x, y, width, height },
    draw('feDropShadow', { dx, dy, stdDeviation, 'flood-color': color }),
  );
}

function roomFor(shape: DvgShape, reach: number): Box {
  const box = shape.kind === 'path' ? shape.bbox : shapeBounds(shape);
  // The box of a text is an estimate, and that of a text on a path says little.
  const spare = shape.kind === 'text' ? Math.max(box.w, box.h) : 0;
  const margin = reach + 4 * shape.strokeWidth + spare + 1;
  return { x: box.x - margin, y: box.y - margin, w: box.w + 2 * margin, h: box.h + 2 * margin };
}

function gradientOf(
  id: string,
  { type, stops, cx = 0.5, cy = 0.5, r = 0.5, angle = 90 }: Gradient,
) {
  const colours = stops.map(({ offset, color }) =>
    draw('stop', { offset: `${offset * 100}%`, 'stop-color': color }),
  );
  return type === 'radial'
    ? draw('radialGradient', { id, cx, cy, r }, ...colours)
    : draw('linearGradient', { id, gradientTransform: `rotate(${angle} 0.5 0.5)` }, ...colours);
}
