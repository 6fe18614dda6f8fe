import type { Box } from '../drawing/drawOverlays.ts';
import type { VideoOverlay } from '../project/project.ts';

const within = (value: number, least: number, most: number) =>
  Math.max(least, Math.min(value, most));

/** The overlay after it was pulled from where it is drawn; it stays in the picture. */
export function moved<Overlay extends VideoOverlay>(
  overlay: Overlay,
  { x, y, width, height }: Box,
  right: number,
  down: number,
): Overlay {
  return {
    ...overlay,
    x: within(x + right, 0, Math.max(0, 1 - width)),
    y: within(y + down, 0, Math.max(0, 1 - height)),
  };
}

const SMALLEST = 0.03;

/** The same after its corner was pulled. A text grows as a whole, with its letters. */
export function sized<Overlay extends VideoOverlay>(
  overlay: Overlay,
  { width, height }: Box,
  right: number,
  down: number,
): Overlay {
  const { x, y, w, h } = overlay;
  if (overlay.kind === 'text') {
    const most = 1 - x;
    const factor = within(1 + right / width, SMALLEST / width, Math.max(1, most / width));
    const fontSize = Math.max(8, Math.round(overlay.fontSize * factor));
    return { ...overlay, fontSize, w: within(w * factor, SMALLEST, Math.max(w, most)) };
  }
  return {
    ...overlay,
    w: within(w + right, SMALLEST, 1 - x),
    h: within(Math.max(h, height) + down, SMALLEST, 1 - y),
  };
}
