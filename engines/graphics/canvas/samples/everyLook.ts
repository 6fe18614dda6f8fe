import type { DvgShape } from '../../scene/shapes.ts';

const look = { fill: '#f4b942', stroke: '#233d4d', strokeWidth: 4 };
const shadow = { dx: 6, dy: 10, blur: 3, color: '#00000080' };
const stops = [
  { offset: 0, color: '#ff0000' },
  { offset: 0.4, color: '#ffffff' },
  { offset: 1, color: '#0000ff' },
];
const area = { w: 120, h: 70 };
const star = { d: 'M50 0L80 90L0 35L100 35L20 90Z', bbox: { x: 0, y: 0, w: 100, h: 90 } };

/** Shapes with all that they can look like but letters, in rows of five on a board of 800 by 600. */
export function everyLook(picture: string): DvgShape[] {
  const image = { kind: 'image', href: picture, ...area, fill: 'none', stroke: 'none' } as const;
  const path = { kind: 'path', ...star, sx: 1, sy: 1, tx: 0, ty: 0, ...look } as const;
  const rect = { kind: 'rect', ...area, ...look } as const;
  const round = { kind: 'ellipse', rx: 60, ry: 35, ...look } as const;
  const make: ((id: string, x: number, y: number) => DvgShape)[] = [
    (id, x, y) => ({ id, ...rect, x, y, rx: 20, rotation: 20 }),
    (id, x, y) => ({ id, ...rect, x, y, opacity: 0.5, shadow }),
    (id, x, y) => ({ id, ...rect, x, y, strokeAlign: 'inside', strokeWidth: 10, opacity: 0.4 }),
    (id, x, y) => ({ id, ...rect, x, y, strokeAlign: 'outside', strokeWidth: 8, rx: 12 }),
    (id, x, y) => ({ id, ...rect, x, y, gradient: { type: 'linear', stops, angle: 30 } }),
    (id, x, y) => ({
      id,
      ...round,
      cx: x + 60,
      cy: y + 35,
      gradient: { type: 'radial', stops, cx: 0.3 },
    }),
    (id, x, y) => ({ id, ...round, cx: x + 60, cy: y + 35, dash: 'dashed', fill: 'none' }),
    (id, x, y) => ({ id, ...path, tx: x, ty: y, fillRule: 'evenodd', rotation: 45 }),
    (id, x, y) => ({
      id,
      ...path,
      tx: x,
      ty: y,
      sx: 1.2,
      sy: 0.7,
      shadow,
      gradient: { type: 'linear', stops },
    }),
    (id, x, y) => ({ id, ...path, tx: x, ty: y, strokeAlign: 'outside', strokeWidth: 6 }),
    (id, x, y) => ({
      id,
      kind: 'line',
      x1: x,
      y1: y,
      x2: x + 110,
      y2: y + 60,
      ...look,
      dash: 'dotted',
    }),
    (id, x, y) => ({
      id,
      kind: 'arrow',
      x1: x,
      y1: y,
      x2: x + 110,
      y2: y + 60,
      ...look,
      opacity: 0.5,
    }),
    (id, x, y) => ({ id, kind: 'pen', points: zigzag(x, y), ...look, strokeWidth: 9 }),
    (id, x, y) => ({ id, ...image, x, y, strokeWidth: 0, rotation: -15, shadow }),
    (id, x, y) => ({
      id,
      ...image,
      x,
      y,
      strokeWidth: 0,
      crop: { x: 0.5, y: 0.25, w: 0.5, h: 0.5 },
    }),
    (id, x, y) => ({
      id,
      ...image,
      x,
      y,
      strokeWidth: 0,
      erase: [rubbed, { pts: [{ x: 0.8, y: 0.3 }], w: 0.2 }],
    }),
    (id, x, y) => ({ id, ...image, x, y, strokeWidth: 0, href: 'current/gone.png' }),
    (id, x, y) => ({ id, ...rect, x, y, hidden: true }),
  ];
  return make.map((one, at) => one(`s${at}`, 20 + (at % 5) * 155, 25 + Math.floor(at / 5) * 145));
}

const rubbed = {
  pts: [
    { x: 0, y: 0 },
    { x: 0.7, y: 1 },
  ],
  w: 0.15,
};
const zigzag = (x: number, y: number) => [
  { x, y },
  { x: x + 40, y: y + 60 },
  { x: x + 80, y: y + 5 },
  { x: x + 110, y: y + 50 },
];
