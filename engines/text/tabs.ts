import type { Piece } from './pieces.ts';
import { placesIn } from './places.ts';

export interface TabStop {
  /** From the left edge of the text. */
  position: number;
  alignment: 'left' | 'center' | 'right' | 'decimal';
  /** What fills the gap, such as a row of dots. */
  leader: string;
}

export interface Tabs {
  /** Between the stops that every text has. */
  interval: number;
  /** Where the left edge of the text lies on their scale. */
  origin: number;
  /** Set by hand; they replace those before the last of them. */
  stops: readonly TabStop[];
}

/** The part of a line that text may use. */
export interface Room {
  left: number;
  width: number;
}

export interface Gap {
  width: number;
  leader: string;
}

/** How wide each tab of a line is, by its order among the pieces. What follows it stands at its stop. */
export function gapsIn(
  pieces: readonly Piece[],
  { interval, origin, stops }: Tabs,
  room: Room,
): Map<number, Gap> {
  const gaps = new Map<number, Gap>();
  let x = room.left;
  for (const [order, piece] of pieces.entries()) {
    if (piece.kind !== 'tab') {
      x += piece.width;
      continue;
    }
    const set = stops.find(({ position }) => position > x + NEAR);
    const next = (Math.floor((x + origin + NEAR) / interval) + 1) * interval - origin;
    const stop = Math.min(set?.position ?? next, room.left + room.width);
    const behind = set ? widthBefore(pieces, order, set.alignment) : 0;
    const width = Math.max(0, stop - x - behind);
    gaps.set(order, { width, leader: set?.leader ?? '' });
    x += width;
  }
  return gaps;
}

/** A tab that ends just before a stop goes on to the next one. */
const NEAR = 0.01;

/** How much of the text behind a tab stands before its stop. */
function widthBefore(
  pieces: readonly Piece[],
  tab: number,
  alignment: TabStop['alignment'],
): number {
  if (alignment === 'left') return 0;
  let width = 0;
  let blanks = 0;
  for (const piece of pieces.slice(tab + 1)) {
    if (piece.kind === 'tab' || piece.kind === 'break') break;
    const comma = alignment === 'decimal' ? piece.text.search(/[.,](?=\d)|[.,]$/) : -1;
    if (comma >= 0) {
      const { at, x } = placesIn(piece);
      return width + blanks + (x[at.indexOf(comma)] ?? 0);
    }
    if (piece.kind === 'blank') {
      blanks += piece.width;
    } else {
      width += blanks + piece.width;
      blanks = 0;
    }
  }
  return alignment === 'center' ? width / 2 : width;
}
