import type { Subpath } from '../paths/path.ts';
import { writePathData } from '../paths/pathData.ts';
import type { Box, DvgShape, PathShape } from '../scene/shapes.ts';
import { boxOfPoints } from '../shapes/bounds.ts';
import { isArea, type Ring } from './rings.ts';

/** The box of the corners of these outlines, which have no curves. */
export const subpathsBounds = (subpaths: readonly Subpath[]): Box =>
  boxOfPoints(subpaths.flatMap(({ anchors }) => anchors));

/** Closed outlines of straight lines; a ring that encloses nothing is none. */
export const subpathsOf = (rings: readonly Ring[]): Subpath[] =>
  rings.filter(isArea).map((ring) => ({ closed: true, anchors: ring.map(([x, y]) => ({ x, y })) }));

/** A path that stands where its data says. */
export const unplaced = (subpaths: readonly Subpath[]) => ({
  kind: 'path' as const,
  d: writePathData(subpaths),
  bbox: subpathsBounds(subpaths),
  tx: 0,
  ty: 0,
  sx: 1,
  sy: 1,
});

/** The look of a shape, as far as it has one. */
export function lookOf(shape: DvgShape) {
  const { stroke, strokeWidth, fill, opacity, dash, shadow, gradient, strokeAlign } = shape;
  return {
    stroke,
    strokeWidth,
    fill,
    ...(opacity !== undefined && { opacity }),
    ...(dash !== undefined && { dash }),
    ...(shadow && { shadow }),
    ...(gradient && { gradient }),
    ...(strokeAlign && { strokeAlign }),
  };
}

/** A path that takes the place of a shape. */
export function pathShapeFrom(
  source: DvgShape,
  subpaths: readonly Subpath[],
  id: string,
  fillRule = source.kind === 'path' ? source.fillRule : undefined,
): PathShape {
  const { groups = [], name, hidden } = source;
  return {
    id,
    ...unplaced(subpaths),
    ...lookOf(source),
    ...(fillRule !== undefined && { fillRule }),
    ...(groups.length > 0 && { groups: [...groups] }),
    ...(name !== undefined && { name }),
    ...(hidden && { hidden }),
  };
}
