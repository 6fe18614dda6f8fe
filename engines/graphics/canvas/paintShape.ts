import { elementsIn, type Drawn } from '../draw/drawn.ts';
import { drawShape, type Drawing } from '../draw/drawShape.ts';
import { resizedPath } from '../draw/resizedPath.ts';
import type { Box, DvgShape } from '../scene/shapes.ts';
import { boxOfPoints, cornersOf, shapeBounds } from '../shapes/bounds.ts';
import { fillWithGradient, outlineOf } from './outlines.ts';

export type Context = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** Whoever has what a canvas alone cannot draw. */
export interface ShapePainter {
  /** Nothing until it has come. */
  picture(href: string): CanvasImageSource | undefined;
  text(context: Context, drawn: Drawn): void;
}

interface On {
  context: Context;
  shape: DvgShape;
  painter: ShapePainter;
  /** What the look of the shape refers to. */
  parts: ReadonlyMap<string, Drawn>;
}

/** Puts a shape on a canvas as pages and exports show it, since it knows the elements that these are given. */
export function paintShape(
  context: Context,
  given: DvgShape,
  drawing: Drawing,
  painter: ShapePainter,
): void {
  // As it is drawn, a path has its own box.
  const shape = given.kind === 'path' ? resizedPath(given) : given;
  const drawn = drawShape(shape, drawing);
  paint(drawn, { context, shape, painter, parts: new Map(partsIn(drawn)) });
}

function partsIn(drawn: Drawn): [id: string, part: Drawn][] {
  const { id } = drawn.attributes;
  const inner = elementsIn(drawn).flatMap(partsIn);
  return id === undefined ? inner : [[id, drawn], ...inner];
}

