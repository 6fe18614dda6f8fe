import { mix, onImage, type Colour, type Ground, type Image } from '../../text/paint.ts';
import type { Box } from './frames.ts';

/** What a page is painted on: `scale` of its pixels for one of the page; places count from its left top corner. */
export interface Sheet {
  scale: number;
  width: number;
  height: number;
  ground: Ground;
  /** Those between two of its rows: what is painted there stays within them. */
  rows(first: number, last: number): Sheet;
  /** What is painted on a sheet as large as the box lies there, turned around its middle. */
  turned(box: Box, degrees: number, paint: (sheet: Sheet) => void): void;
}

const PAPER = 255;

/** A page as red, green, blue and opacity. */
export function blankPage(
  width: number,
  height: number,
  scale: number,
): Sheet & { pixels: Uint8Array } {
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) };
  const pixels = new Uint8Array(size.width * size.height * 4).fill(PAPER);
  return { ...sheetOver({ ...size, pixels }, scale), pixels };
}

const sheetOver = (image: Image, scale: number): Sheet => ({
  scale,
  width: image.width,
  height: image.height,
  ground: onImage(image),
  rows(first, last) {
    const { width, pixels } = image;
    const rows = pixels.subarray(first * width * 4, last * width * 4);
    return sheetOver({ width, height: last - first, pixels: rows }, scale);
  },
  turned({ x, y, w, h }, degrees, paint) {
    const [width, height] = [Math.ceil(w * scale), Math.ceil(h * scale)];
    const own = { width, height, pixels: new Uint8Array(width * height * 4) };
    paint(sheetOver(own, scale));
    layTurned(image, own, { x: (x + w / 2) * scale, y: (y + h / 2) * scale, degrees });
  },
});

/** Lays an image over another one, with its middle at a point. */
function layTurned(
  image: Image,
  own: Image,
  { x, y, degrees }: { x: number; y: number; degrees: number },
): void {
  const angle = (degrees * Math.PI) / 180;
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  const reach = {
    x: (Math.abs(own.width * cos) + Math.abs(own.height * sin)) / 2,
    y: (Math.abs(own.width * sin) + Math.abs(own.height * cos)) / 2,
  };
  const [left, right] = [Math.floor(x - reach.x), Math.ceil(x + reach.x)];
  const [top, bottom] = [Math.floor(y - reach.y), Math.ceil(y + reach.y)];
  for (let row = Math.max(0, top); row < Math.min(image.height, bottom); row += 1) {
    for (let column = Math.max(0, left); column < Math.min(image.width, right); column += 1) {
      const [across, down] = [column + 0.5 - x, row + 0.5 - y];
      const colour = colourAt(
        own,
        across * cos + down * sin + own.width / 2 - 0.5,
        down * cos - across * sin + own.height / 2 - 0.5,
      );
      if (colour) mix(image.pixels, (row * image.width + column) * 4, colour, 255);
    }
  }
}

/** Between four pixels, each counts as much as it is near. */
function colourAt({ pixels, width, height }: Image, x: number, y: number): Colour | undefined {
  const [left, top] = [Math.floor(x), Math.floor(y)];
  let [red, green, blue, alpha] = [0, 0, 0, 0];
  for (const row of [top, top + 1]) {
    for (const column of [left, left + 1]) {
      if (row < 0 || column < 0 || row >= height || column >= width) continue;
      const at = (row * width + column) * 4;
      const near = (1 - Math.abs(x - column)) * (1 - Math.abs(y - row)) * (pixels[at + 3] ?? 0);
      red += (pixels[at] ?? 0) * near;
      green += (pixels[at + 1] ?? 0) * near;
      blue += (pixels[at + 2] ?? 0) * near;
      alpha += near;
    }
  }
  return alpha > 0.5 ? [red / alpha, green / alpha, blue / alpha, alpha] : undefined;
}

/** The part of a sheet between two heights of the page. */
export function rowsOf(sheet: Sheet, from: number, to: number): Sheet & { above: number } {
  const { scale, height } = sheet;
  const first = Math.max(0, Math.min(height, Math.round(from * scale)));
  const last = Math.max(first, Math.min(height, Math.round(to * scale)));
  return { ...sheet.rows(first, last), above: first / scale };
}
