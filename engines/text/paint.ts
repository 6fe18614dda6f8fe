import type { Stroke } from '../fonts/fontFile.ts';
import type { Outline } from './font.ts';
import { fillOutline, type Mask } from './glyphMask.ts';
import type { Box, Line } from './layout.ts';
import { spaced, type Piece } from './pieces.ts';
import type { Style } from './styledText.ts';

/** Bytes of red, green, blue and opacity, row by row; colours are not multiplied by it. */
export interface Image {
  pixels: Uint8Array | Uint8ClampedArray;
  width: number;
  height: number;
}

export type Colour = readonly [red: number, green: number, blue: number, alpha: number];

export interface Edges {
  left: number;
  right: number;
  /** Whole rows. */
  top: number;
  bottom: number;
}

/** What text is put on: an image, or paper, on which letters remain letters. */
export interface Ground {
  /** Of a blank, which shows nothing, whoever searches the paper needs to know. */
  letters(piece: Piece, x: number, baseline: number, colour: Colour): void;
  /** Covers what is there. */
  rectangle(colour: Colour, edges: Edges): void;
}

export const onImage = (image: Image): Ground => ({
  letters(piece, x, baseline, colour) {
    if (piece.kind === 'letters') paintGlyphs(image, piece, x, baseline, colour);
  },
  rectangle: (colour, edges) => fillRectangle(image, colour, edges),
});

/** Paints lines whose text begins at a point of the ground. */
export function paintLines(
  ground: Ground,
  lines: readonly Line[],
  left: number,
  top: number,
): void {
  for (const line of lines) {
    for (const box of line.boxes) paintHighlight(ground, line, box, left, top);
    // On whole rows, letters are as sharp as they can be.
    const baseline = Math.round(top + line.baseline);
    const below = underlines(line);
    for (const box of line.boxes) paintBox(ground, box, left + box.x, baseline, below);
  }
}

function paintHighlight(ground: Ground, line: Line, box: Box, left: number, top: number): void {
  const colour = highlightOf(box.piece.style.highlight);
  if (!colour || box.hangs) return;
  const y = top + line.top;
  ground.rectangle(colour, {
    left: left + box.x,
    right: left + box.x + box.width,
    top: Math.round(y),
    bottom: Math.round(y + line.height),
  });
}

/** Letters of several fonts with one look have one line under them. */
function underlines({ boxes }: Line): ReadonlyMap<Style, Stroke> {
  const lowest = new Map<Style, Stroke>();
  for (const { piece } of boxes) {
    const { style, face, scale } = piece;
    if (!style.underline) continue;
    const { at, thick } = face.font.facts.underline;
    const known = lowest.get(style);
    if (!known || at * scale < known.at)
      lowest.set(style, { at: at * scale, thick: thick * scale });
  }
  return lowest;
}

function paintBox(
  ground: Ground,
  box: Box,
  x: number,
  baseline: number,
  below: ReadonlyMap<Style, Stroke>,
): void {
  const { piece, width, leader } = box;
  const { style, face, scale, kind } = piece;
  const colour = colourOf(style.colour) ?? INK;
  const shift = Math.round(raise(piece));
  if (leader && kind === 'tab') paintLeader(ground, box, x, baseline);
  if (kind === 'letters' || (kind === 'blank' && !box.hangs))
    ground.letters(piece, x, baseline - shift, colour);
  const facts = face.font.facts.strike;
  const strike = { at: facts.at * scale, thick: facts.thick * scale };
  const underline = below.get(style);
  const across = ({ at, thick }: Stroke, higher = 0) => {
    const height = Math.max(1, Math.round(thick));
    const middle = baseline - shift - at - higher;
    const top = Math.round(middle - height / 2);
    ground.rectangle(colour, { left: x, right: x + width, top, bottom: top + height });
  };
  if (box.hangs) return;
  if (underline) across(underline);
  if (style.strike === 1) across(strike);
  if (style.strike === 2) {
    const apart = Math.max(1, strike.thick);
    across(strike, apart);
    across(strike, -apart);
  }
}

/** Raised and lowered text comes in its small size; its place follows from that of the text around it. */
function raise({ style }: Piece): number {
  return style.raised === 1 ? style.size * 0.5 : style.raised === 2 ? style.size * -0.22 : 0;
}

function paintGlyphs(image: Image, piece: Piece, x: number, baseline: number, ink: Colour): void {
  const { shaped, scale, face, style } = piece;
  let pen = x;
  for (let order = 0; order < shaped.glyphs.length; order += 1) {
    const glyph = shaped.glyphs[order] ?? 0;
    const left = pen + (shaped.rights[order] ?? 0) * scale;
    const y = baseline - Math.round((shaped.ups[order] ?? 0) * scale);
    const layers = face.font.layers(glyph);
    if (layers.length === 0) {
      paintOutline(image, piece, { outline: face.font.outline(glyph), left, y, colour: ink });
    }
    for (const { outline, colour = ink } of layers) {
      paintOutline(image, piece, { outline, left, y, colour });
    }
    pen += (shaped.advances[order] ?? 0) * scale;
    if (shaped.clusters[order] !== shaped.clusters[order + 1]) pen += style.spacing;
  }
}

interface Drawn {
  outline: Outline;
  left: number;
  y: number;
  colour: Colour;
}

/** Letters stand on quarters of pixels, so that each is filled four times at most. */
const STEPS = 4;
const masks = new WeakMap<Outline, Map<string, Mask | undefined>>();

