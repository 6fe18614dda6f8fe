import {
  fillGivenLines,
  fillLines,
  type Exclusion,
  type FilledLine,
  type GivenLines,
  type Stretch,
} from './fillLines.ts';
import { cutPieces, type Piece } from './pieces.ts';
import type { FontBook } from './fontBook.ts';
import type { Run } from './styledText.ts';
import type { Tabs } from './tabs.ts';

export type Alignment = 'left' | 'center' | 'right' | 'justify';

/** How a text is set. Lengths are in pixels. */
export interface Setting {
  width: number;
  alignment: Alignment;
  firstIndent: number;
  /** Multiplies the natural height of each line. */
  lineFactor: number;
  /** Takes the place of the fonts' own height of lines; 0 for none. */
  naturalHeight: number;
  /** Lines follow from the size of their letters alone, as in presentations, whatever their fonts say. */
  linesBySize: boolean;
  exclusion: Exclusion | undefined;
  /** Else lines end where there is no more room. */
  lines: GivenLines | undefined;
  tabs: Tabs;
  language: string;
  hangulWords: boolean;
  /** Lines begin on the right, whatever their first letters are. */
  rightToLeft: boolean;
}

/** A piece where it stands on the screen. */
export interface Box {
  piece: Piece;
  x: number;
  /** Wider than the piece for tabs, and for blanks that spread a line. */
  width: number;
  leader: string;
  /** It stands behind the last letters of its line, and shows nothing. */
  hangs: boolean;
}

export interface Line {
  /** Places in the text. */
  start: number;
  end: number;
  top: number;
  height: number;
  baseline: number;
  /** Those of each stretch from left to right. */
  boxes: readonly Box[];
  /** Where its last letters end. */
  right: number;
  /** It ends where the text says so. */
  hard: boolean;
}

export function layOut(runs: readonly Run[], fonts: FontBook, setting: Setting): Line[] {
  const { language, hangulWords, rightToLeft } = setting;
  const pieces = cutPieces(runs, { fonts, language, hangulWords, rightToLeft });
  const filled = setting.lines
    ? fillGivenLines(pieces, setting.lines, setting)
    : fillLines(pieces, { ...setting, measure: (taken) => measure(taken, setting) });
  const lines: Line[] = filled.map(
    (line, order) => new FullLine(line, order === filled.length - 1, setting),
  );
  const last = pieces.at(-1);
  const above = lines.at(-1);
  // Behind a last break there is one more line, for the caret to stand in.
  if (last?.kind === 'break' && above) {
    const top = above.top + above.height;
    const { height, baseline } = setting.lines?.heights[lines.length] ?? measure([last], setting);
    const empty = { start: last.end, end: last.end, boxes: [], right: 0, hard: true };
    lines.push({ ...empty, top, height, baseline: top + baseline });
  }
  return lines;
}

/** Its boxes are placed when somebody asks for them: long documents only need to know how high it is. */
class FullLine implements Line {
  readonly start: number;
  readonly end: number;
  readonly top: number;
  readonly height: number;
  readonly baseline: number;
  readonly hard: boolean;
  readonly #stretches: readonly Stretch[];
  readonly #setting: Setting;
  #placed: Pick<Line, 'boxes' | 'right'> | undefined;

  constructor(line: FilledLine, isLast: boolean, setting: Setting) {
    const pieces = line.stretches.map((stretch) => stretch.pieces);
    const last = pieces.findLast(({ length }) => length > 0)?.at(-1);
    this.start = pieces.find(({ length }) => length > 0)?.[0]?.start ?? 0;
    this.end = last?.end ?? 0;
    this.top = line.top;
    this.height = line.height;
    this.baseline = line.top + line.baseline;
    this.hard = isLast || last?.kind === 'break';
    this.#stretches = line.stretches;
    this.#setting = setting;
  }

  get boxes(): readonly Box[] {
    return this.#place().boxes;
  }

  get right(): number {
    return this.#place().right;
  }

  #place() {
    if (!this.#placed) {
      const { alignment: wanted, rightToLeft, lines } = this.#setting;
      const start = rightToLeft ? 'right' : 'left';
      const alignment = wanted === 'justify' && this.hard ? start : wanted;
      const least = lines ? -Infinity : 0;
      const placed = this.#stretches.map((one) => placeStretch(one, alignment, rightToLeft, least));
      this.#placed = {
        boxes: placed.flatMap(({ boxes }) => boxes),
        right: Math.max(...placed.map(({ right }) => right)),
      };
    }
    return this.#placed;
  }
}

