/** In the coordinates of the surface that holds the bar. */
export interface Rect {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface Placement {
  x: number;
  y: number;
  side: 'above' | 'below' | 'pinned';
}

/** Between the bar and what it is about, and between the bar and the edges. */
export const CONTEXT_BAR_GAP = 8;

/**
 * Where a bar stands that is about `anchor`: above it or below it, else at the top of what is seen, and over the anchor
 * only when there is no room elsewhere.
 */
export function placeContextBar(
  anchor: Rect,
  bounds: Rect,
  size: Pick<Rect, 'w' | 'h'>,
  obstacles: readonly Rect[] = [],
  viewport: Rect = bounds,
): Placement {
  const top = Math.max(bounds.y, viewport.y) + CONTEXT_BAR_GAP;
  const left = Math.max(bounds.x, viewport.x) + CONTEXT_BAR_GAP;
  const bottom = Math.min(bounds.y + bounds.h, viewport.y + viewport.h) - CONTEXT_BAR_GAP;
  const right = Math.min(bounds.x + bounds.w, viewport.x + viewport.w) - CONTEXT_BAR_GAP;

  const centred = anchor.x + anchor.w / 2 - size.w / 2;
  const x = Math.min(Math.max(centred, left), Math.max(left, right - size.w));
  const at = (side: Placement['side'], y: number) => ({ x, y, side });
  const above = at('above', anchor.y - CONTEXT_BAR_GAP - size.h);
  const below = at('below', anchor.y + anchor.h + CONTEXT_BAR_GAP);
  const pinned = at('pinned', top);

  const fits = ({ side, y }: Placement) => (side === 'above' ? y >= top : y + size.h <= bottom);
  const isFree = (place: Placement) =>
    !obstacles.some((obstacle) => overlap({ ...place, ...size }, obstacle));

  const free = [above, below].find((place) => fits(place) && isFree(place));
  if (free) return free;
  if (!overlap({ ...pinned, ...size }, anchor)) return pinned;
  return [below, above].find(fits) ?? pinned;
}

/** Edges may touch. */
const overlap = (one: Rect, other: Rect) =>
  one.x < other.x + other.w &&
  other.x < one.x + one.w &&
  one.y < other.y + other.h &&
  other.y < one.y + one.h;
