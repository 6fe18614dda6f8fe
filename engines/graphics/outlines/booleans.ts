import clipping, { type MultiPolygon } from 'polygon-clipping';
import { isFillable } from '../scene/fillable.ts';
import type { Box, DvgShape, PathShape } from '../scene/shapes.ts';
import { areaOf } from './areas.ts';
import { lookOf, subpathsOf, unplaced } from './pathShape.ts';
import { openRing, simplifyRing } from './rings.ts';

export type BooleanOperation = 'union' | 'subtract' | 'intersect';

const TOLERANCE = 0.3;

/** The outline of several shapes in one; nothing when there are too few, or when nothing is left. */
export function booleanPathData(
  shapes: readonly DvgShape[],
  operation: BooleanOperation,
): { d: string; bbox: Box } | null {
  const joined = joinAreas(shapes, operation);
  const rings = joined.flat().map((ring) => simplifyRing(openRing(ring), TOLERANCE));
  const subpaths = subpathsOf(rings);
  if (subpaths.length === 0) return null;
  const { d, bbox } = unplaced(subpaths);
  return { d, bbox };
}

function joinAreas(shapes: readonly DvgShape[], operation: BooleanOperation): MultiPolygon {
  try {
    const areas = shapes
      .filter(isFillable)
      .map(areaOf)
      .filter(({ length }) => length > 0);
    const [first, ...others] = areas;
    if (!first || others.length === 0) return [];
    if (operation === 'union') return clipping.union(first, ...others);
    if (operation === 'intersect') return clipping.intersection(first, ...others);
    return clipping.difference(first, ...others);
  } catch {
    // The library gives up on some outlines that touch themselves. Then the shapes stay as they are.
    return [];
  }
}

/** One shape made of several, which looks like the first of them. */
export function booleanShape(
  shapes: readonly DvgShape[],
  operation: BooleanOperation,
  id: string,
): PathShape | null {
  const outline = booleanPathData(shapes, operation);
  const source = shapes.find(isFillable);
  if (!outline || !source) return null;
  return {
    id,
    kind: 'path',
    ...outline,
    tx: 0,
    ty: 0,
    sx: 1,
    sy: 1,
    ...lookOf(source),
    fillRule: 'evenodd',
  };
}
