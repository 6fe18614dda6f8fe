import type { PenShape, Point } from '../scene/shapes.ts';
import { numberText } from './drawn.ts';

/** Within this angle a stroke bends; a sharper turn is a corner. */
const GENTLE = Math.cos((40 * Math.PI) / 180);

/** A line through all points, which bends where the hand did. */
export function penData({ points }: PenShape): string {
  const [first, ...rest] = points;
  if (!first) return '';
  // A dot is a line to where it is.
  if (rest.length === 0) return `M${place(first)}h0`;
  const parts = [`M${place(first)}`];
  let from = first;
  rest.forEach((point, at) => {
    const next = rest[at + 1];
    if (next && isGentle(from, point, next)) {
      parts.push(`Q${place(point)} ${place(between(point, next))}`);
    } else parts.push(`L${place(point)}`);
    from = point;
  });
  return parts.join('');
}

const place = ({ x, y }: Point) => `${numberText(x)} ${numberText(y)}`;
const between = (one: Point, other: Point) => ({
  x: (one.x + other.x) / 2,
  y: (one.y + other.y) / 2,
});

function isGentle(from: Point, at: Point, to: Point): boolean {
  const [ax, ay, bx, by] = [at.x - from.x, at.y - from.y, to.x - at.x, to.y - at.y];
  const lengths = Math.hypot(ax, ay) * Math.hypot(bx, by);
  return lengths > 0 && (ax * bx + ay * by) / lengths > GENTLE;
}
