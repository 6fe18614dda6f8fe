/** Six numbers each: from, bend and to, with x and y; a straight line bends in its middle. */
export type Curves = Float32Array;

/** How much of each pixel a shape covers, from 0 to 255, from its left top corner on. */
export interface Mask {
  left: number;
  top: number;
  width: number;
  height: number;
  cover: Uint8Array;
  /** Red, green, blue and opacity of each pixel, for what has colours of its own. */
  colours?: Uint8ClampedArray;
}

export interface Placing {
  /** Pixels for each unit of the outline, whose heights count upwards. */
  scale: number;
  /** The part of a pixel by which it stands to the right. */
  right: number;
  /** To the right for each unit upwards. */
  slant: number;
}

/**
 * Fills an outline by summing, for each row of pixels, how much its edges cover. Only plain arithmetic is used, so
 * every browser and program gets the same bytes.
 */
export function fillOutline(outline: Curves, placing: Placing): Mask | undefined {
  const edges = flatten(outline, placing);
  if (edges.length === 0) return undefined;
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (let at = 0; at < edges.length; at += 2) {
    const [x = 0, y = 0] = [edges[at], edges[at + 1]];
    left = Math.min(left, x);
    right = Math.max(right, x);
    top = Math.min(top, y);
    bottom = Math.max(bottom, y);
  }
  [left, top] = [Math.floor(left), Math.floor(top)];
  const width = Math.ceil(right) - left + 1;
  const height = Math.ceil(bottom) - top;
  if (width <= 0 || height <= 0 || width * height > MOST_PIXELS) return undefined;
  const sums = new Float32Array(width * height + 1);
  for (let at = 0; at < edges.length; at += 4) {
    const [x0 = 0, y0 = 0, x1 = 0, y1 = 0] = edges.subarray(at, at + 4);
    addEdge(sums, width, [x0 - left, y0 - top, x1 - left, y1 - top]);
  }
  const cover = new Uint8Array(width * height);
  for (let row = 0, at = 0; row < height; row += 1) {
    let sum = 0;
    for (let column = 0; column < width; column += 1, at += 1) {
      sum += sums[at] ?? 0;
      cover[at] = Math.min(255, Math.floor(Math.abs(sum) * 255 + 0.5));
    }
  }
  return { left, top, width, height, cover };
}

const MOST_PIXELS = 4096 * 4096;

/** Straight edges of four numbers each, in pixels whose rows count downwards. */
function flatten(outline: Curves, { scale, right, slant }: Placing): Float64Array {
  const edges: number[] = [];
  for (let at = 0; at < outline.length; at += 6) {
    const [x0 = 0, y0 = 0, bendX = 0, bendY = 0, x1 = 0, y1 = 0] = outline.subarray(at, at + 6);
    const off = Math.max(Math.abs(x0 - 2 * bendX + x1), Math.abs(y0 - 2 * bendY + y1)) * scale;
    // So many parts keep the edge within a twentieth of a pixel.
    const parts = Math.min(32, Math.ceil(Math.sqrt(off * 2.5)) || 1);
    let [fromX, fromY] = [x0, y0];
    for (let part = 1; part <= parts; part += 1) {
      const t = part / parts;
      const rest = 1 - t;
      const x = rest * rest * x0 + 2 * rest * t * bendX + t * t * x1;
      const y = rest * rest * y0 + 2 * rest * t * bendY + t * t * y1;
      edges.push(
        (fromX + slant * fromY) * scale + right,
        -fromY * scale,
        (x + slant * y) * scale + right,
        -y * scale,
      );
      [fromX, fromY] = [x, y];
    }
  }
  return Float64Array.from(edges);
}

/** Notes in each row where an edge begins to cover it; the sum from the left is what is covered. */
function addEdge(
  sums: Float32Array,
  width: number,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
): void {
  if (y0 === y1) return;
  const sign = y0 < y1 ? 1 : -1;
  const [topX, topY, bottomX, bottomY] = sign > 0 ? [x0, y0, x1, y1] : [x1, y1, x0, y0];
  const slope = (bottomX - topX) / (bottomY - topY);
  let x = topX;
  for (let row = Math.floor(topY); row < bottomY; row += 1) {
    const height = Math.min(row + 1, bottomY) - Math.max(row, topY);
    const next = x + slope * height;
    addRow(sums, row * width, sign * height, Math.min(x, next), Math.max(x, next));
    x = next;
  }
}

function addRow(sums: Float32Array, row: number, area: number, from: number, to: number): void {
  const first = Math.floor(from);
  const last = Math.ceil(to);
  if (last <= first + 1) {
    // Within one pixel, it covers what lies to the right of its middle.
    const covered = 1 - ((from + to) / 2 - first);
    sums[row + first] = (sums[row + first] ?? 0) + area * covered;
    sums[row + first + 1] = (sums[row + first + 1] ?? 0) + area * (1 - covered);
    return;
  }
  let before = 0;
  for (let column = first; column <= last; column += 1) {
    const now = shareRightOf(column + 1 - from, to - from);
    sums[row + column] = (sums[row + column] ?? 0) + area * (now - before);
    before = now;
  }
}

/**
 * How much of a pixel lies to the right of an edge, on average over the edge's own width. `reach` is how far the
 * pixel's right side lies behind the edge's begin.
 */
function shareRightOf(reach: number, width: number): number {
  const whole = Math.max(0, Math.min(width, reach - 1));
  const end = Math.min(width, reach);
  const slanted = ((reach - whole) ** 2 - (reach - end) ** 2) / 2;
  return (whole + slanted) / width;
}
