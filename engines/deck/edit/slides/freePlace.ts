import type { Place, SceneShape } from '../../scene.ts';

/** Shares of the wished width and height that are tried, one after the other. */
const SHARES = [
  [1, 1],
  [1, 0.7],
  [0.7, 0.7],
  [0.48, 1],
  [0.7, 0.5],
] as const;
/** Of the slide's width: so far things stand from each other and from the edge. */
const GAP = 0.02;
const STEPS = 50;

/**
 * A place on the slide where nothing stands yet, as near to the wished one as there is room, and smaller where there is less.
 * Nothing on a full slide.
 */
export function freePlace(
  [width, height]: readonly [number, number],
  shapes: readonly SceneShape[],
  wished: Place,
): Place | undefined {
  const gap = Math.round(width * GAP);
  const taken = shapes.flatMap(({ awaits, x = 0, y = 0, w = 0, h = 0 }) => {
    // What waits for words is not seen, and a backdrop is there to stand on.
    const isGround = w >= 0.9 * width && h >= 0.9 * height;
    return awaits || isGround ? [] : { x, y, w, h };
  });
  const isFree = ({ x, y, w, h }: Place) =>
    taken.every(
      (one) =>
        one.x >= x + w + gap ||
        one.y >= y + h + gap ||
        one.x + one.w + gap <= x ||
        one.y + one.h + gap <= y,
    );
  if (isFree(wished)) return wished;
  const away = ({ x, y, w, h }: Place) =>
    Math.hypot(x + w / 2 - wished.x - wished.w / 2, y + h / 2 - wished.y - wished.h / 2);
  for (const [across, down] of SHARES) {
    const [w, h] = [Math.round(wished.w * across), Math.round(wished.h * down)];
    const starts = (room: number) =>
      Array.from({ length: STEPS + 1 }, (_, at) => Math.round(gap + (room * at) / STEPS));
    const [xs, ys] = [starts(width - w - 2 * gap), starts(height - h - 2 * gap)];
    const places = xs.flatMap((x) => ys.map((y) => ({ x, y, w, h }))).filter(isFree);
    const [nearest] = places.toSorted((one, other) => away(one) - away(other));
    if (nearest) return nearest;
  }
  return undefined;
}
