import type { Box, DvgShape, Point } from '../scene/shapes.ts';
import { largestIn, LINE_HEIGHT, sizedRuns, startsOf } from '../text/lineRooms.ts';

/** How wide a letter is taken to be, in sizes of its font. */
const LETTER = 0.55;

/** The box of a shape, without its turn. That of a text is estimated. */
export function shapeBounds(shape: DvgShape): Box {
  switch (shape.kind) {
    case 'pen':
      return boxOfPoints(shape.points);
    case 'rect':
    case 'image':
      return { x: shape.x, y: shape.y, w: shape.w, h: shape.h };
    case 'ellipse': {
      const { cx, cy, rx, ry } = shape;
      return { x: cx - rx, y: cy - ry, w: 2 * rx, h: 2 * ry };
    }
    case 'line':
    case 'arrow': {
      const { x1, y1, x2, y2 } = shape;
      return {
        x: Math.min(x1, x2),
        y: Math.min(y1, y2),
        w: Math.abs(x2 - x1),
        h: Math.abs(y2 - y1),
      };
    }
    case 'text': {
      const { x, y, text, fontSize, lineHeight = LINE_HEIGHT, wrapWidth = 0 } = shape;
      const starts = startsOf(text);
      const runs = sizedRuns(shape);
      const largest = largestIn(starts, runs, fontSize);
      const widths = starts.map((start, line) => {
        const end = (starts[line + 1] ?? text.length + 1) - 1;
        const sizes = runs.map((run) => {
          const letters = Math.min(run.end, end) - Math.max(run.start, start);
          return Math.max(0, letters) * (run.picture?.w ?? run.fontSize * LETTER);
        });
        return sum(sizes);
      });
      const linesOf = (width: number) =>
        wrapWidth > 0 ? Math.max(1, Math.ceil(width / wrapWidth)) : 1;
      const heights = largest.map(
        ({ letters, picture }, line) =>
          lineHeight * letters * linesOf(widths[line] ?? 0) + Math.max(0, picture - letters),
      );
      const { letters = fontSize, picture = 0 } = largest[0] ?? {};
      const w = wrapWidth > 0 ? wrapWidth : Math.max(...widths);
      return { x, y: y - Math.max(letters, picture), w, h: sum(heights) };
    }
    case 'path': {
      const { bbox, sx, sy, tx, ty } = shape;
      return { x: bbox.x * sx + tx, y: bbox.y * sy + ty, w: bbox.w * sx, h: bbox.h * sy };
    }
    case 'table':
      return { x: shape.x, y: shape.y, w: sum(shape.cols), h: sum(shape.rows) };
  }
}

export function boxOfPoints(points: readonly Point[]): Box {
  if (points.length === 0) return { x: 0, y: 0, w: 0, h: 0 };
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const { x, y } of points) {
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  }
  return { x: left, y: top, w: right - left, h: bottom - top };
}

/** The smallest box that holds all of these; nothing for none. */
export function boxAround(boxes: readonly Box[]): Box | undefined {
  if (boxes.length === 0) return undefined;
  return boxOfPoints(
    boxes.flatMap(({ x, y, w, h }) => [
      { x, y },
      { x: x + w, y: y + h },
    ]),
  );
}

/** From the left top one on, clockwise. */
export const cornersOf = ({ x, y, w, h }: Box): Point[] => [
  { x, y },
  { x: x + w, y },
  { x: x + w, y: y + h },
  { x, y: y + h },
];

export const isWithin = ({ x, y }: Point, box: Box): boolean =>
  x >= box.x && y >= box.y && x <= box.x + box.w && y <= box.y + box.h;

export const centreOf = ({ x, y, w, h }: Box): Point => ({ x: x + w / 2, y: y + h / 2 });

const sum = (lengths: readonly number[]) => lengths.reduce((all, one) => all + one, 0);
