import svgpath from 'svgpath';
import type { Box, DvgShape } from '../scene/shapes.ts';
import { shapeBounds } from '../shapes/bounds.ts';
import { pathDataBounds } from './importedBounds.ts';
import { readClassStyles, ROOT_STYLE } from './importedStyle.ts';
import { importSvgElement } from './importSvgElement.ts';
import type { Matrix } from './matrix.ts';
import { rewriteSvg } from './rewriteSvg.ts';
import { numberOf, numbersOf, type SvgNode } from './svgNode.ts';

/** The size of a drawing in pixels, and the part of its plane that it shows. */
export function drawingFrame({ attributes }: SvgNode): { w: number; h: number; view: Box } {
  const [x = 0, y = 0, viewW, viewH] = numbersOf(attributes['viewBox']);
  const read = (text = '') => (text.trim().endsWith('%') ? undefined : numberOf(text));
  const [width, height] = [read(attributes['width']), read(attributes['height'])];
  const ratio = viewW && viewH ? viewW / viewH : undefined;
  const w = width || (height && ratio ? height * ratio : viewW) || 300;
  const h = height || (ratio ? w / ratio : viewH) || 150;
  return { w, h, view: { x, y, w: viewW || w, h: viewH || h } };
}

/** More would make the board slow, and nobody changes them one by one. */
const MOST_SHAPES = 3000;

/** The shapes of a drawing from outside as they stand in `place`. None where it can't be shown by shapes. */
export function importDrawing(root: SvgNode, place: Box, newId: () => string): DvgShape[] {
  const byId = new Map<string, SvgNode>();
  let sheet = '';
  const visit = (node: SvgNode) => {
    const { id } = node.attributes;
    if (id !== undefined && !byId.has(id)) byId.set(id, node);
    if (node.name === 'style') sheet += node.children.map(({ text = '' }) => text).join('');
    node.children.forEach(visit);
  };
  visit(root);
  for (const [id, node] of byId) byId.set(id, withReferred(node, byId));
  const rewritten = rewriteSvg(root, byId);
  if (!rewritten) return [];
  const { view } = drawingFrame(root);
  const scale = Math.min(place.w / view.w, place.h / view.h);
  const matrix: Matrix = {
    a: scale,
    b: 0,
    c: 0,
    d: scale,
    e: place.x + (place.w - view.w * scale) / 2 - view.x * scale,
    f: place.y + (place.h - view.h * scale) / 2 - view.y * scale,
  };
  const shapes: DvgShape[] = [];
  const known = { classes: readClassStyles(sheet), byId, newId };
  importSvgElement(rewritten, matrix, ROOT_STYLE, known, shapes);
  const seen = shapes.filter((shape) => isSeen(shape, place));
  return seen.length > MOST_SHAPES ? [] : seen;
}

/** Gradients may take their stops and their places from others. */
function withReferred(node: SvgNode, byId: ReadonlyMap<string, SvgNode>, depth = 0): SvgNode {
  const { href = node.attributes['xlink:href'] } = node.attributes;
  const other = node.name.endsWith('Gradient') && href ? byId.get(href.slice(1)) : undefined;
  if (!other || depth > 10) return node;
  const { attributes, children } = withReferred(other, byId, depth + 1);
  return {
    ...node,
    attributes: { ...attributes, ...node.attributes },
    children: node.children.some(({ name }) => name === 'stop') ? node.children : children,
  };
}

/** Whether a shape is painted, and stands where the drawing shows it. */
function isSeen(shape: DvgShape, { x, y, w, h }: Box): boolean {
  if (shape.opacity === 0) return false;
  if (shape.kind !== 'image' && shape.fill === 'none' && shape.stroke === 'none') return false;
  const box = shape.kind === 'path' ? pathDataBounds(svgpath(shape.d)) : shapeBounds(shape);
  const reach = shape.strokeWidth + (shape.kind === 'text' ? box.w : 0);
  return (
    box.x - reach < x + w &&
    box.x + box.w + reach > x &&
    box.y - reach < y + h &&
    box.y + box.h + reach > y
  );
}
