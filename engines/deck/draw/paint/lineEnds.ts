import type { LineEnd } from '../../scene.ts';
import type { FormPath } from '../forms/presetForm.ts';

/** The tip of a line, and the angle at which the line reaches it. */
export interface EndPoint {
  x: number;
  y: number;
  angle: number;
}

export interface EndedLine {
  c: number[][];
  start: EndPoint;
  end: EndPoint;
}

/** How far the line itself stays away from its tip, in lengths of the end. */
const SHORTER: Partial<Record<LineEnd, number>> = { triangle: 0.9, stealth: 0.5 };

/** Both tips of an open line, which ends a little before those that come to a point; nothing for a closed one. */
export function lineEnds(
  { c }: FormPath,
  [head, tail]: readonly [LineEnd | undefined, LineEnd | undefined],
  size: number,
): EndedLine | undefined {
  if (c.some(([code = 4]) => code > 3)) return undefined;
  const points = c.flatMap(([, ...places]) =>
    places.flatMap((x, order) => (order % 2 === 0 ? [[x, places[order + 1] ?? 0] as const] : [])),
  );
  const [start, end] = [tip(points), tip(points.toReversed())];
  if (!start || !end) return undefined;
  const shortened = c.map((command) => [...command]);
  moveBack(shortened[0], start, head, size);
  moveBack(shortened.at(-1), end, tail, size);
  return { c: shortened, start, end };
}

function tip(points: readonly (readonly [number, number])[]): EndPoint | undefined {
  const [first] = points;
  const next = points.find(([x, y]) => x !== first?.[0] || y !== first[1]);
  if (!first || !next) return undefined;
  const angle = Math.atan2(first[1] - next[1], first[0] - next[0]);
  return { x: first[0], y: first[1], angle };
}

function moveBack(
  command: number[] | undefined,
  { x, y, angle }: EndPoint,
  kind: LineEnd | undefined,
  size: number,
): void {
  const back = size * (kind ? (SHORTER[kind] ?? 0) : 0);
  command?.splice(-2, 2, x - back * Math.cos(angle), y - back * Math.sin(angle));
}
