import type { LineEnd, Outline } from '../../scene.ts';
import type { DrawingContext } from '../canvas.ts';
import type { FormPath } from '../forms/presetForm.ts';
import { colourText } from '../colours.ts';
import { pathOf } from './formPath.ts';
import { lineEnds, type EndPoint } from './lineEnds.ts';

/** Lines and gaps, in widths of the line. */
const DASHES: readonly (readonly number[])[] = [
  [4, 3],
  [4, 3, 1, 3],
  [1, 3],
  [8, 3],
  [8, 3, 1, 3],
  [8, 3, 1, 3, 1, 3],
  [],
  [3, 1],
  [3, 1, 1, 1],
  [3, 1, 1, 1, 1, 1],
  [1, 1],
];

/** The dashes of a line of this width, in pixels. */
export const dashesOf = (dash: number | undefined, width: number): number[] =>
  (DASHES[dash ?? -1] ?? []).map((part) => part * Math.max(1, width));

const USUAL_WIDTH = 9525;
/** The ends of lines that are thinner than this are no smaller. */
const LEAST_END = 25_400;
const HAIR = 0.5;

export function drawOutline(
  context: DrawingContext,
  paths: readonly FormPath[],
  { c, a, w = USUAL_WIDTH, dash, head, tail }: Outline,
  scale: number,
): void {
  if (!c) return;
  context.save();
  context.strokeStyle = colourText(c, a);
  context.fillStyle = context.strokeStyle;
  context.lineWidth = Math.max(HAIR, w * scale);
  context.lineJoin = 'round';
  context.setLineDash(dashesOf(dash, context.lineWidth));
  const size = 3 * Math.max(w, LEAST_END) * scale;
  for (const path of paths) {
    if (!path.stroke) continue;
    const ends = head || tail ? lineEnds(path, [head, tail], size) : undefined;
    context.stroke(pathOf(ends ?? path));
    if (!ends) continue;
    context.save();
    context.setLineDash([]);
    drawEnd(context, head, ends.start, size);
    drawEnd(context, tail, ends.end, size);
    context.restore();
  }
  context.restore();
}

/** In lengths of the end: x from its tip backwards, y to its side. */
const ENDS: Readonly<Record<Exclude<LineEnd, 'oval'>, [number, number][]>> = {
  triangle: [
    [0, 0],
    [1, 0.5],
    [1, -0.5],
  ],
  stealth: [
    [0, 0],
    [1, 0.5],
    [0.6, 0],
    [1, -0.5],
  ],
  diamond: [
    [-0.5, 0],
    [0, 0.5],
    [0.5, 0],
    [0, -0.5],
  ],
  arrow: [
    [1, 0.5],
    [0, 0],
    [1, -0.5],
  ],
};

function drawEnd(
  context: DrawingContext,
  kind: LineEnd | undefined,
  { x, y, angle }: EndPoint,
  size: number,
): void {
  if (!kind) return;
  context.save();
  context.translate(x, y);
  context.rotate(angle);
  context.beginPath();
  if (kind === 'oval') context.arc(0, 0, size / 2, 0, 2 * Math.PI);
  else for (const [back, aside] of ENDS[kind]) context.lineTo(-back * size, aside * size);
  if (kind === 'arrow') {
    context.stroke();
  } else {
    context.closePath();
    context.fill();
  }
  context.restore();
}
