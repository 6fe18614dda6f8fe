import type { Box, Gradient } from '../scene/shapes.ts';
import { mixColours, withOpacity } from './importedColour.ts';
import { declarationsOf, type ClassStyles } from './importedStyle.ts';
import { inverse, mapPoint, multiply, parseSvgTransform, type Matrix } from './matrix.ts';
import { numberOf, type SvgNode } from './svgNode.ts';

type Stop = Gradient['stops'][number];

/** Where a shape stands: in the drawing from outside, on the board, and how one becomes the other. */
export interface Placement {
  local: Box;
  box: Box;
  matrix: Matrix;
}

/** A gradient as shapes have it: across their box. */
export function importedGradient(
  node: SvgNode,
  placement: Placement,
  classes: ClassStyles,
): Gradient | undefined {
  const stops = stopsOf(node, classes);
  const toGradient = gradientFromBox(node, placement);
  if (stops.length === 0 || !toGradient) return undefined;
  return node.name === 'radialGradient'
    ? radial(node, stops, toGradient)
    : linear(node, stops, toGradient);
}

const unitBox = ({ x, y, w, h }: Box): Matrix => ({ a: w, b: 0, c: 0, d: h, e: x, f: y });

/** From fractions of the shape's box to the places that the gradient names. */
function gradientFromBox(node: SvgNode, { local, box, matrix }: Placement): Matrix | undefined {
  const { gradientUnits, gradientTransform } = node.attributes;
  const units = gradientUnits === 'userSpaceOnUse' ? undefined : unitBox(local);
  const own = parseSvgTransform(gradientTransform);
  const toBoard = multiply(matrix, units ? multiply(units, own) : own);
  const back = inverse(toBoard);
  return back && multiply(back, unitBox(box));
}

/** One colour for where there can be no gradient, as along a line. */
export function middleColour(node: SvgNode, classes: ClassStyles): string {
  const stops = stopsOf(node, classes);
  const [one, other] = [stops[0], stops.at(-1)];
  return one && other ? mixColours(one.color, other.color, 0.5) : 'none';
}

/** A number or a percentage, of the box or of the whole drawing. */
function lengthOf(node: SvgNode, name: string, otherwise: number): number {
  const text = node.attributes[name];
  const number = numberOf(text);
  if (number === undefined) return otherwise;
  return text?.trim().endsWith('%') ? number / 100 : number;
}

function linear(node: SvgNode, stops: Stop[], toGradient: Matrix): Gradient {
  const [x1, y1] = [lengthOf(node, 'x1', 0), lengthOf(node, 'y1', 0)];
  const [dx, dy] = [lengthOf(node, 'x2', 1) - x1, lengthOf(node, 'y2', 0) - y1];
  const square = dx * dx + dy * dy || 1;
  const along = (x: number, y: number) => {
    const at = mapPoint(toGradient, { x, y });
    return ((at.x - x1) * dx + (at.y - y1) * dy) / square;
  };
  const [right, down] = [along(1, 0) - along(0, 0), along(0, 1) - along(0, 0)];
  const speed = Math.hypot(right, down) || 1;
  const middle = along(0.5, 0.5);
  return {
    type: 'linear',
    angle: Math.round((Math.atan2(down, right) * 18_000) / Math.PI) / 100,
    stops: within(stops.map((stop) => ({ ...stop, offset: (stop.offset - middle) / speed + 0.5 }))),
  };
}

function radial(node: SvgNode, stops: Stop[], toGradient: Matrix): Gradient | undefined {
  const back = inverse(toGradient);
  if (!back) return undefined;
  const centre = { x: lengthOf(node, 'cx', 0.5), y: lengthOf(node, 'cy', 0.5) };
  const { x: cx, y: cy } = mapPoint(back, centre);
  const r = lengthOf(node, 'r', 0.5) * Math.sqrt(Math.abs(back.a * back.d - back.b * back.c));
  return { type: 'radial', cx, cy, r, stops };
}

/** Stops outside the box go; at its edges stands the colour that is there. */
function within(stops: Stop[]): Stop[] {
  const inside = stops.filter(({ offset }) => offset >= 0 && offset <= 1);
  const before = stops.findLast(({ offset }) => offset < 0);
  const after = stops.find(({ offset }) => offset > 1);
  const [first, last] = [inside[0] ?? after, inside.at(-1) ?? before];
  return [
    ...(before ? [{ offset: 0, color: first ? mixed(before, first, 0) : before.color }] : []),
    ...inside,
    ...(after ? [{ offset: 1, color: last ? mixed(last, after, 1) : after.color }] : []),
  ];
}

function mixed(from: Stop, to: Stop, at: number): string {
  const way = to.offset - from.offset;
  return mixColours(from.color, to.color, way === 0 ? 0 : (at - from.offset) / way);
}

function stopsOf(node: SvgNode, classes: ClassStyles): Stop[] {
  let least = 0;
  return node.children
    .filter(({ name }) => name === 'stop')
    .map((stop) => {
      const declared = declarationsOf(stop, classes);
      const opacity = numberOf(declared['stop-opacity']) ?? 1;
      least = Math.min(1, Math.max(least, lengthOf(stop, 'offset', 0)));
      return { offset: least, color: withOpacity(declared['stop-color'] ?? '#000000', opacity) };
    });
}
