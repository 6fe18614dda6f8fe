import { splitPiece, type Piece } from './pieces.ts';
import { placesIn } from './places.ts';
import { gapsIn, type Gap, type Room, type Tabs } from './tabs.ts';

/** Where lines have less room: insets at their sides, or a hole in their middle. All is in pixels. */
export interface Exclusion {
  top: number;
  bottom: number;
  left: number;
  right: number;
  lineHeight: number;
  holeStart: number;
  holeEnd: number;
}

export interface LineOptions {
  width: number;
  firstIndent: number;
  exclusion: Exclusion | undefined;
  tabs: Tabs;
  language: string;
  /** How high a line with these pieces is. */
  measure(pieces: readonly Piece[]): LineHeight;
}

/** Pieces side by side, in the order of the text. */
export interface Stretch {
  room: Room;
  pieces: readonly Piece[];
  /** The tabs among them, by their order. */
  gaps: ReadonlyMap<number, Gap>;
}

export interface LineHeight {
  height: number;
  /** From the top of the line. */
  baseline: number;
}

export interface FilledLine extends LineHeight {
  top: number;
  /** One, or two beside a hole. */
  stretches: readonly Stretch[];
}

/** Lines as somebody else has found them. */
export interface GivenLines {
  /** Where each begins, as the text's string counts. */
  starts: readonly number[];
  heights: readonly LineHeight[];
}

/** Sums of widths differ in their last digits; no word may wrap for that. */
const TOLERANCE = 0.001;
const NO_GAPS: ReadonlyMap<number, Gap> = new Map();
const NO_HEIGHT: LineHeight = { height: 0, baseline: 0 };

/** Puts the pieces into lines, from the top on, each word where there is room for it. */
export function fillLines(cut: readonly Piece[], options: LineOptions): FilledLine[] {
  const pieces = [...cut];
  const lines: FilledLine[] = [];
  let top = 0;
  /** The next word is as short as it can be, and goes into the line whatever room there is. */
  let forced = false;
  for (let next = 0; next < pieces.length;) {
    const rooms = roomsAt(top, pieces[next], lines.length === 0, options);
    const from = next;
    const stretches = rooms.map((room) => {
      const stretch = fillStretch(pieces, next, { room, forced, tabs: options.tabs });
      next += stretch.pieces.length;
      return stretch;
    });
    if (next > from) {
      const { height, baseline } = options.measure(pieces.slice(from, next));
      lines.push({ top, height, baseline, stretches });
      top += height;
      forced = false;
    } else if (options.exclusion && top < options.exclusion.bottom && isNarrowed(rooms, options)) {
      top = options.exclusion.bottom;
    } else {
      breakWord(pieces, next, Math.max(...rooms.map(({ width }) => width)), options.language);
      forced = true;
    }
  }
  return lines;
}

/** Puts the pieces into lines that are known already, however wide these get. */
export function fillGivenLines(
  cut: readonly Piece[],
  { starts, heights }: GivenLines,
  { width, tabs, language }: Pick<LineOptions, 'width' | 'tabs' | 'language'>,
): FilledLine[] {
  const pieces = [...cut];
  const room = { left: 0, width };
  let next = 0;
  let below = 0;
  return starts.flatMap((_, order) => {
    const from = next;
    const top = below;
    const limit = starts[order + 1] ?? Infinity;
    for (let piece = pieces[next]; piece && piece.start < limit; piece = pieces[next]) {
      if (piece.end > limit) {
        pieces.splice(next, 1, ...splitPiece(piece, limit - piece.start, language));
      }
      next += 1;
    }
    const own = pieces.slice(from, next);
    const gaps = own.some(({ kind }) => kind === 'tab') ? gapsIn(own, tabs, room) : NO_GAPS;
    const stretches = [{ room, pieces: own, gaps }];
    const { height, baseline } = heights[order] ?? NO_HEIGHT;
    below += height;
    return own.length > 0 ? [{ top, height, baseline, stretches }] : [];
  });
}

