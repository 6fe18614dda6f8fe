import { isFillable } from '@dovrane/engines/graphics/scene/fillable.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';

/** What the acts need to know of the chosen shapes. */
export interface SelectionSummary {
  count: number;
  fill: string;
  stroke: string;
  opacity: number;
  shadow: boolean;
  /** Of the first text among them. */
  text?: { bold: boolean; italic: boolean };
  grouped: boolean;
  /** Two or more that can be joined. */
  fillable: boolean;
  /** One with a line that can become an area. */
  stroked: boolean;
  /** One that can grow. */
  closed: boolean;
  single?: DvgShape['kind'];
  textOnPath: boolean;
  textAndPath: boolean;
  canComment: boolean;
}

/** Nothing when nothing is chosen. */
export function summaryOf(
  shapes: readonly DvgShape[],
  { canComment = false } = {},
): SelectionSummary | undefined {
  const [first] = shapes;
  if (!first) return undefined;
  const text = shapes.find((shape) => shape.kind === 'text');
  const path = shapes.find((shape) => shape.kind === 'path');
  const isTextPair = shapes.length === 2 && text !== undefined && path !== undefined;
  return {
    count: shapes.length,
    fill: first.fill,
    stroke: first.stroke,
    opacity: first.opacity ?? 1,
    shadow: first.shadow !== undefined,
    ...(text && { text: { bold: text.bold ?? false, italic: text.italic ?? false } }),
    grouped: shapes.some(({ groups }) => (groups?.length ?? 0) > 0),
    fillable: shapes.filter(isFillable).length > 1,
    stroked: shapes.some((shape) => isFillable(shape) && hasLine(shape)),
    closed: shapes.some(isClosed),
    ...(shapes.length === 1 && { single: first.kind }),
    textOnPath: shapes.some((shape) => shape.kind === 'text' && shape.pathId !== undefined),
    textAndPath: isTextPair && text.pathId === undefined,
    canComment,
  };
}

const hasLine = ({ stroke, strokeWidth }: DvgShape) => stroke !== 'none' && strokeWidth > 0;

const isClosed = (shape: DvgShape) =>
  shape.kind === 'rect' ||
  shape.kind === 'ellipse' ||
  (shape.kind === 'path' && /z/i.test(shape.d));
