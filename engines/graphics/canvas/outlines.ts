import type { Drawn } from '../draw/drawn.ts';
import type { Box } from '../scene/shapes.ts';
import { turnPoint } from '../shapes/resize.ts';

/** The outline of an element; none for one that has no size. */
export function outlineOf({ name, attributes }: Drawn): Path2D {
  const numbers = (...names: readonly string[]) =>
    names.map((name) => Number(attributes[name] ?? 0));
  if (name === 'path') return new Path2D(attributes['d']);
  const path = new Path2D();
  if (name === 'rect') {
    const [x = 0, y = 0, w = 0, h = 0, rx = 0, ry = 0] = numbers(
      'x',
      'y',
      'width',
      'height',
      'rx',
      'ry',
    );
    if (w > 0 && h > 0) {
      path.roundRect(x, y, w, h, { x: Math.min(rx, w / 2), y: Math.min(ry, h / 2) });
    }
  } else if (name === 'ellipse' || name === 'circle') {
    const [cx = 0, cy = 0, r = 0, rx = r, ry = r] = numbers('cx', 'cy', 'r');
    const [across, down] =
      name === 'circle' ? [rx, ry] : [Number(attributes['rx']), Number(attributes['ry'])];
    if (across > 0 && down > 0) path.ellipse(cx, cy, across, down, 0, 0, 2 * Math.PI);
  } else if (name === 'line') {
    const [x1 = 0, y1 = 0, x2 = 0, y2 = 0] = numbers('x1', 'y1', 'x2', 'y2');
    path.moveTo(x1, y1);
    path.lineTo(x2, y2);
  } else if (name === 'polyline') {
    for (const point of (attributes['points'] ?? '').split(' ')) {
      const [x = 0, y = 0] = point.split(',').map(Number);
      path.lineTo(x, y);
    }
  }
  return path;
}

type Context = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** A gradient is as wide and as high as the box of what it fills, so that is drawn in units of the box. */
export function fillWithGradient(
  context: Context,
  path: Path2D,
  rule: CanvasFillRule,
  gradient: Drawn,
  { x, y, w, h }: Box,
): void {
  if (w <= 0 || h <= 0) return;
  context.save();
  context.transform(w, 0, 0, h, x, y);
  context.fillStyle = gradientOn(context, gradient);
  context.fill(placed(path, new DOMMatrix([w, 0, 0, h, x, y]).inverse()), rule);
  context.restore();
}

function placed(path: Path2D, matrix: DOMMatrix): Path2D {
  const moved = new Path2D();
  moved.addPath(path, matrix);
  return moved;
}

function gradientOn(context: Context, { name, attributes, children }: Drawn): CanvasGradient {
  const [cx, cy, r] = ['cx', 'cy', 'r'].map((key) => Number(attributes[key] ?? 0.5));
  let made: CanvasGradient;
  if (name === 'radialGradient') {
    const [x = 0, y = 0, radius = 0] = [cx, cy, r];
    made = context.createRadialGradient(x, y, 0, x, y, Math.max(radius, 1e-6));
  } else {
    const turn = Number(/^rotate\(([^ ]+)/.exec(attributes['gradientTransform'] ?? '')?.[1] ?? 0);
    const middle = { x: 0.5, y: 0.5 };
    const [from, to] = [
      turnPoint({ x: 0, y: 0 }, middle, turn),
      turnPoint({ x: 1, y: 0 }, middle, turn),
    ];
    made = context.createLinearGradient(from.x, from.y, to.x, to.y);
  }
  let reached = 0;
  for (const stop of children) {
    if (typeof stop === 'string') continue;
    reached = Math.max(reached, Number.parseFloat(stop.attributes['offset'] ?? '0') / 100);
    addStop(made, Math.min(1, reached), stop.attributes['stop-color'] ?? 'black');
  }
  return made;
}

/** What is no colour counts as black. */
function addStop(gradient: CanvasGradient, offset: number, colour: string): void {
  try {
    gradient.addColorStop(offset, colour);
  } catch {
    gradient.addColorStop(offset, 'black');
  }
}
