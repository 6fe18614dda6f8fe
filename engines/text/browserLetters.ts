import type { Mask, Placing } from './glyphMask.ts';
import { lendBoxes, type Lender } from './lentFont.ts';

type Canvas = OffscreenCanvasRenderingContext2D;

/** The browser's own fonts, as a canvas beside the page draws them; works in workers too. */
export function browserLetters(): Lender {
  const canvas =
    typeof OffscreenCanvas === 'undefined'
      ? null
      : new OffscreenCanvas(64, 64).getContext('2d', { willReadFrequently: true });
  if (!canvas) return lendBoxes;
  return (letters, font) => {
    const em = 1000;
    canvas.font = font(em);
    const measured = canvas.measureText(letters);
    return {
      width: Math.round(measured.width),
      outline: {
        highest: measured.actualBoundingBoxAscent,
        lowest: -measured.actualBoundingBoxDescent,
        draw: ({ scale, right }) => draw(canvas, letters, font(scale * em), right),
      },
    };
  };
}

/** Room for what hinting and soft edges add. */
const MARGIN = 2;
const MOST_PIXELS = 4096 * 4096;

function draw(
  canvas: Canvas,
  letters: string,
  font: string,
  right: Placing['right'],
): Mask | undefined {
  canvas.font = font;
  const measured = canvas.measureText(letters);
  const left = Math.floor(right - measured.actualBoundingBoxLeft) - MARGIN;
  const top = Math.floor(-measured.actualBoundingBoxAscent) - MARGIN;
  const width = Math.ceil(right + measured.actualBoundingBoxRight) + MARGIN - left;
  const height = Math.ceil(measured.actualBoundingBoxDescent) + MARGIN - top;
  if (!(width > 0 && height > 0 && width * height <= MOST_PIXELS)) return undefined;
  const { canvas: sheet } = canvas;
  if (sheet.width < width) sheet.width = width;
  if (sheet.height < height) sheet.height = height;
  // A larger sheet has forgotten it.
  canvas.font = font;
  canvas.clearRect(0, 0, width, height);
  canvas.fillText(letters, right - left, -top);
  const { data } = canvas.getImageData(0, 0, width, height);
  const cover = new Uint8Array(width * height);
  let hasColours = false;
  for (let pixel = 0, at = 0; pixel < cover.length; pixel += 1, at += 4) {
    cover[pixel] = data[at + 3] ?? 0;
    // Letters are black.
    hasColours ||= (data[at] || data[at + 1] || data[at + 2] || 0) > 0;
  }
  return { left, top, width, height, cover, ...(hasColours && { colours: data }) };
}
