import type { DvgShape, EllipseShape, PathShape, PenShape, RectShape } from './shapes.ts';

/** What encloses an area, and can be joined with others. */
export type FillableShape = RectShape | EllipseShape | PathShape | PenShape;

export const isFillable = (shape: DvgShape): shape is FillableShape =>
  ['rect', 'ellipse', 'path', 'pen'].includes(shape.kind);
