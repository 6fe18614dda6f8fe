import { draw, type Drawn } from '../draw/drawn.ts';
import { drawShape, type Drawing } from '../draw/drawShape.ts';
import type { Artboard, EditedScene } from '../scene/scene.ts';
import type { Box, DvgShape } from '../scene/shapes.ts';
import { shapeBounds } from '../shapes/bounds.ts';

/** Boards are white. */
const GROUND = '#ffffff';

/** The parts of a drawing that leave as pictures: its boards, or all of it where there are none. */
export function framesOf({ width: w, height: h, carry }: EditedScene): readonly (Box | Artboard)[] {
  return carry.artboards.length > 0 ? carry.artboards : [{ x: 0, y: 0, w, h }];
}

/** A part of a drawing as a picture of its own. */
export function drawBoard(shapes: readonly DvgShape[], frame: Box, drawing: Drawing): Drawn {
  const { x, y, w: width, h: height } = frame;
  const shown = shapes.filter((shape) => !shape.hidden && mayReach(shape, frame, drawing));
  return draw(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      width,
      height,
      viewBox: [x, y, width, height].join(' '),
    },
    draw('rect', { x, y, width, height, fill: GROUND }),
    ...shown.map((shape) => drawShape(shape, drawing)),
  );
}

/** Whatever stands far from a board would only make its picture heavier. */
export function mayReach(shape: DvgShape, frame: Box, { pathOf }: Pick<Drawing, 'pathOf'>) {
  const path = shape.kind === 'text' && shape.pathId ? pathOf(shape.pathId) : undefined;
  const { x, y, w, h } = shapeBounds(path ?? shape);
  const { shadow, strokeWidth } = shape;
  const beyond = shadow ? Math.hypot(shadow.dx, shadow.dy) + 3 * shadow.blur : 0;
  // However it is turned. The box of a text is estimated, and along a path it stands beside that.
  const letters = shape.kind === 'text' ? Math.max(w, h) + 2 * shape.fontSize : 0;
  const reach = Math.hypot(w, h) / 2 + 4 * strokeWidth + beyond + letters;
  const [middleX, middleY] = [x + w / 2, y + h / 2];
  return (
    middleX + reach >= frame.x &&
    middleX - reach <= frame.x + frame.w &&
    middleY + reach >= frame.y &&
    middleY - reach <= frame.y + frame.h
  );
}
