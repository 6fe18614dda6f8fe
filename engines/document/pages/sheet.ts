import { onImage, type Ground, type Image } from '../../text/paint.ts';

/** What a page is painted on: `scale` of its pixels for one of the page; places count from its left top corner. */
export interface Sheet {
  scale: number;
  width: number;
  height: number;
  ground: Ground;
  /** Those between two of its rows: what is painted there stays within them. */
  rows(first: number, last: number): Sheet;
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
});

/** The part of a sheet between two heights of the page. */
export function rowsOf(sheet: Sheet, from: number, to: number): Sheet & { above: number } {
  const { scale, height } = sheet;
  const first = Math.max(0, Math.min(height, Math.round(from * scale)));
  const last = Math.max(first, Math.min(height, Math.round(to * scale)));
  return { ...sheet.rows(first, last), above: first / scale };
}
