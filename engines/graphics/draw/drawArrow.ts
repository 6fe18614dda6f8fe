import type { ArrowShape } from '../scene/shapes.ts';
import { dashPattern } from './dashes.ts';
import { draw, numberText, paintOf, type Drawn } from './drawn.ts';

/** A line with a head at its second end. */
export function drawArrow(shape: ArrowShape): Drawn {
  const { id, x1, y1, x2, y2, strokeWidth, dash } = shape;
  const stroke = paintOf(shape.stroke);
  const length = Math.hypot(x2 - x1, y2 - y1);
  const [ux, uy] = length === 0 ? [1, 0] : [(x2 - x1) / length, (y2 - y1) / length];
  const head = Math.min(3 * strokeWidth + 6, length);
  const half = head * 0.45;
  const base = { x: x2 - ux * head, y: y2 - uy * head };
  const corners = [
    [x2, y2],
    [base.x - uy * half, base.y + ux * half],
    [base.x + uy * half, base.y - ux * half],
  ];
  const d = `M${corners.map((corner) => corner.map(numberText).join(' ')).join('L')}Z`;
  return draw(
    'g',
    { 'data-shape-id': id },
    draw('line', {
      x1,
      y1,
      // The line ends within its head, so that no end of it shows beside the point.
      x2: x2 - ux * head * 0.6,
      y2: y2 - uy * head * 0.6,
      stroke,
      'stroke-width': strokeWidth,
      'stroke-dasharray': dashPattern(dash, strokeWidth),
    }),
    draw('path', { d, fill: stroke, stroke: 'none' }),
  );
}
