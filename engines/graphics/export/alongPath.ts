import { flattenSubpath } from '../paths/path.ts';
import { parsePathData } from '../paths/pathData.ts';

/** A way along a path. */
export interface Along {
  length: number;
  /** The point after so much of the way, and where the path leads there, in radians; nothing before and behind it. */
  at(distance: number): { x: number; y: number; angle: number } | undefined;
}

export function alongPath(data: string): Along {
  const pieces: { x: number; y: number; angle: number; from: number; length: number }[] = [];
  let whole = 0;
  for (const subpath of parsePathData(data)) {
    const points = flattenSubpath(subpath);
    points.slice(1).forEach(([toX, toY], at) => {
      const [x, y] = points[at] ?? [toX, toY];
      const length = Math.hypot(toX - x, toY - y);
      if (length === 0) return;
      pieces.push({ x, y, angle: Math.atan2(toY - y, toX - x), from: whole, length });
      whole += length;
    });
  }
  return {
    length: whole,
    at(distance) {
      const piece = pieces.find(
        ({ from, length }) => distance >= from && distance <= from + length,
      );
      if (!piece) return undefined;
      const { x, y, angle, from } = piece;
      const rest = distance - from;
      return { x: x + rest * Math.cos(angle), y: y + rest * Math.sin(angle), angle };
    },
  };
}
