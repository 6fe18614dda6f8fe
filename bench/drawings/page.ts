import type { Drawing } from '@dovrane/engines/graphics/draw/drawShape.ts';
import { booleanShape } from '@dovrane/engines/graphics/outlines/booleans.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import {
  openDrawing,
  shapesOfDrawing,
} from '../../src/lib/editors/graphics/board/pictures/readDrawing.ts';

const drawing: Drawing = {
  layout: ({ text }) => ({ lines: [text], starts: [0], state: 'plain' }),
  pathOf: () => undefined,
};

/** Whether a drawing comes onto a board as shapes that look like it. */
export async function comesAsShapes(text: string): Promise<boolean> {
  const opened = await openDrawing(new Blob([text], { type: 'image/svg+xml' }));
  if (!opened) return false;
  const place = { x: 0, y: 0, w: 800, h: (800 * opened.height) / opened.width };
  let count = 0;
  const shapes = await shapesOfDrawing(opened, place, drawing, () => `s${(count += 1)}`);
  return shapes.length > 0;
}

/** How long it takes to make one shape of a hundred circles, in milliseconds. */
export function joinCircles(): number {
  const circles = Array.from({ length: 100 }, (_, at): DvgShape => {
    const [cx, cy] = [(at * 379) % 1000, (at * 613) % 1000];
    const look = { fill: '#000000', stroke: 'none', strokeWidth: 0 };
    return { ...look, id: `c${at}`, kind: 'ellipse', cx, cy, rx: 80, ry: 80 };
  });
  const start = performance.now();
  booleanShape(circles, 'union', 'joined');
  return performance.now() - start;
}
