import type { Place, SceneShape } from '../scene.ts';

/** Where a shape stands on the canvas; nothing for one that follows the text before it. */
export function boxOf({ x, y, w, h }: SceneShape, scale: number): Place | undefined {
  if (x === undefined || y === undefined) return undefined;
  return { x: x * scale, y: y * scale, w: (w ?? 0) * scale, h: (h ?? 0) * scale };
}

export const middleOf = ({ x, y, w, h }: Place): [x: number, y: number] => [x + w / 2, y + h / 2];

/** The smallest box around all of them. */
export function boxAround(boxes: readonly Place[]): Place {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  const right = Math.max(...boxes.map((box) => box.x + box.w));
  const bottom = Math.max(...boxes.map((box) => box.y + box.h));
  return { x, y, w: right - x, h: bottom - y };
}
