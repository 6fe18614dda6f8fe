/** What a drawing names in place of a colour. */
export type Paint =
  /** Behind the subject, in two tints. */
  | 'back'
  | 'haze'
  /** Sheets, walls, screens. */
  | 'paper'
  /** Lines and edges on them. */
  | 'soft'
  | 'ink'
  /** The main colour, a lighter and a darker one. */
  | 'main'
  | 'light'
  | 'deep'
  /** Stands beside it. */
  | 'other'
  /** Catches the eye, so there is little of it. */
  | 'spark'
  | 'fair'
  | 'tan'
  | 'brown'
  | 'hair'
  /** Lies over a part that is in the shade. */
  | 'shade';

/** How a theme draws. */
export interface Pen {
  paints: Readonly<Record<Paint, string>>;
  /** Corners are as round as drawn at 1, and sharp at 0. */
  corner: number;
  /** Where nothing has an outline, sheets have one: they must show on a slide of their colour, too. */
  edge?: string | undefined;
}

/** A part of a drawing; it becomes SVG with the pen of a theme. */
export type Shape = (pen: Pen) => string;

function fill(paint: Paint, { paints, edge }: Pen): string {
  const colour = `fill="${paints[paint]}"`;
  if (paint === 'shade') return `${colour} stroke="none"`;
  return edge && paint === 'paper' ? `${colour} stroke="${edge}" stroke-width="1.5"` : colour;
}

const short = (value: number) => Math.round(value * 10) / 10;

export const box =
  (paint: Paint, x: number, y: number, w: number, h: number, r = 0): Shape =>
  (pen) => {
    const round = Math.min(short(r * pen.corner), w / 2, h / 2);
    return `<rect x="${x}" y="${y}" width="${w}" height="${h}"${round ? ` rx="${round}"` : ''} ${fill(paint, pen)}/>`;
  };

export const disc =
  (paint: Paint, x: number, y: number, r: number): Shape =>
  (pen) =>
    `<circle cx="${x}" cy="${y}" r="${r}" ${fill(paint, pen)}/>`;

export const oval =
  (paint: Paint, x: number, y: number, rx: number, ry: number): Shape =>
  (pen) =>
    `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${fill(paint, pen)}/>`;

/** An area of any form, as SVG writes paths. */
export const form =
  (paint: Paint, path: string): Shape =>
  (pen) =>
    `<path d="${path}" ${fill(paint, pen)}/>`;

/** A stroke of its own width. */
export const line =
  (paint: Paint, width: number, path: string): Shape =>
  ({ paints }) =>
    `<path d="${path}" fill="none" stroke="${paints[paint]}" stroke-width="${width}"/>`;

export const placed =
  (x: number, y: number, shapes: readonly Shape[], scale = 1, turn = 0): Shape =>
  (pen) => {
    const how = `${turn ? ` rotate(${turn})` : ''}${scale === 1 ? '' : ` scale(${scale})`}`;
    return `<g transform="translate(${x} ${y})${how}">${drawn(shapes, pen)}</g>`;
  };

export const mirrored =
  (x: number, y: number, shapes: readonly Shape[]): Shape =>
  (pen) =>
    `<g transform="translate(${x} ${y}) scale(-1 1)">${drawn(shapes, pen)}</g>`;

export const drawn = (shapes: readonly Shape[], pen: Pen): string =>
  shapes.map((shape) => shape(pen)).join('');

const around = (x: number, y: number, r: number, turn: number) =>
  `${short(x + r * Math.sin(turn))} ${short(y - r * Math.cos(turn))}`;

export function star(paint: Paint, x: number, y: number, r: number, points = 5): Shape {
  const corners = Array.from({ length: 2 * points }, (_, at) =>
    around(x, y, at % 2 ? r * 0.45 : r, (at * Math.PI) / points),
  );
  return form(paint, `M${corners.join('L')}Z`);
}

/** With a hole in its middle. */
export function gear(paint: Paint, x: number, y: number, r: number, teeth: number): Shape {
  const step = (2 * Math.PI) / teeth;
  const corners = Array.from({ length: teeth }, (_, at) => {
    const corner = (radius: number, share: number) => around(x, y, radius, (at + share) * step);
    const [low, high] = [r * 0.8, r];
    return [corner(low, -0.27), corner(high, -0.17), corner(high, 0.17), corner(low, 0.27)];
  });
  const hole = short(r * 0.34);
  const ring = `M${x - hole} ${y}a${hole} ${hole} 0 1 0 ${2 * hole} 0a${hole} ${hole} 0 1 0 ${-2 * hole} 0Z`;
  return form(paint, `M${corners.flat().join('L')}Z${ring}`);
}
