import svgpath from 'svgpath';
import { flattenSubpath, subpathBounds } from '../paths/path.ts';
import { parsePathData } from '../paths/pathData.ts';
import type { Box, DvgShape, ImageShape, PenShape, Point, TextShape } from '../scene/shapes.ts';
import { shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';
import { withOpacity } from './importedColour.ts';
import { importedGradient, middleColour } from './importedGradient.ts';
import {
  declarationsOf,
  importedStyle,
  type ClassStyles,
  type ImportStyle,
} from './importedStyle.ts';
import { mapPoint, multiply, parseSvgTransform, scaleOf, type Matrix } from './matrix.ts';
import { numberOf, numbersOf, type SvgNode } from './svgNode.ts';

/** What elements refer to. */
export interface Known {
  classes: ClassStyles;
  byId: ReadonlyMap<string, SvgNode>;
  newId(): string;
}

/** Adds the shapes that an element draws, with everything within it, to a list. */
export function importSvgElement(
  node: SvgNode,
  parentMatrix: Matrix,
  parentStyle: ImportStyle,
  known: Known,
  shapes: DvgShape[],
): void {
  const style = importedStyle(node, parentStyle, known.classes);
  if (declarationsOf(node, known.classes)['display'] === 'none') return;
  const matrix = multiply(parentMatrix, parseSvgTransform(node.attributes['transform']));
  if (node.name === 'svg' || node.name === 'g') {
    for (const child of node.children) importSvgElement(child, matrix, style, known, shapes);
    return;
  }
  if (['hidden', 'collapse'].includes(style.inherited['visibility'] ?? '')) return;
  const shape = convert(node, matrix, style, known);
  if (shape) shapes.push(shape);
}

function convert(node: SvgNode, matrix: Matrix, style: ImportStyle, known: Known) {
  switch (node.name) {
    case 'polyline':
    case 'polygon':
      // A line by hand is never filled, and its corners are round.
      return style.fill === 'none' && style.inherited['stroke-linejoin'] === 'round'
        ? importPolyline(node, matrix, style, node.name === 'polygon', known.newId())
        : importArea(node, matrix, style, known);
    case 'rect':
    case 'circle':
    case 'ellipse':
    case 'line':
    case 'path':
      return importArea(node, matrix, style, known);
    case 'text':
      return importText(node, matrix, style, known.newId());
    case 'image':
      return importImage(node, matrix, style, known.newId());
    default:
      return undefined;
  }
}

export function importPolyline(
  node: SvgNode,
  matrix: Matrix,
  style: ImportStyle,
  isClosed: boolean,
  id: string,
): PenShape | undefined {
  const numbers = numbersOf(node.attributes['points']);
  if (numbers.length < 4) return undefined;
  const points: Point[] = [];
  for (let at = 0; at + 1 < numbers.length; at += 2) {
    points.push(mapPoint(matrix, { x: numbers[at] ?? 0, y: numbers[at + 1] ?? 0 }));
  }
  const [first] = points;
  if (isClosed && first) points.push(first);
  return { id, kind: 'pen', points, ...paintsOf(style, matrix) };
}

/** The outline of an element as the text of a path. */
function outlineOf({ name, attributes }: SvgNode): string {
  const read = (key: string) => numberOf(attributes[key]);
  const [x = 0, y = 0] = [read('x'), read('y')];
  switch (name) {
    case 'rect': {
      const [w = 0, h = 0] = [read('width'), read('height')];
      const rx = Math.min(read('rx') ?? read('ry') ?? 0, w / 2);
      const ry = Math.min(read('ry') ?? read('rx') ?? 0, h / 2);
      if (w <= 0 || h <= 0) return '';
      if (rx <= 0 || ry <= 0) return `M${x} ${y}h${w}v${h}h${-w}z`;
      const corner = (dx: number, dy: number) => `a${rx} ${ry} 0 0 1 ${dx} ${dy}`;
      const [across, down] = [w - 2 * rx, h - 2 * ry];
      return `M${x + rx} ${y}h${across}${corner(rx, ry)}v${down}${corner(-rx, ry)}h${-across}${corner(-rx, -ry)}v${-down}${corner(rx, -ry)}z`;
    }
    case 'circle':
    case 'ellipse': {
      const [cx = 0, cy = 0] = [read('cx'), read('cy')];
      const [rx = 0, ry = 0] =
        name === 'circle' ? [read('r'), read('r')] : [read('rx'), read('ry')];
      const half = (dx: number) => `a${rx} ${ry} 0 0 1 ${dx} 0`;
      return rx > 0 && ry > 0 ? `M${cx - rx} ${cy}${half(2 * rx)}${half(-2 * rx)}z` : '';
    }
    case 'line': {
      const [x1 = 0, y1 = 0, x2 = 0, y2 = 0] = ['x1', 'y1', 'x2', 'y2'].map(read);
      return `M${x1} ${y1}L${x2} ${y2}`;
    }
    case 'polyline':
    case 'polygon': {
      const [a, b, ...rest] = numbersOf(attributes['points']);
      const even = rest.slice(0, rest.length - (rest.length % 2));
      if (a === undefined || b === undefined || even.length === 0) return '';
      return `M${a} ${b}L${even.join(' ')}${name === 'polygon' ? 'z' : ''}`;
    }
    default:
      return attributes['d'] ?? '';
  }
}

/** Everything with an outline. What stands upright stays a rectangle or an ellipse, which are easier to change. */
function importArea(
  node: SvgNode,
  matrix: Matrix,
  style: ImportStyle,
  known: Known,
): DvgShape | undefined {
  const text = outlineOf(node);
  const { a, b, c, d, e, f } = matrix;
  const data = svgpath(text).matrix([a, b, c, d, e, f]).abs().unarc().round(3).toString();
  const subpaths = parsePathData(data);
  if (subpaths.length === 0) return undefined;
  const bbox = subpathBounds(subpaths);
  const lineGradient = gradientNamed(style.stroke, known);
  const stroke = lineGradient ? middleColour(lineGradient, known.classes) : style.stroke;
  const paints = paintsOf({ ...style, stroke }, matrix);
  const [line, ...others] = subpaths;
  // Lines by hand are those of ours that have round ends.
  if (line && others.length === 0 && !line.closed && isRoundLine(style)) {
    const points = flattenSubpath(line).map(([x, y]) => ({ x, y }));
    return { id: known.newId(), kind: 'pen', points, ...paints };
  }
  const gradientNode = gradientNamed(style.fill, known);
  const local = () => subpathBounds(parsePathData(svgpath(text).abs().unarc().toString()));
  const gradient =
    gradientNode &&
    importedGradient(gradientNode, { local: local(), box: bbox, matrix }, known.classes);
  const look = { ...paints, ...(gradient && { gradient }) };
  const shape = uprightShape(node, matrix, bbox);
  if (shape) return { id: known.newId(), ...shape, ...look };
  const fillRule = style.inherited['fill-rule'];
  return {
    id: known.newId(),
    kind: 'path',
    d: data,
    bbox,
    tx: 0,
    ty: 0,
    sx: 1,
    sy: 1,
    ...look,
    ...(fillRule === 'evenodd' && { fillRule }),
  };
}

function gradientNamed(paint: string, { byId }: Known): SvgNode | undefined {
  const [, id] = /^url\(\s*["']?#([^"')]+)["']?\s*\)/.exec(paint) ?? [];
  return id === undefined ? undefined : byId.get(id);
}

const isRoundLine = ({ fill, inherited }: ImportStyle) =>
  fill === 'none' && inherited['stroke-linecap'] === 'round';

function uprightShape({ name, attributes }: SvgNode, { a, b, c, d }: Matrix, box: Box) {
  if (b !== 0 || c !== 0 || a <= 0 || d <= 0) return undefined;
  const { x, y, w, h } = box;
  if (name === 'circle' || name === 'ellipse') {
    return { kind: 'ellipse' as const, cx: x + w / 2, cy: y + h / 2, rx: w / 2, ry: h / 2 };
  }
  const { rx, ry = rx } = attributes;
  if (name !== 'rect' || (rx ?? ry) !== ry || (rx !== undefined && a !== d)) return undefined;
  const radius = (numberOf(ry) ?? 0) * a;
  return { kind: 'rect' as const, x, y, w, h, ...(radius > 0 && { rx: radius }) };
}

/** How a shape is painted. Where one colour alone is seen through, the shape is. */
function paintsOf({ fill, stroke, strokeWidth, opacity, inherited }: ImportStyle, matrix: Matrix) {
  const read = (name: string) => Math.min(1, Math.max(0, numberOf(inherited[name]) ?? 1));
  const [filled, lined] = [read('fill-opacity'), read('stroke-opacity')];
  const [hasFill, hasStroke] = [fill !== 'none', stroke !== 'none'];
  const shared = !hasStroke ? filled : hasFill ? 1 : lined;
  const whole = Math.round(opacity * shared * 1000) / 1000;
  const dash = dashOf(inherited['stroke-dasharray'], strokeWidth);
  return {
    fill: withOpacity(fill, filled / (shared || 1)),
    stroke: withOpacity(stroke, lined / (hasStroke ? shared || 1 : 1)),
    strokeWidth: hasStroke ? Math.round(strokeWidth * scaleOf(matrix) * 1000) / 1000 : 0,
    ...(whole < 1 && { opacity: whole }),
    ...(dash && hasStroke && { dash }),
  };
}

/** The one of our kinds of lines that comes nearest. */
function dashOf(text: string | undefined, width: number): string | undefined {
  const [first, , third] = numbersOf(text);
  if (first === undefined) return undefined;
  if (third !== undefined && third !== first) return 'dashdot';
  return first <= 2 * width ? 'dotted' : 'dashed';
}

function importText(
  node: SvgNode,
  matrix: Matrix,
  style: ImportStyle,
  id: string,
): TextShape | undefined {
  const text = lettersOf(node).replace(/\s+/g, ' ').trim();
  const { inherited } = style;
  const fontSize = (numberOf(inherited['font-size']) ?? 16) * scaleOf(matrix);
  if (text === '' || !(fontSize > 0)) return undefined;
  const [x = 0, y = 0] = ['x', 'y'].map((name) => numberOf(node.attributes[name]));
  const at = mapPoint(matrix, { x, y });
  const weight = inherited['font-weight'] ?? '';
  const align = { middle: 'center', end: 'right' }[inherited['text-anchor'] ?? ''];
  // Wide enough for any letters: it only says where their middle or their end is.
  const wrapWidth = text.length * fontSize * 1.5;
  const shift = align === 'center' ? wrapWidth / 2 : align === 'right' ? wrapWidth : 0;
  const shape: TextShape = {
    id,
    kind: 'text',
    x: at.x - shift,
    y: at.y,
    text,
    fontSize,
    fontFamily: inherited['font-family']?.split(',')[0]?.replace(/["']/g, '').trim() ?? '',
    ...((weight === 'bold' || Number(weight) >= 600) && { bold: true }),
    ...(/italic|oblique/.test(inherited['font-style'] ?? '') && { italic: true }),
    ...(align && { align, wrapWidth }),
    ...paintsOf({ ...style, stroke: 'none' }, matrix),
  };
  return turned(shape, matrix, at);
}

const lettersOf = ({ name, text = '', children }: SvgNode): string =>
  name === '#text' ? text : children.map(lettersOf).join('');

/** What may come in as a picture: it is here, and holds no scripts. */
const PICTURE = /^data:image\/(?:png|jpeg|webp);base64,/i;

function importImage(
  node: SvgNode,
  matrix: Matrix,
  style: ImportStyle,
  id: string,
): ImageShape | undefined {
  const { href = node.attributes['xlink:href'] ?? '' } = node.attributes;
  const [x = 0, y = 0, width, height] = ['x', 'y', 'width', 'height'].map((name) =>
    numberOf(node.attributes[name]),
  );
  if (!PICTURE.test(href) || !width || !height) return undefined;
  const at = mapPoint(matrix, { x, y });
  const w = width * Math.hypot(matrix.a, matrix.b);
  const h = height * Math.hypot(matrix.c, matrix.d);
  const { opacity } = style;
  const bare = { fill: 'none', stroke: 'none', strokeWidth: 0, ...(opacity < 1 && { opacity }) };
  const shape = {
    id,
    kind: 'image' as const,
    href: href.replace(/\s+/g, ''),
    ...at,
    w,
    h,
    ...bare,
  };
  return turned(shape, matrix, at);
}

/** Shapes turn about their middle, drawings about where they begin. */
function turned<Shape extends TextShape | ImageShape>(
  shape: Shape,
  { a, b }: Matrix,
  begin: Point,
): Shape {
  const rotation = (Math.atan2(b, a) * 180) / Math.PI;
  if (Math.abs(rotation) < 0.01) return shape;
  const box = shapeBounds(shape);
  const centre = { x: box.x + box.w / 2, y: box.y + box.h / 2 };
  const middle = turnPoint(centre, begin, rotation);
  const [dx, dy] = [middle.x - centre.x, middle.y - centre.y];
  return { ...shape, x: shape.x + dx, y: shape.y + dy, rotation };
}
