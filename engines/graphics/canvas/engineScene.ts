import type {
  ArrowShape,
  DvgShape,
  EllipseShape,
  ImageShape,
  LineShape,
  PathShape,
  PenShape,
  RectShape,
  TableShape,
  TextShape,
} from '../scene/shapes.ts';

/** What an engine may change of a drawing. How all of it looks, it knows from the drawing's own records. */
export interface EngineScene {
  shapes: readonly EngineShape[];
}

type Area = 'kind' | 'id' | 'fill' | 'stroke' | 'strokeWidth';
type Written = 'fontSize' | 'fontFamily' | 'fill' | 'bold' | 'italic' | 'align' | 'wrapWidth';
export type EngineShape =
  | Pick<RectShape, Area | 'x' | 'y' | 'w' | 'h'>
  | Pick<EllipseShape, Area | 'cx' | 'cy' | 'rx' | 'ry'>
  | Pick<PenShape, 'kind' | 'id' | 'points' | 'stroke' | 'strokeWidth'>
  | Pick<ImageShape, 'kind' | 'id' | 'href' | 'x' | 'y' | 'w' | 'h' | 'erase'>
  | Pick<TextShape, 'kind' | 'id' | 'x' | 'y' | 'text' | 'spans' | Written>
  | TableShape
  | LineShape
  | ArrowShape
  | PathShape;

export function toEngineScene(
  shapes: readonly DvgShape[],
  withheld: ReadonlySet<string> = new Set(),
): EngineScene {
  return { shapes: shapes.filter(({ id }) => !withheld.has(id)).map(toEngineShape) };
}

function toEngineShape(shape: DvgShape): EngineShape {
  const { id } = shape;
  switch (shape.kind) {
    case 'rect': {
      const { kind, x, y, w, h, fill, stroke, strokeWidth } = shape;
      return { kind, id, x, y, w, h, fill, stroke, strokeWidth };
    }
    case 'ellipse': {
      const { kind, cx, cy, rx, ry, fill, stroke, strokeWidth } = shape;
      return { kind, id, cx, cy, rx, ry, fill, stroke, strokeWidth };
    }
    case 'pen': {
      const { kind, points, stroke, strokeWidth } = shape;
      return { kind, id, points, stroke, strokeWidth };
    }
    case 'image': {
      const { kind, href, x, y, w, h, erase = [] } = shape;
      return { kind, id, href, x, y, w, h, erase };
    }
    case 'text': {
      const { kind, x, y, text, fontSize, fontFamily, fill } = shape;
      const { bold = false, italic = false, align = '', wrapWidth = 0, spans = [] } = shape;
      const look = { fontSize, fontFamily, fill, bold, italic, align, wrapWidth, spans };
      return { kind, id, x, y, text, ...look };
    }
    case 'table':
    case 'line':
    case 'arrow':
    case 'path':
      return structuredClone(shape);
  }
}

/**
 * A shape of the drawing after an engine has changed it. Only what the engine was given counts: a name, a turn or a group
 * that somebody has changed meanwhile stays.
 */
export function takeEngineShape(own: DvgShape, back: DvgShape): DvgShape {
  if (own.kind !== back.kind) return own;
  // Tables, lines and paths were given whole.
  if (['table', 'line', 'arrow', 'path'].includes(own.kind)) return { ...back, id: own.id };
  const before = new Map(Object.entries(toEngineShape(own)));
  const now = Object.entries(toEngineShape(back));
  const changes = now.filter(([name, value]) => name !== 'id' && !isSame(value, before.get(name)));
  return changes.length > 0 ? { ...own, ...Object.fromEntries(changes) } : own;
}

const isSame = (one: unknown, other: unknown) =>
  one === other || (typeof one === 'object' && JSON.stringify(one) === JSON.stringify(other));
