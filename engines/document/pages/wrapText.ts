import type { Exclusion } from '../../text/fillLines.ts';
import type { Box } from './frames.ts';

/** Something that text keeps away from, clipped to its page. */
export interface Obstacle extends Box {
  page: number;
  wrap: string;
  sides: string;
}

/** A paragraph as it stands before it gives way; `y` and `x` are those of its text, on its page. */
export interface TextBand extends Box {
  page: number;
  lineHeight: number;
}

export interface Wrapping {
  exclusion: Exclusion | undefined;
  /** How far the paragraph goes down. */
  push: number;
}

/** None at all is as one that moves nothing. */
export function isAlikeWrapping(one = NO_WRAPPING, other = NO_WRAPPING): boolean {
  if (one === other) return true;
  const [own, its] = [one.exclusion, other.exclusion];
  const isSame = own === its || (own && its && SIDES.every((side) => own[side] === its[side]));
  return one.push === other.push && isSame === true;
}
const NO_WRAPPING: Wrapping = { exclusion: undefined, push: 0 };
const SIDES = [
  'top',
  'bottom',
  'left',
  'right',
  'lineHeight',
  'holeStart',
  'holeEnd',
] as const satisfies readonly (keyof Exclusion)[];

const CLEARANCE = { square: 12, others: 2 };

interface Hole {
  start: number;
  end: number;
}

/** How a paragraph gives way to what floats; `pushed` remembers who has moved a paragraph already. */
export function wrapText(
  band: TextBand,
  obstacles: readonly Obstacle[],
  leastWidth: number,
  pushed: Set<Obstacle>,
): Wrapping {
  let [left, right, push] = [0, 0, 0];
  let [top, bottom] = [Infinity, -Infinity];
  const holes: Hole[] = [];
  for (const obstacle of obstacles) {
    const { y, h, x, w, wrap, sides, page } = obstacle;
    if (page !== band.page || y >= band.y + band.h || y + h <= band.y) continue;
    const below = y + h - band.y;
    const clearance = wrap === 'square' ? CLEARANCE.square : CLEARANCE.others;
    const start = x - clearance - band.x;
    const end = x + w + clearance - band.x;
    const [roomLeft, roomRight] = [start, band.w - end];
    const takes = (side: 'left' | 'right', room: number, other: number) => {
      const isLarger = side === 'left' ? room >= other : room > other;
      const isMeant = sides === side || sides === 'bothSides' || (sides === 'largest' && isLarger);
      return isMeant && room >= leastWidth;
    };
    const [onLeft, onRight] = [
      takes('left', roomLeft, roomRight),
      takes('right', roomRight, roomLeft),
    ];
    if (wrap === 'topbottom' || (!onLeft && !onRight)) {
      // Text beside it altogether needs not give way.
      if (end <= 0 || start >= band.w || pushed.has(obstacle)) continue;
      pushed.add(obstacle);
      push = Math.max(push, below);
      continue;
    }
    if (onLeft && onRight) holes.push({ start, end });
    else if (onLeft) right = Math.max(right, band.w - start);
    else left = Math.max(left, end);
    top = Math.min(top, y - band.y);
    bottom = Math.max(bottom, below);
  }

  const [widest, ...others] = holes.toSorted((a, b) => b.end - b.start - (a.end - a.start));
  let hole = widest;
  const asInset = ({ start, end }: Hole) => {
    if ((start + end) / 2 < band.w / 2) left = Math.max(left, end);
    else right = Math.max(right, band.w - start);
  };
  others.forEach(asInset);
  if (hole && (hole.start <= left || hole.end >= band.w - right)) {
    asInset(hole);
    hole = undefined;
  }
  if ((left > 0 || right > 0) && band.w - left - right < leastWidth) {
    return { exclusion: undefined, push: Math.max(push, bottom) };
  }
  if (left === 0 && right === 0 && !hole) return { exclusion: undefined, push };
  const { lineHeight } = band;
  const [holeStart, holeEnd] = hole ? [hole.start, hole.end] : [0, 0];
  const exclusion = { top: Math.max(0, top), bottom, left, right, lineHeight, holeStart, holeEnd };
  return { exclusion, push };
}
