interface Size {
  width: number;
  height: number;
}

interface Point {
  x: number;
  y: number;
}

/**
 * The point of the page under a point of its picture, which is drawn as large as its box allows and in
 * the middle of it; null beside the picture.
 */
export function pagePoint({ x, y }: Point, box: Size, page: Size): Point | null {
  const scale = Math.min(box.width / page.width, box.height / page.height);
  if (!(scale > 0) || !Number.isFinite(scale)) return null;
  const point = {
    x: (x - (box.width - page.width * scale) / 2) / scale,
    y: (y - (box.height - page.height * scale) / 2) / scale,
  };
  const inside = point.x >= 0 && point.y >= 0 && point.x < page.width && point.y < page.height;
  return inside ? { x: Math.round(point.x), y: Math.round(point.y) } : null;
}
