import type { Box } from '../pages/frames.ts';
import type { PictureRecord } from '../records.ts';

export type PictureStyle = Pick<PictureRecord, 'rot' | 'line' | 'lw' | 'geom' | 'crop'>;

/** Draws a picture into its box: cut to its shape, turned, with its outline. */
export function drawDocumentImage(
  canvas: CanvasRenderingContext2D,
  bitmap: ImageBitmap,
  { x, y, w, h }: Box,
  { rot, line, lw, geom, crop }: PictureStyle,
): void {
  if (![x, y, w, h].every(Number.isFinite) || w <= 0 || h <= 0) return;
  canvas.save();
  if (rot) {
    canvas.translate(x + w / 2, y + h / 2);
    canvas.rotate((rot * Math.PI) / 180);
    canvas.translate(-x - w / 2, -y - h / 2);
  }
  const shape = outlineOf(geom, { x, y, w, h });
  canvas.save();
  if (shape) canvas.clip(shape);
  const [left, top, right, bottom] = crop ?? [0, 0, 0, 0];
  const { width, height } = bitmap;
  const seen = { w: width * (1 - left - right), h: height * (1 - top - bottom) };
  if (seen.w > 0 && seen.h > 0) {
    canvas.drawImage(bitmap, width * left, height * top, seen.w, seen.h, x, y, w, h);
  }
  canvas.restore();
  if (line) {
    canvas.strokeStyle = `#${line}`;
    canvas.lineWidth = Math.max(1, lw);
    // A line of odd width is sharp between two pixels.
    if (shape) canvas.stroke(shape);
    else if (canvas.lineWidth % 2 === 1) canvas.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
    else canvas.strokeRect(x, y, w, h);
  }
  canvas.restore();
}

function outlineOf(geom: string, { x, y, w, h }: Box): Path2D | undefined {
  const path = new Path2D();
  if (geom === 'ellipse') path.ellipse(x + w / 2, y + h / 2, w / 2, h / 2, 0, 0, 2 * Math.PI);
  else if (geom === 'roundRect') path.roundRect(x, y, w, h, 0.12 * Math.min(w, h));
  else return undefined;
  return path;
}

const LINE = 16;
const LEAST = { w: 60, h: 24 };

/** Names something that cannot be shown, in the middle of its room. */
export function drawImageLabel(
  canvas: CanvasRenderingContext2D,
  text: string,
  { x, y, w, h }: Box,
): void {
  if (w < LEAST.w || h < LEAST.h) return;
  canvas.save();
  canvas.font = '13px system-ui, sans-serif';
  canvas.textAlign = 'center';
  canvas.textBaseline = 'middle';
  const most = Math.max(1, Math.floor((h - 12) / LINE));
  const lines = wordLines(canvas, text, w - 16).slice(0, most);
  const widest = Math.max(...lines.map((line) => canvas.measureText(line).width));
  const plate = { w: Math.min(w - 4, widest + 12), h: lines.length * LINE + 8 };
  const [middle, top] = [x + w / 2, y + (h - plate.h) / 2];
  canvas.fillStyle = '#ffffff';
  canvas.fillRect(middle - plate.w / 2, top, plate.w, plate.h);
  canvas.fillStyle = '#3d3a35';
  for (const [order, line] of lines.entries()) {
    canvas.fillText(line, middle, top + 4 + (order + 0.5) * LINE, w - 8);
  }
  canvas.restore();
}

function wordLines(canvas: CanvasRenderingContext2D, text: string, width: number): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length > 0 && canvas.measureText(longer).width <= width) lines.splice(-1, 1, longer);
    else lines.push(word);
  }
  return lines;
}