/** The largest of its letters make a line as high as it is. What a factor adds stands above them. */
function measure(pieces: readonly Piece[], setting: Setting) {
  const { lineFactor, naturalHeight, linesBySize } = setting;
  if (linesBySize) {
    const largest = Math.max(0, ...pieces.map(({ style }) => style.size));
    const height = (naturalHeight || 1.2 * largest) * lineFactor;
    // Lines that stand closer lose room on both sides of their letters.
    return { height, baseline: lineFactor < 1 ? 0.8 * height : height - 0.2 * largest };
  }
  let ascent = 0;
  let below = 0;
  for (const { scale, face } of pieces) {
    const { facts } = face.font;
    ascent = Math.max(ascent, facts.ascent * scale);
    below = Math.max(below, (facts.descent + facts.lineGap) * scale);
  }
  const height = (naturalHeight || ascent + below) * lineFactor;
  return { height, baseline: height - below };
}

/** Lines that are wider than their room begin before it, if there can be less than no free room. */
function placeStretch(
  { room, pieces, gaps }: Stretch,
  alignment: Alignment,
  rightToLeft: boolean,
  least: number,
) {
  const letters = pieces.findLastIndex(({ kind }) => kind === 'letters' || kind === 'tab') + 1;
  const widths = pieces.map((piece, order) => gaps.get(order)?.width ?? piece.width);
  let used = 0;
  for (let order = 0; order < letters; order += 1) used += widths[order] ?? 0;
  const free = Math.max(least, room.width - used);
  const spreads = alignment === 'justify' && spread(pieces, widths, letters, free);
  const shift = alignment === 'center' ? free / 2 : alignment === 'right' ? free : 0;
  let x = room.left + shift;
  // What stands behind the last letters is to their left then.
  if (rightToLeft) for (const width of widths.slice(letters)) x -= width;
  const boxes: Box[] = [];
  for (const order of onScreen(pieces, letters, rightToLeft ? 1 : 0)) {
    const piece = pieces[order];
    const width = widths[order] ?? 0;
    const leader = gaps.get(order)?.leader ?? '';
    if (piece) boxes.push({ piece, x, width, leader, hangs: order >= letters });
    x += width;
  }
  return { boxes, right: room.left + shift + used + (spreads ? free : 0) };
}

/** Gives the free room to the gaps between the words, but for those before the last tab, if there are any. */
function spread(
  pieces: readonly Piece[],
  widths: number[],
  letters: number,
  free: number,
): boolean {
  const first = pieces.findLastIndex(({ kind }) => kind === 'tab') + 1;
  const gaps = pieces.map((piece, order) =>
    order < first || order >= letters ? 0 : gapsOf(piece, order === letters - 1),
  );
  const all = gaps.reduce((sum, count) => sum + count, 0);
  if (all === 0) return false;
  for (const [order, count] of gaps.entries()) {
    if (count > 0) widths[order] = (pieces[order]?.width ?? 0) + (free * count) / all;
  }
  return true;
}

/** Chinese and Japanese have no blanks: their letters stand further apart. */
const gapsOf = ({ kind, text }: Piece, isLast: boolean) =>
  kind === 'blank' ? text.length : Number(!isLast && UNPARTED.test(text));
const UNPARTED = /[\u3000-\u30ff\u3400-\u9fff\uf900-\ufaff\uff00-\uff60]$/;

/** The order of the pieces from left to right; what stands behind the last letters follows the text's own direction. */
function onScreen(pieces: readonly Piece[], letters: number, own: number): number[] {
  const orders = pieces.map((_, order) => order);
  const levels = pieces.map(({ level }, order) => (order < letters ? level : own));
  for (let level = Math.max(...levels); level > 0; level -= 1) {
    for (let from = 0; from < orders.length; from += 1) {
      let to = from;
      while (to < orders.length && (levels[orders[to] ?? 0] ?? 0) >= level) to += 1;
      if (to > from + 1) orders.splice(from, to - from, ...orders.slice(from, to).toReversed());
      from = to;
    }
  }
  return orders;
}
