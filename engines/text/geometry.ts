import type { Box, Line } from './layout.ts';
import { placesIn } from './places.ts';

/** Where the letters of a laid-out text stand. Places are those of its string, lengths are pixels. */

export interface Caret {
  x: number;
  top: number;
  height: number;
}

export function caretAt(lines: readonly Line[], place: number): Caret | undefined {
  // Where a line wraps, the place belongs to the next one.
  const line = lines.findLast(({ start }) => start <= place) ?? lines[0];
  return line && { x: xAt(line, place), top: line.top, height: line.height };
}

function xAt({ boxes, start, end }: Line, place: number): number {
  if (boxes.length === 0) return 0;
  const inside = boxes.find(({ piece }) => piece.start <= place && place < piece.end);
  if (inside) return xWithin(inside, place);
  const last = boxes.find(({ piece }) => piece.end === end);
  const first = boxes.find(({ piece }) => piece.start === start);
  return place >= end && last ? xWithin(last, last.piece.end) : first ? xWithin(first, start) : 0;
}

function xWithin(box: Box, place: number): number {
  const { piece, x, width } = box;
  if (piece.kind === 'break') return x;
  const places = placesIn(piece);
  const order = places.at.findLastIndex((at) => at <= place - piece.start);
  const own = places.x[order] ?? 0;
  // Blanks that spread a line, and tabs, are wider than their text.
  if (piece.width === width) return x + own;
  if (piece.width === 0) return x + (place > piece.start ? width : 0);
  return x + (own * width) / piece.width;
}

/** The place of the caret that is nearest to a point; undefined without any line. */
export function placeAt(lines: readonly Line[], x: number, y: number): number | undefined {
  const line = lines.find(({ top, height }) => y < top + height) ?? lines.at(-1);
  if (!line) return undefined;
  let nearest = line.start;
  let least = Infinity;
  for (const box of line.boxes) {
    const { piece } = box;
    if (piece.kind === 'break') continue;
    for (const at of placesIn(piece).at) {
      const distance = Math.abs(xWithin(box, piece.start + at) - x);
      // Behind a wrapped line, the last place would already stand in the next one.
      const isNext = !line.hard && piece.start + at === line.end;
      if (distance < least && !isNext) [nearest, least] = [piece.start + at, distance];
    }
  }
  const last = line.boxes.find(({ piece }) => piece.end === line.end);
  // To the right of all, it is the end that is meant, not a place before the blanks that hang there.
  if (last?.piece.kind === 'break' && x >= line.right) return last.piece.start;
  return nearest;
}

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** What a selection covers: one rectangle for each stretch of a line, however many looks it has. */
export function rectanglesOf(lines: readonly Line[], from: number, to: number): Rectangle[] {
  const rectangles: Rectangle[] = [];
  for (const line of lines) {
    if (line.end <= from && !(line.end === from && line.start === from)) continue;
    if (line.start >= to) break;
    let last: Rectangle | undefined;
    for (const box of line.boxes) {
      const { piece } = box;
      const start = Math.max(from, piece.start);
      const end = Math.min(to, piece.end);
      if (start >= end) continue;
      const [one, other] =
        piece.kind === 'break'
          ? [box.x, box.x + piece.style.size / 4]
          : [xWithin(box, start), xWithin(box, end)];
      const [x, right] = [Math.min(one, other), Math.max(one, other)];
      if (last && Math.abs(last.x + last.width - x) < TOUCHING) {
        last.width = right - last.x;
      } else {
        last = { x, y: line.top, width: right - x, height: line.height };
        rectangles.push(last);
      }
    }
  }
  return rectangles;
}

const TOUCHING = 0.01;
