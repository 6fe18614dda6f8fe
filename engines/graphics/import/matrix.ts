import type { Point } from '../scene/shapes.ts';
import { numbersOf } from './svgNode.ts';

/** A point (x, y) goes to (a·x + c·y + e, b·x + d·y + f). */
export interface Matrix {
  a: number;
  b: number;
  c: number;
  d: number;
  e: number;
  f: number;
}

export const IDENTITY: Matrix = { a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 };

/** First the inner one, then the outer. */
export const multiply = (outer: Matrix, inner: Matrix): Matrix => ({
  a: outer.a * inner.a + outer.c * inner.b,
  b: outer.b * inner.a + outer.d * inner.b,
  c: outer.a * inner.c + outer.c * inner.d,
  d: outer.b * inner.c + outer.d * inner.d,
  e: outer.a * inner.e + outer.c * inner.f + outer.e,
  f: outer.b * inner.e + outer.d * inner.f + outer.f,
});

export const mapPoint = ({ a, b, c, d, e, f }: Matrix, { x, y }: Point): Point => ({
  x: a * x + c * y + e,
  y: b * x + d * y + f,
});

const determinant = ({ a, b, c, d }: Matrix) => a * d - b * c;

/** Back again; nothing when everything falls on one line. */
export function inverse(matrix: Matrix): Matrix | undefined {
  const size = determinant(matrix);
  if (Math.abs(size) < 1e-12) return undefined;
  const { a, b, c, d, e, f } = matrix;
  return {
    a: d / size,
    b: -b / size,
    c: -c / size,
    d: a / size,
    e: (c * f - d * e) / size,
    f: (b * e - a * f) / size,
  };
}

/** How much longer lines get, on the whole. */
export const scaleOf = (matrix: Matrix) => Math.sqrt(Math.abs(determinant(matrix)));

/** What a "transform" asks for; functions that are not known here are passed over. */
export function parseSvgTransform(text = ''): Matrix {
  let matrix = IDENTITY;
  for (const [, name = '', given] of text.matchAll(
    /(translate|scale|rotate|matrix)\s*\(([^)]*)\)/g,
  )) {
    matrix = multiply(matrix, stepOf(name, numbersOf(given)));
  }
  return matrix;
}

function stepOf(name: string, numbers: readonly number[]): Matrix {
  const [first, second] = numbers;
  if (name === 'translate') return { ...IDENTITY, e: first ?? 0, f: second ?? 0 };
  if (name === 'scale') return { ...IDENTITY, a: first ?? 1, d: second ?? first ?? 1 };
  if (name === 'rotate') {
    const angle = ((first ?? 0) * Math.PI) / 180;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    return { ...IDENTITY, a: cos, b: sin, c: -sin, d: cos };
  }
  const [a, b, c, d, e, f] = numbers;
  return a === undefined ||
    b === undefined ||
    c === undefined ||
    d === undefined ||
    e === undefined ||
    f === undefined
    ? IDENTITY
    : { a, b, c, d, e, f };
}