function paintOutline(image: Image, { face, scale }: Piece, drawn: Drawn): void {
  const { outline, left, y, colour } = drawn;
  const steps = Math.round(left * STEPS);
  const column = Math.floor(steps / STEPS);
  const right = (steps - column * STEPS) / STEPS;
  const slant = face.slant ? 0.2 : 0;
  const key = `${scale} ${right} ${slant}`;
  let known = masks.get(outline);
  if (!known) masks.set(outline, (known = new Map()));
  if (!known.has(key)) {
    if (known.size > MOST_SIZES) known.clear();
    const placing = { scale, right, slant };
    const isDrawn = !(outline instanceof Float32Array);
    known.set(key, isDrawn ? outline.draw(placing) : fillOutline(outline, placing));
  }
  const mask = known.get(key);
  if (!mask) return;
  blend(image, mask, column, y, colour);
  // A family without a bold face is drawn a little to the side once more.
  if (face.thicken) {
    const aside = Math.max(1, Math.round(scale * face.font.facts.unitsPerEm * 0.03));
    blend(image, mask, column + aside, y, colour);
  }
}

const MOST_SIZES = 32;

function blend(image: Image, mask: Mask, x: number, y: number, colour: Colour): void {
  const { width, height, cover, colours } = mask;
  const { pixels } = image;
  const [red, green, blue, alpha] = colour;
  const [left, top] = [x + mask.left, y + mask.top];
  for (let row = Math.max(0, -top); row < height && top + row < image.height; row += 1) {
    let at = ((top + row) * image.width + left) * 4;
    for (let column = 0; column < width; column += 1, at += 4) {
      const pixel = row * width + column;
      const covered = cover[pixel] ?? 0;
      if (covered === 0 || left + column < 0 || left + column >= image.width) continue;
      if (colours) mix(pixels, at, colourAt(colours, pixel), covered);
      else if (pixels[at + 3] === 0) {
        // Nearly all letters stand on nothing, and there are many pixels.
        pixels[at] = red;
        pixels[at + 1] = green;
        pixels[at + 2] = blue;
        pixels[at + 3] = Math.round((covered * alpha) / 255);
      } else mix(pixels, at, colour, covered);
    }
  }
}

const colourAt = (colours: Uint8ClampedArray, pixel: number): Colour => {
  const [red = 0, green = 0, blue = 0] = colours.subarray(pixel * 4, pixel * 4 + 3);
  return [red, green, blue, 255];
};

/** Lays a colour over a pixel. */
export function mix(
  pixels: Image['pixels'],
  at: number,
  [red, green, blue, alpha]: Colour,
  covered: number,
): void {
  const above = (covered * alpha) / 255;
  const below = pixels[at + 3] ?? 0;
  if (above >= 255 || below === 0) {
    pixels[at] = red;
    pixels[at + 1] = green;
    pixels[at + 2] = blue;
    pixels[at + 3] = Math.round(above);
    return;
  }
  const rest = (below * (255 - above)) / 255;
  const whole = above + rest;
  const joined = (one: number, place: number) =>
    Math.round((one * above + (pixels[place] ?? 0) * rest) / whole);
  pixels[at] = joined(red, at);
  pixels[at + 1] = joined(green, at + 1);
  pixels[at + 2] = joined(blue, at + 2);
  pixels[at + 3] = Math.round(whole);
}

/** On whole pixels: two that touch must not show a seam. */
function fillRectangle(
  { pixels, width, height }: Image,
  [red, green, blue]: Colour,
  { left, right, top, bottom }: Edges,
): void {
  const [first, last] = [Math.max(0, Math.round(left)), Math.min(width, Math.round(right))];
  for (let row = Math.max(0, top); row < Math.min(bottom, height); row += 1) {
    for (let at = (row * width + first) * 4; at < (row * width + last) * 4; at += 4) {
      pixels[at] = red;
      pixels[at + 1] = green;
      pixels[at + 2] = blue;
      pixels[at + 3] = 255;
    }
  }
}

/** Fills a tab with signs that stand under each other in all lines. */
function paintLeader(ground: Ground, { piece, width, leader }: Box, x: number, baseline: number) {
  const { face, scale, style } = piece;
  const options = { rightToLeft: false, before: '', after: '', language: '', ligatures: false };
  const shaped = face.font.shape(leader, options);
  const step = shaped.width * scale + spaced(shaped) * style.spacing;
  if (step <= 0) return;
  const sign: Piece = { ...piece, kind: 'letters', text: leader, shaped, width: step };
  const colour = colourOf(style.colour) ?? INK;
  for (let at = Math.ceil(x / step) * step; at + step <= x + width; at += step) {
    ground.letters(sign, at, baseline, colour);
  }
}

const INK: Colour = [0, 0, 0, 255];

export function colourOf(digits: string): Colour | undefined {
  const found = /^#?([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(digits);
  if (!found) return undefined;
  const [red = 0, green = 0, blue = 0] = found.slice(1).map((part) => Number.parseInt(part, 16));
  return [red, green, blue, 255];
}

/** The names that documents have for the colours of their marker pens. */
const MARKERS: Readonly<Record<string, string>> = {
  yellow: 'ffff00',
  green: '00ff00',
  cyan: '00ffff',
  magenta: 'ff00ff',
  blue: '0000ff',
  red: 'ff0000',
  darkBlue: '000080',
  darkCyan: '008080',
  darkGreen: '008000',
  darkMagenta: '800080',
  darkRed: '800000',
  darkYellow: '808000',
  darkGray: '808080',
  lightGray: 'c0c0c0',
  black: '000000',
  white: 'ffffff',
};

const highlightOf = (written: string) => colourOf(MARKERS[written] ?? written);
