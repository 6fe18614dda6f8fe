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
 * Where a bar stands that is about `anchor`: above it or below it, else at the nearest height where it covers nothing, and
 * over the anchor only when there is no room elsewhere.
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
  const above = ({ y }: Rect) => y - CONTEXT_BAR_GAP - size.h;
  const below = ({ y, h }: Rect) => y + h + CONTEXT_BAR_GAP;

  const places = [anchor, ...obstacles]
    .flatMap((one) => [above(one), below(one)])
    .filter((y) => y >= top && y + size.h <= bottom)
    .concat(top)
    .map((y) => {
      const bar = { x, y, ...size };
      const hidden = obstacles.reduce((sum, obstacle) => sum + shared(bar, obstacle), 0);
      const away = Math.min(Math.abs(y - above(anchor)), Math.abs(y - below(anchor)));
      return { y, hidden, away, isOver: shared(bar, anchor) > 0 };
    });
  const [best] = places.toSorted(
    (one, other) =>
      Number(one.isOver) - Number(other.isOver) ||
      one.hidden - other.hidden ||
      one.away - other.away,
  );
  const y = best?.y ?? top;
  const side = best?.isOver ? 'pinned' : y < anchor.y ? 'above' : 'below';
  return { x, y, side };
}

/** How much of one lies over the other. */
function shared(one: Rect, other: Rect): number {
  const w = Math.min(one.x + one.w, other.x + other.w) - Math.max(one.x, other.x);
  const h = Math.min(one.y + one.h, other.y + other.h) - Math.max(one.y, other.y);
  return w > 0 && h > 0 ? w * h : 0;
}
