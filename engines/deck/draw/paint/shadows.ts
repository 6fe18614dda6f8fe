import type { ShapeShadow } from '../../scene.ts';
import type { DrawingContext } from '../canvas.ts';
import { colourText } from '../colours.ts';

/** What a canvas needs to know of a shadow or a glow, in pixels. */
export function shadowOf(
  { t, c, a, rad = 0, blur = 0, dist = 0, dir = 0 }: ShapeShadow,
  scale: number,
) {
  const colour = colourText(c, a);
  if (t === 'gl') return { colour, blur: Math.max(rad * scale, 6), x: 0, y: 0 };
  const angle = (dir / 60_000 / 180) * Math.PI;
  const far = dist * scale;
  return { colour, blur: blur * scale, x: far * Math.cos(angle), y: far * Math.sin(angle) };
}

/** Further than any canvas is wide. */
const AWAY = 20_000;

/** Draws the shadows alone: what casts them stands outside the canvas, so that nothing is painted twice. */
export function castShadows(
  context: DrawingContext,
  shadows: readonly ShapeShadow[] | undefined,
  scale: number,
  draw: () => void,
): void {
  for (const shadow of shadows?.toReversed() ?? []) {
    const { colour, blur, x, y } = shadowOf(shadow, scale);
    context.save();
    const { a, b, c, d, e, f } = context.getTransform();
    context.setTransform(a, b, c, d, e - AWAY, f);
    context.shadowColor = colour;
    context.shadowBlur = blur;
    context.shadowOffsetX = x + AWAY;
    context.shadowOffsetY = y;
    draw();
    context.restore();
  }
}
