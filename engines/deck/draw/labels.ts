import type { Place, SceneShape } from '../scene.ts';
import type { DrawingContext } from './canvas.ts';
import { middleOf } from './places.ts';

/** The badge stands in the middle of its shape. */
export const mediaBadgeRadius = ({ w, h }: Place) =>
  Math.min(46, Math.max(14, 0.16 * Math.min(w, h)));

/** Shows that a shape plays a film or a sound. */
export function drawMediaBadge(
  context: DrawingContext,
  box: Place,
  kind: NonNullable<SceneShape['media']>['kind'],
): void {
  const radius = mediaBadgeRadius(box);
  const [x, y] = middleOf(box);
  context.save();
  context.fillStyle = 'rgba(0,0,0,0.55)';
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
  context.fill();
  context.fillStyle = '#ffffff';
  if (kind === 'audio') {
    context.font = `${1.2 * radius}px "Segoe UI", system-ui, sans-serif`;
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    context.fillText('♪', x, y);
  } else {
    context.beginPath();
    context.moveTo(x - 0.3 * radius, y - 0.5 * radius);
    context.lineTo(x - 0.3 * radius, y + 0.5 * radius);
    context.lineTo(x + 0.5 * radius, y);
    context.fill();
  }
  context.restore();
}

/** Keeps the room of something that cannot be shown, and names it; in a corner, when something stands on it. */
export function drawUnsupported(
  context: DrawingContext,
  box: Place,
  name: string,
  { slideWidth, isBehind = false }: { slideWidth: number; isBehind?: boolean },
): void {
  const { x, y, w, h } = box;
  const k = slideWidth / 1280;
  context.save();
  context.fillStyle = 'rgba(240,240,244,0.6)';
  context.fillRect(x, y, w, h);
  drawFrame(context, box, '#b7b7c0');
  context.fillStyle = '#8a8a93';
  const size = Math.max(10 * k, Math.min((isBehind ? 12 : 18) * k, Math.round(0.1 * h)));
  context.font = `${size}px system-ui, sans-serif`;
  context.textAlign = isBehind ? 'left' : 'center';
  context.textBaseline = isBehind ? 'top' : 'middle';
  const [left, top] = isBehind ? [x + 6, y + 4] : middleOf(box);
  if (w > 6) context.fillText(`▦ ${name}`, left, top, Math.max(1, w - 12));
  context.restore();
}

/** A dashed line of one pixel. */
export function drawFrame(context: DrawingContext, { x, y, w, h }: Place, colour: string): void {
  context.save();
  context.strokeStyle = colour;
  context.lineWidth = 1;
  context.setLineDash([5, 4]);
  context.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
  context.restore();
}
