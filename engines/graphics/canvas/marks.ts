import type { Box, DvgShape, Point } from '../scene/shapes.ts';
import { centreOf, cornersOf, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';
import { handlesOf, knobOf } from './handles.ts';
import type { Context } from './paintShape.ts';

/** On white boards, in every colour scheme. */
const ACCENT = '#2e7dd7';
const CHOSEN = 'rgba(46, 125, 215, 0.25)';
const HANDLE = 8;

/** What lies over a drawing while somebody works on it, with lines as thin at each zoom. */
export interface Marks {
  chosen: readonly { shape: DvgShape; box: Box }[];
  /** Of a shape that is chosen alone. */
  hasHandles: boolean;
  /** Letters that are chosen, each box turned as its text is. */
  letters: readonly { box: Box; centre: Point; degrees: number }[];
  marquee: Box | undefined;
}

/** The context draws in units of the drawing, `pixel` of which are one on the page. */
export function paintMarks(context: Context, marks: Marks, pixel: number): void {
  const { chosen, hasHandles, letters, marquee } = marks;
  context.fillStyle = CHOSEN;
  for (const { box, centre, degrees } of letters) {
    context.fill(outline(cornersOf(box).map((corner) => turnPoint(corner, centre, degrees))));
  }
  context.strokeStyle = ACCENT;
  context.lineWidth = 1.5 * pixel;
  for (const { shape, box } of chosen) {
    const centre = centreOf(shapeBounds(shape));
    const corners = cornersOf(box).map((corner) => turnPoint(corner, centre, shape.rotation ?? 0));
    context.stroke(outline(corners));
  }
  context.fillStyle = '#ffffff';
  const size = HANDLE * pixel;
  for (const { shape, box } of hasHandles ? chosen : []) {
    const [foot, knob] = knobOf(shape, box, pixel) ?? [];
    if (foot && knob) {
      context.stroke(outline([foot, knob]));
      context.beginPath();
      context.arc(knob.x, knob.y, size / 2, 0, 2 * Math.PI);
      context.fill();
      context.stroke();
    }
    for (const { at } of handlesOf(shape)) {
      const square = [at.x - size / 2, at.y - size / 2, size, size] as const;
      context.fillRect(...square);
      context.strokeRect(...square);
    }
  }
  if (!marquee) return;
  const { x, y, w, h } = marquee;
  context.fillStyle = CHOSEN;
  context.fillRect(x, y, w, h);
  context.strokeRect(x, y, w, h);
}

function outline(corners: readonly Point[]): Path2D {
  const path = new Path2D();
  for (const { x, y } of corners) path.lineTo(x, y);
  path.closePath();
  return path;
}
