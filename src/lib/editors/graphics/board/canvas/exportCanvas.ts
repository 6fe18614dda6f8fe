import type { DrawingEngine } from '@dovrane/engines/graphics/canvas/drawingEngine.ts';
import { drawnText } from '@dovrane/engines/graphics/draw/drawn.ts';
import type { Drawing } from '@dovrane/engines/graphics/draw/drawShape.ts';
import { drawBoard } from '@dovrane/engines/graphics/export/drawBoard.ts';
import type { Box, DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { downloadFrom } from '#lib/core/downloadBytes.ts';
import type { PictureFormat } from '../exports/exportBoard.ts';
import { surfaceFor } from '../exports/rasterizeScene.ts';

export interface CanvasExport {
  format: PictureFormat;
  scale: number;
  transparent: boolean;
  /** Without what tells its format. */
  filename: string;
}

/** Part of a drawing in its own size, whatever the view shows of it. */
export function snapshot(engine: DrawingEngine | undefined, frame: Box): string {
  if (!engine) throw new Error('the canvas engine is not ready');
  return paint(engine, frame, 1, true).toDataURL();
}

function paint(engine: DrawingEngine, frame: Box, scale: number, hasGround: boolean) {
  const canvas = surfaceFor(frame.w, frame.h, scale);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no 2d context');
  if (hasGround) {
    context.fillStyle = '#ffffff';
    context.fillRect(0, 0, canvas.width, canvas.height);
  }
  engine.paintOn(context, frame, scale);
  return canvas;
}

export function downloadDrawing(
  engine: DrawingEngine | undefined,
  shapes: readonly DvgShape[],
  { frame, drawing }: { frame: Box; drawing: Drawing },
  { format, scale, transparent, filename }: CanvasExport,
): void {
  if (!engine) return;
  if (format === 'svg') {
    const svg = encodeURIComponent(drawnText(drawBoard(shapes, frame, drawing)));
    return downloadFrom(`data:image/svg+xml;charset=utf-8,${svg}`, `${filename}.svg`);
  }
  const canvas = paint(engine, frame, scale, format === 'jpeg' || !transparent);
  const [type, ending] = format === 'jpeg' ? ['image/jpeg', 'jpg'] : ['image/png', 'png'];
  downloadFrom(canvas.toDataURL(type, 0.92), `${filename}.${ending}`);
}
