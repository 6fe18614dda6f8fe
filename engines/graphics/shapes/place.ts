import type { Box, DvgShape } from '../scene/shapes.ts';

/** The same shape somewhere else. */
export function translateShape<Shape extends DvgShape>(shape: Shape, dx: number, dy: number): Shape;
export function translateShape(shape: DvgShape, dx: number, dy: number): DvgShape {
  switch (shape.kind) {
    case 'pen':
      return { ...shape, points: shape.points.map(({ x, y }) => ({ x: x + dx, y: y + dy })) };
    case 'ellipse':
      return { ...shape, cx: shape.cx + dx, cy: shape.cy + dy };
    case 'line':
    case 'arrow': {
      const { x1, y1, x2, y2 } = shape;
      return { ...shape, x1: x1 + dx, y1: y1 + dy, x2: x2 + dx, y2: y2 + dy };
    }
    case 'path':
      return { ...shape, tx: shape.tx + dx, ty: shape.ty + dy };
    case 'rect':
    case 'text':
    case 'image':
    case 'table':
      return { ...shape, x: shape.x + dx, y: shape.y + dy };
  }
}

/** No text gets smaller than this by being made smaller. */
const SMALLEST_TEXT = 6;

/** The shape as it fills `to`, when it filled `from`. */
export function fitShapeToBox<Shape extends DvgShape>(shape: Shape, to: Box, from: Box): Shape;
export function fitShapeToBox(shape: DvgShape, to: Box, from: Box): DvgShape {
  const across = from.w === 0 ? 1 : to.w / from.w;
  const down = from.h === 0 ? 1 : to.h / from.h;
  const atX = (x: number) => to.x + (x - from.x) * across;
  const atY = (y: number) => to.y + (y - from.y) * down;
  switch (shape.kind) {
    case 'rect':
    case 'image':
      return { ...shape, x: to.x, y: to.y, w: to.w, h: to.h };
    case 'ellipse':
      return { ...shape, cx: to.x + to.w / 2, cy: to.y + to.h / 2, rx: to.w / 2, ry: to.h / 2 };
    case 'pen':
      return { ...shape, points: shape.points.map(({ x, y }) => ({ x: atX(x), y: atY(y) })) };
    case 'text': {
      const fontSize = Math.max(SMALLEST_TEXT, shape.fontSize * down);
      return { ...shape, fontSize, x: to.x, y: to.y + fontSize };
    }
    case 'line':
    case 'arrow': {
      const { x1, y1, x2, y2 } = shape;
      return { ...shape, x1: atX(x1), y1: atY(y1), x2: atX(x2), y2: atY(y2) };
    }
    case 'path': {
      const { bbox } = shape;
      const sx = bbox.w === 0 ? 1 : to.w / bbox.w;
      const sy = bbox.h === 0 ? 1 : to.h / bbox.h;
      return { ...shape, sx, sy, tx: to.x - bbox.x * sx, ty: to.y - bbox.y * sy };
    }
    case 'table':
      return {
        ...shape,
        x: atX(shape.x),
        y: atY(shape.y),
        cols: shape.cols.map((width) => width * across),
        rows: shape.rows.map((height) => height * down),
      };
  }
}
