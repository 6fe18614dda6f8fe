import type { Box } from '../pages/frames.ts';
import type { ShapeRecord } from '../records.ts';

/** Words as large as their box, such as those that say that a text is a draft. */
export function drawWatermark(
  canvas: CanvasRenderingContext2D,
  { text, fill, rot }: Pick<ShapeRecord, 'text' | 'fill' | 'rot'>,
  { x, y, w, h }: Box,
): void {
  canvas.save();
  canvas.translate(x + w / 2, y + h / 2);
  canvas.rotate((rot * Math.PI) / 180);
  canvas.font = `${h}px sans-serif`;
  canvas.textAlign = 'center';
  canvas.textBaseline = 'middle';
  canvas.fillStyle = `#${fill || 'c0c0c0'}`;
  canvas.globalAlpha = 0.5;
  canvas.globalCompositeOperation = 'multiply';
  const width = canvas.measureText(text).width;
  if (width > 0) canvas.scale(w / width, 1);
  canvas.fillText(text, 0, 0);
  canvas.restore();
}
