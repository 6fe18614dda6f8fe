import type { Box } from './anchorResolver.ts';

export interface Point {
  x: number;
  y: number;
}

/** What a person drew on a layer, relative to it. */
export type RegionPicked = { kind: 'zone'; rect: Box } | { kind: 'point'; point: Point };

/** A shorter drag, in pixels, is a press that was not quite still. */
export const SMALLEST_ZONE = 6;

type Corner = Pick<DOMRect, 'left' | 'top'>;

export function localPoint({ x, y }: Point, { left, top }: Corner): Point {
  return { x: x - left, y: y - top };
}

/** The box between two points of the window, whichever way it was drawn. */
export function zoneBetween(start: Point, end: Point, layer: Corner): Box {
  const corner = { x: Math.min(start.x, end.x), y: Math.min(start.y, end.y) };
  return {
    ...localPoint(corner, layer),
    width: Math.abs(end.x - start.x),
    height: Math.abs(end.y - start.y),
  };
}

/** A drag that is too short in both directions is a point. */
export function pickBetween(
  start: Point,
  end: Point,
  layer: Corner,
  least = SMALLEST_ZONE,
): RegionPicked {
  const rect = zoneBetween(start, end, layer);
  if (rect.width >= least || rect.height >= least) return { kind: 'zone', rect };
  return { kind: 'point', point: localPoint(end, layer) };
}