function paint(drawn: Drawn, on: On): void {
  const { attributes } = drawn;
  if (drawn.name === 'defs' || attributes['display'] === 'none') return;
  const { context } = on;
  const partOf = (name: string) =>
    on.parts.get(/^url\(#(.*)\)$/.exec(attributes[name] ?? '')?.[1] ?? '');
  const opacity = Number(attributes['opacity'] ?? 1);
  const [filter, mask] = [partOf('filter'), partOf('mask')];
  context.save();
  place(context, attributes['transform']);
  for (const area of elementsIn(partOf('clip-path') ?? NOTHING)) {
    context.clip(outlineOf(area), ruleOf(area, 'clip-rule'));
  }
  if (filter || mask || (opacity < 1 && !isOneThing(drawn))) {
    paintApart(drawn, on, { filter, mask, opacity });
  } else {
    context.globalAlpha *= opacity;
    paintHere(drawn, on);
  }
  context.restore();
}

const NOTHING: Drawn = { name: '', attributes: {}, children: [] };

/** Nothing of it lies over another part, which would show through. */
function isOneThing(drawn: Drawn): boolean {
  const { name, attributes } = drawn;
  if (name === 'text' || name === 'image') return true;
  if (name !== 'g') return [attributes['fill'], attributes['stroke'] ?? 'none'].includes('none');
  const parts = elementsIn(drawn).filter((part) => part.name !== 'defs');
  return parts.length === 1 && parts.every(isOneThing);
}

function place(context: Context, transform = ''): void {
  for (const [, name, numbers = ''] of transform.matchAll(/(\w+)\(([^)]*)\)/g)) {
    const [a = 0, b = 0, c = 0] = numbers.split(' ').map(Number);
    if (name === 'translate') context.translate(a, b);
    else if (name === 'scale') context.scale(a, b);
    else {
      context.translate(b, c);
      context.rotate((a * Math.PI) / 180);
      context.translate(-b, -c);
    }
  }
}

interface Apart {
  filter: Drawn | undefined;
  mask: Drawn | undefined;
  opacity: number;
}

/** On a sheet of its own first, so that all of it together is shaded, masked or lets the ground through. */
function paintApart(drawn: Drawn, on: On, { filter, mask, opacity }: Apart): void {
  const { context } = on;
  const matrix = context.getTransform();
  const scale = Math.sqrt(Math.abs(matrix.a * matrix.d - matrix.b * matrix.c));
  const shadow = filter && elementsIn(filter)[0]?.attributes;
  const [dx, dy, blur] = [shadow?.['dx'], shadow?.['dy'], shadow?.['stdDeviation']].map((value) =>
    Number(value ?? 0),
  );
  const reach = shadow ? (Math.hypot(dx ?? 0, dy ?? 0) + 3 * (blur ?? 0)) * scale : 0;
  const area = pixelsOf(regionOf(filter ?? mask, on.shape), matrix, context.canvas, reach);
  if (area.w <= 0 || area.h <= 0) return;
  const sheet = new OffscreenCanvas(area.w, area.h).getContext('2d');
  if (!sheet) return;
  sheet.setTransform(new DOMMatrix([1, 0, 0, 1, -area.x, -area.y]).multiply(matrix));
  const onSheet = { ...on, context: sheet };
  // What is half transparent does not let its own shadow through.
  if (shadow && opacity < 1) paintApart(drawn, onSheet, { filter, mask, opacity: 1 });
  else paintHere(drawn, onSheet);
  if (mask) {
    // A mask is white, and black where nothing shows.
    sheet.globalCompositeOperation = 'destination-out';
    for (const hole of elementsIn(mask).slice(1)) paintHere(hole, onSheet);
  }
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.globalAlpha *= opacity;
  if (shadow && opacity === 1) {
    const { a, b, c, d } = matrix;
    context.shadowColor = shadow['flood-color'] ?? 'black';
    context.shadowBlur = 2 * (blur ?? 0) * scale;
    context.shadowOffsetX = (dx ?? 0) * a + (dy ?? 0) * c;
    context.shadowOffsetY = (dx ?? 0) * b + (dy ?? 0) * d;
  }
  context.drawImage(sheet.canvas, area.x, area.y);
}

/** Where something can show, in the coordinates of the shape. */
function regionOf(part: Drawn | undefined, shape: DvgShape): Box {
  if (part) {
    const [x = 0, y = 0, w = 0, h = 0] = ['x', 'y', 'width', 'height'].map((name) =>
      Number(part.attributes[name] ?? 0),
    );
    return { x, y, w, h };
  }
  const { x, y, w, h } = boxOf(shape);
  const margin = 4 * shape.strokeWidth + 10;
  return { x: x - margin, y: y - margin, w: w + 2 * margin, h: h + 2 * margin };
}

const boxOf = (shape: DvgShape) => (shape.kind === 'path' ? shape.bbox : shapeBounds(shape));

function pixelsOf(
  region: Box,
  matrix: DOMMatrix,
  canvas: { width: number; height: number },
  reach: number,
): Box {
  const box = boxOfPoints(cornersOf(region).map((corner) => matrix.transformPoint(corner)));
  const left = Math.floor(Math.max(box.x, -reach));
  const top = Math.floor(Math.max(box.y, -reach));
  const right = Math.ceil(Math.min(box.x + box.w, canvas.width + reach));
  const bottom = Math.ceil(Math.min(box.y + box.h, canvas.height + reach));
  return { x: left, y: top, w: right - left, h: bottom - top };
}

function paintHere(drawn: Drawn, on: On): void {
  const { context, painter } = on;
  const { name, attributes } = drawn;
  if (name === 'g') for (const part of elementsIn(drawn)) paint(part, on);
  else if (name === 'text') painter.text(context, drawn);
  else if (name === 'image') {
    const picture = painter.picture(attributes['href'] ?? '');
    const [x = 0, y = 0, w = 0, h = 0] = ['x', 'y', 'width', 'height'].map((name) =>
      Number(attributes[name]),
    );
    context.imageSmoothingQuality = 'high';
    if (picture) context.drawImage(picture, x, y, w, h);
  } else paintOutline(drawn, on);
}

function paintOutline(drawn: Drawn, { context, parts, shape }: On): void {
  const { name, attributes } = drawn;
  const { fill = name === 'line' ? 'none' : 'black', stroke = 'none' } = attributes;
  const path = outlineOf(drawn);
  const rule = ruleOf(drawn, 'fill-rule');
  const gradient = parts.get(/^url\(#(.*)\)$/.exec(fill)?.[1] ?? '');
  if (gradient) fillWithGradient(context, path, rule, gradient, boxOf(shape));
  else if (fill !== 'none') {
    // What is no colour counts as black.
    context.fillStyle = 'black';
    context.fillStyle = fill;
    context.fill(path, rule);
  }
  const width = Number(attributes['stroke-width'] ?? 1);
  if (stroke === 'none' || width <= 0) return;
  context.strokeStyle = 'black';
  context.strokeStyle = stroke;
  context.lineWidth = width;
  context.lineCap = attributes['stroke-linecap'] === 'round' ? 'round' : 'butt';
  context.lineJoin = attributes['stroke-linejoin'] === 'round' ? 'round' : 'miter';
  context.miterLimit = 4;
  context.setLineDash(
    (attributes['stroke-dasharray'] ?? '')
      .split(/[\s,]+/)
      .filter(Boolean)
      .map(Number),
  );
  context.stroke(path);
}

const ruleOf = ({ attributes }: Drawn, name: 'fill-rule' | 'clip-rule') =>
  attributes[name] === 'evenodd' ? 'evenodd' : 'nonzero';
