import type { Box, Point } from '../scene/shapes.ts';

/** How narrow a box can be made. */
const LEAST = 1;

/** The box after the edges named by "n", "s", "w" and "e" were dragged to a point. */
export function resizeBoxByEdges(edges: string, box: Box, to: Point, keepRatio = false): Box {
  let [left, top, right, bottom] = [box.x, box.y, box.x + box.w, box.y + box.h];
  if (edges.includes('w')) left = Math.min(to.x, right - LEAST);
  if (edges.includes('e')) right = Math.max(to.x, left + LEAST);
  if (edges.includes('n')) top = Math.min(to.y, bottom - LEAST);
  if (edges.includes('s')) bottom = Math.max(to.y, top + LEAST);
  let [w, h] = [right - left, bottom - top];
  if (keepRatio && edges.length === 2 && box.w > 0 && box.h > 0) {
    const ratio = box.w / box.h;
    if (w / h > ratio) h = w / ratio;
    else w = h * ratio;
    if (edges.includes('w')) left = right - w;
    if (edges.includes('n')) top = bottom - h;
  }
  return { x: left, y: top, w, h };
}

/**
 * The same for a box that is turned about its middle: the opposite corner stands still on the page, though the middle
 * moves with the size.
 */
export function resizeTurnedBox(
  edges: string,
  box: Box,
  rotation: number,
  to: Point,
  keepRatio = false,
): Box {
  if (rotation === 0) return resizeBoxByEdges(edges, box, to, keepRatio);
  const centre = { x: box.x + box.w / 2, y: box.y + box.h / 2 };
  const resized = resizeBoxByEdges(edges, box, turnPoint(to, centre, -rotation), keepRatio);
  const middle = { x: resized.x + resized.w / 2, y: resized.y + resized.h / 2 };
  const stands = turnPoint(middle, centre, rotation);
  return { ...resized, x: stands.x - resized.w / 2, y: stands.y - resized.h / 2 };
}

/** A point turned clockwise about another one. */
export function turnPoint(point: Point, centre: Point, degrees: number): Point {
  if (degrees === 0) return point;
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const [x, y] = [point.x - centre.x, point.y - centre.y];
  return { x: centre.x + x * cos - y * sin, y: centre.y + x * sin + y * cos };
}
