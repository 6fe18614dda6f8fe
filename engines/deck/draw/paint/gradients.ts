import type { GradientFill, Place } from '../../scene.ts';
import type { DrawingContext } from '../canvas.ts';
import { colourText } from '../colours.ts';

const share = (value: number) => Math.min(1, Math.max(0, value / 100_000));

/** Where a gradient runs from its middle outwards, and how much it is pressed to become an ellipse. */
export function radialGradient({ pc = [50_000, 50_000] }: GradientFill, { x, y, w, h }: Place) {
  const middle = [x + w * share(pc[0]), y + h * share(pc[1])] as const;
  const reachX = Math.max(middle[0] - x, x + w - middle[0]) * Math.SQRT2;
  const reachY = Math.max(1, Math.max(middle[1] - y, y + h - middle[1]) * Math.SQRT2);
  const radius = Math.max(reachX, 1);
  return { middle, radius, press: Math.abs(reachY - radius) >= 0.5 ? reachY / radius : 1 };
}

/** The ends of a gradient along a line. */
export function gradientLine({ a = 0 }: GradientFill, { x, y, w, h }: Place) {
  const angle = (a / 60_000 / 180) * Math.PI;
  const [across, down] = [Math.cos(angle), Math.sin(angle)];
  const half = (Math.abs(w * across) + Math.abs(h * down)) / 2;
  const [middleX, middleY] = [x + w / 2, y + h / 2];
  return [
    middleX - across * half,
    middleY - down * half,
    middleX + across * half,
    middleY + down * half,
  ] as const;
}

export function fillGradient(
  context: DrawingContext,
  path: Path2D,
  gradient: GradientFill,
  place: Place,
): void {
  const box = { ...place, h: Math.max(1, place.h) };
  const stops = gradient.s.toSorted(([one], [other]) => one - other);
  const paint = (fill: CanvasGradient) => {
    for (const [at, red, green, blue, alpha] of stops) {
      fill.addColorStop(share(at), colourText([red, green, blue], alpha));
    }
    context.fillStyle = fill;
  };
  if (!gradient.pt) {
    paint(context.createLinearGradient(...gradientLine(gradient, box)));
    context.fill(path);
    return;
  }
  const { middle, radius, press } = radialGradient(gradient, box);
  const [x, y] = middle;
  paint(context.createRadialGradient(x, y, 0, x, y, radius));
  if (press === 1) {
    context.fill(path);
    return;
  }
  context.save();
  context.transform(1, 0, 0, press, 0, y - press * y);
  context.fill(unpressed(path, press, y));
  context.restore();
}

/** The path keeps its place while the circle is pressed. */
function unpressed(path: Path2D, press: number, middle: number): Path2D {
  const pressed = new DOMMatrix([1, 0, 0, press, 0, middle - press * middle]);
  const kept = new Path2D();
  kept.addPath(path, pressed.inverse());
  return kept;
}