const isNarrowed = (rooms: readonly Room[], { width }: LineOptions) =>
  rooms.length > 1 || (rooms[0]?.width ?? 0) < width;

function roomsAt(
  top: number,
  next: Piece | undefined,
  first: boolean,
  { width, exclusion, firstIndent, measure }: LineOptions,
): Room[] {
  const indent = first ? firstIndent : 0;
  if (!exclusion) return [{ left: indent, width: width - indent }];
  const height = exclusion.lineHeight || (next ? measure([next]).height : 0);
  if (top >= exclusion.bottom || top + height <= exclusion.top) {
    return [{ left: indent, width: width - indent }];
  }
  const left = exclusion.left + indent;
  const right = width - exclusion.right;
  const { holeStart, holeEnd } = exclusion;
  if (holeEnd <= holeStart) return [{ left, width: right - left }];
  return [
    { left, width: holeStart - left },
    { left: holeEnd, width: right - holeEnd },
  ];
}

function fillStretch(
  pieces: readonly Piece[],
  from: number,
  { room, forced, tabs }: { room: Room; forced: boolean; tabs: Tabs },
): Stretch {
  let end = from;
  let passed = 0;
  let gaps = NO_GAPS;
  let hasTabs = false;
  while (end < pieces.length && (end === from || pieces[end - 1]?.kind !== 'break')) {
    const after = wordEnd(pieces, end);
    let width = 0;
    let letters = 0;
    for (let at = end; at < after; at += 1) {
      const piece = pieces[at];
      width += piece?.width ?? 0;
      if (piece?.kind !== 'blank' && piece?.kind !== 'break') letters = width;
      hasTabs ||= piece?.kind === 'tab';
    }
    const found = hasTabs ? gapsIn(pieces.slice(from, after), tabs, room) : NO_GAPS;
    // Blanks at the end of a line need no room, before a break neither.
    const used = letters > 0 ? passed + letters + sumOf(found) : sumOf(found);
    if (used > room.width + TOLERANCE && !(forced && end === from)) break;
    gaps = found;
    passed += width;
    end = after;
  }
  return { room, pieces: pieces.slice(from, end), gaps };
}

function sumOf(gaps: ReadonlyMap<number, Gap>): number {
  let sum = 0;
  for (const { width } of gaps.values()) sum += width;
  return sum;
}

/** Behind the next place where a line can end. */
function wordEnd(pieces: readonly Piece[], from: number): number {
  for (let at = from; at < pieces.length; at += 1) {
    const piece = pieces[at];
    if (piece?.mayEnd || piece?.kind === 'tab' || piece?.kind === 'break') return at + 1;
  }
  return pieces.length;
}

/** Lets a line end within a word that is wider than the line: behind the last letter that fits, or the first. */
function breakWord(pieces: Piece[], from: number, room: number, language: string): void {
  const end = wordEnd(pieces, from);
  let left = room;
  for (let order = from; order < end; order += 1) {
    const piece = pieces[order];
    if (!piece) return;
    if (piece.width > left) {
      const before = pieces[order - 1];
      const place = lastPlaceWithin(piece, left);
      if (place === 0 && order > from && before) {
        pieces[order - 1] = { ...before, mayEnd: true };
      } else {
        const at = place || (placesIn(piece).at[1] ?? piece.text.length);
        if (at < piece.text.length) pieces.splice(order, 1, ...splitPiece(piece, at, language));
        else pieces[order] = { ...piece, mayEnd: true };
      }
      return;
    }
    left -= piece.width;
  }
}

function lastPlaceWithin(piece: Piece, room: number): number {
  const { at, x } = placesIn(piece);
  const passed = (place: number) => (piece.level % 2 === 0 ? place : piece.width - place);
  return at.findLast((_, order) => passed(x[order] ?? 0) <= room) ?? 0;
}
