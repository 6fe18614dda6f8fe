import type { IconDefinition } from './definition.ts';

/**
 * The primitives from which the product's own glyphs are drawn, on a grid of 512 by 512 with y
 * growing downwards. Outlines turn clockwise; a contour that turns the other way in the same path
 * text is a hole.
 */

export type Point = readonly [x: number, y: number];
export type Box = readonly [x0: number, y0: number, x1: number, y1: number];

const GRID = 512;

/** A glyph of the grid. The drawing is a function, so that an unused glyph leaves nothing behind. */
export function drawn(name: string, draw: () => string | string[]): IconDefinition {
  const paths = draw();
  const path = typeof paths === 'string' || paths.length > 1 ? paths : (paths[0] ?? '');
  return { prefix: 'fas', iconName: name, icon: [GRID, GRID, [], '', path] };
}

export function polygon(points: readonly Point[], reversed = false): string {
  const clockwise = twiceTheArea(points) > 0;
  const ordered = clockwise === reversed ? points.toReversed() : points;
  return `M${ordered.map(([x, y]) => `${round(x)} ${round(y)}`).join('L')}Z`;
}

export function roundedRect([x0, y0, x1, y1]: Box, radius = 24, reversed = false): string {
  const r = radius;
  if (r === 0) return polygon(corners([x0, y0, x1, y1]), reversed);
  const arc = (sweep: 0 | 1, x: number, y: number) => `A${r} ${r} 0 0 ${sweep} ${x} ${y}`;
  return reversed
    ? `M${x0 + r} ${y0}${arc(0, x0, y0 + r)}V${y1 - r}${arc(0, x0 + r, y1)}H${x1 - r}${arc(0, x1, y1 - r)}V${y0 + r}${arc(0, x1 - r, y0)}Z`
    : `M${x0 + r} ${y0}H${x1 - r}${arc(1, x1, y0 + r)}V${y1 - r}${arc(1, x1 - r, y1)}H${x0 + r}${arc(1, x0, y1 - r)}V${y0 + r}${arc(1, x0 + r, y0)}Z`;
}

export function frame([x0, y0, x1, y1]: Box, thickness = 40, radius = 32): string {
  const t = thickness;
  const inner: Box = [x0 + t, y0 + t, x1 - t, y1 - t];
  return roundedRect([x0, y0, x1, y1], radius) + roundedRect(inner, Math.max(radius - t, 4), true);
}

/** The edges of a box as dashes, one flush with each end of an edge. */
export function dashedFrame([x0, y0, x1, y1]: Box, thickness = 32, dash = 64): string[] {
  const starts = (from: number, to: number) => {
    const count = Math.max(2, Math.round((to - from) / (dash * 1.6)));
    const step = (to - from - dash) / (count - 1);
    return Array.from({ length: count }, (_, index) => from + index * step);
  };
  const across = starts(x0, x1).flatMap((x): Box[] => [
    [x, y0, x + dash, y0 + thickness],
    [x, y1 - thickness, x + dash, y1],
  ]);
  const inset = thickness + 16;
  const down = starts(y0 + inset, y1 - inset).flatMap((y): Box[] => [
    [x0, y, x0 + thickness, y + dash],
    [x1 - thickness, y, x1, y + dash],
  ]);
  return [...across, ...down].map((box) => roundedRect(box, 0));
}

export function circle(cx: number, cy: number, r: number, reversed = false): string {
  const sweep = reversed ? 0 : 1;
  return `M${cx - r} ${cy}A${r} ${r} 0 1 ${sweep} ${cx + r} ${cy}A${r} ${r} 0 1 ${sweep} ${cx - r} ${cy}Z`;
}

/** The point at an angle in degrees: 0 points right, angles grow clockwise. */
export function polar(cx: number, cy: number, r: number, degrees: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return [cx + r * Math.cos(angle), cy + r * Math.sin(angle)];
}

export function ringSector(
  cx: number,
  cy: number,
  outer: number,
  inner: number,
  from: number,
  to: number,
): string {
  const at = (r: number, degrees: number) => polar(cx, cy, r, degrees).map(round).join(' ');
  return (
    `M${at(outer, from)}A${outer} ${outer} 0 0 1 ${at(outer, to)}` +
    `L${at(inner, to)}A${inner} ${inner} 0 0 0 ${at(inner, from)}Z`
  );
}

/** The corners of a plus; turned by 45 degrees it is a cross. */
export function plus(cx: number, cy: number, arm: number, half: number, turn = 0): Point[] {
  const outline: Point[] = [
    [-half, -arm],
    [half, -arm],
    [half, -half],
    [arm, -half],
    [arm, half],
    [half, half],
    [half, arm],
    [-half, arm],
    [-half, half],
    [-arm, half],
    [-arm, -half],
    [-half, -half],
  ];
  const angle = (turn * Math.PI) / 180;
  return outline.map(([x, y]) => [
    cx + x * Math.cos(angle) - y * Math.sin(angle),
    cy + x * Math.sin(angle) + y * Math.cos(angle),
  ]);
}

export function sparkle(cx: number, cy: number, s: number): string {
  const near = 0.2 * s;
  return (
    `M${cx} ${cy - s}Q${cx + near} ${cy - near} ${cx + s} ${cy}` +
    `Q${cx + near} ${cy + near} ${cx} ${cy + s}` +
    `Q${cx - near} ${cy + near} ${cx - s} ${cy}` +
    `Q${cx - near} ${cy - near} ${cx} ${cy - s}Z`
  );
}

/** A line of the given width through the points, with round ends and joins. */
export function stroke(points: readonly Point[], width: number): string[] {
  const segments = points.slice(1).map(([x1, y1], index) => {
    const [x0, y0] = points[index] ?? [x1, y1];
    const length = Math.hypot(x1 - x0, y1 - y0);
    const nx = (-(y1 - y0) / length) * (width / 2);
    const ny = ((x1 - x0) / length) * (width / 2);
    return polygon([
      [x0 + nx, y0 + ny],
      [x1 + nx, y1 + ny],
      [x1 - nx, y1 - ny],
      [x0 - nx, y0 - ny],
    ]);
  });
  return [...segments, ...points.map(([x, y]) => circle(x, y, width / 2))];
}

export const transposed = ([x0, y0, x1, y1]: Box): Box => [y0, x0, y1, x1];
export const transposedPoints = (points: readonly Point[]) => points.map(([x, y]): Point => [y, x]);
export const mirrored = (points: readonly Point[]) => points.map(([x, y]): Point => [GRID - x, y]);
export const halfTurned = (points: readonly Point[]) =>
  points.map(([x, y]): Point => [GRID - x, GRID - y]);

function corners([x0, y0, x1, y1]: Box): Point[] {
  return [
    [x0, y0],
    [x1, y0],
    [x1, y1],
    [x0, y1],
  ];
}

/** Positive when the points turn clockwise on the screen. */
function twiceTheArea(points: readonly Point[]): number {
  return points.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length] ?? [x, y];
    return sum + (x * nextY - nextX * y);
  }, 0);
}

function round(value: number): number {
  return Math.round(value * 10) / 10;
}
