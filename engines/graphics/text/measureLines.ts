import { endsByRules } from '../../text/lineEnds.ts';
import { compileFace } from './compileFace.ts';
import type { FaceData } from './faceData.ts';
import { LINE_HEIGHT, roomsOf } from './lineRooms.ts';
import type { TextRun } from './styleRuns.ts';

export interface MeasuredRun extends TextRun {
  face: FaceData;
}

export interface LineOptions {
  wrapWidth?: number | undefined;
  lineHeight?: number | undefined;
  letterSpacing?: number | undefined;
}

/** Lengths are those of the scene; heights count from the baseline of the first line. */
export interface TextLines {
  lines: TextLine[];
  /** Words that are wider than a line. */
  overflows: { start: number; end: number; word: string; width: number; overrun: number }[];
  /** How high a line in the text's own size is. */
  pitch: number;
  top: number;
  bottom: number;
  width: number;
}

export interface TextLine {
  start: number;
  end: number;
  /** With the blanks at its end, which do not count as its width. */
  text: string;
  width: number;
}

/** Breaks a text where a line gets wider than it may, as long as it holds more than one word. */
export function measureTextLines(
  text: string,
  runs: readonly MeasuredRun[],
  fontSize: number,
  options: LineOptions = {},
): TextLines {
  const wrapWidth = Math.max(0, options.wrapWidth ?? 0);
  const pitch = (options.lineHeight || LINE_HEIGHT) * fontSize;
  const spacing = options.letterSpacing ?? 0;
  const widthOf = (start: number, end: number) =>
    stretchWidth(text, runs, spacing, start, trimmedEnd(text, start, end));
  const loose = LOOSE * Math.max(fontSize, ...runs.map((run) => run.fontSize));
  const lines: TextLine[] = [];
  const overflows: TextLines['overflows'] = [];
  const close = (start: number, end: number) =>
    lines.push({ start, end, text: text.slice(start, end), width: widthOf(start, end) });
  let start = 0;
  for (const paragraph of text.split('\n')) {
    const end = start + paragraph.length;
    let lineStart = start;
    let wordStart = start;
    /** At least as wide as the line is: only near its end it has to be measured as a whole. */
    let wide = 0;
    for (const place of wrapWidth && paragraph ? endsByRules(paragraph) : []) {
      const wordEnd = start + place;
      const own = stretchWidth(text, runs, spacing, wordStart, wordEnd) + loose;
      const isNear = wide + own > wrapWidth;
      if (wordStart > lineStart && isNear && widthOf(lineStart, wordEnd) > wrapWidth) {
        close(lineStart, wordStart);
        lineStart = wordStart;
        wide = 0;
      }
      wide += own;
      const width = own > wrapWidth ? widthOf(wordStart, wordEnd) : 0;
      if (width > wrapWidth) {
        const word = text.slice(wordStart, wordEnd).trimEnd();
        const overrun = width - wrapWidth;
        overflows.push({ start: wordStart, end: wordStart + word.length, word, width, overrun });
      }
      wordStart = wordEnd;
    }
    close(lineStart, end);
    start = end + 1;
  }
  const { above, below } = extentOf(runs);
  const rooms = roomsOf(
    lines.map((line) => line.start),
    runs,
    fontSize,
    options.lineHeight || LINE_HEIGHT,
  );
  return {
    lines,
    overflows,
    pitch,
    top: -above,
    bottom: (rooms.at(-1)?.baseline ?? 0) + below,
    width: Math.max(0, ...lines.map(({ width }) => width)),
  };
}

/** By how much of their size a word and the next one can stand further apart than each by itself. */
const LOOSE = 0.2;

function extentOf(runs: readonly MeasuredRun[]): { above: number; below: number } {
  const sizes = runs.map(({ face, fontSize }) => ({
    above: (face.ascender * fontSize) / face.unitsPerEm,
    below: (-face.descender * fontSize) / face.unitsPerEm,
  }));
  return {
    above: Math.max(...sizes.map(({ above }) => above)),
    below: Math.max(...sizes.map(({ below }) => below)),
  };
}

/** Blanks at the end of a line do not count. */
export const trimmedEnd = (text: string, start: number, end: number) =>
  start + text.slice(start, end).trimEnd().length;

export function stretchWidth(
  text: string,
  runs: readonly MeasuredRun[],
  letterSpacing: number,
  start: number,
  end: number,
): number {
  let width = 0;
  for (let at = start; at < end;) {
    const run = runs.find((run) => run.start <= at && at < run.end) ?? runs.at(-1);
    if (!run) break;
    const pieceEnd = run.end > at ? Math.min(run.end, end) : end;
    width += pieceWidth(text.slice(at, pieceEnd), run, letterSpacing);
    at = pieceEnd;
  }
  return width;
}

function pieceWidth(piece: string, run: MeasuredRun, letterSpacing: number): number {
  const { face, fontSize, picture } = run;
  if (picture) return piece.length * (picture.w + letterSpacing);
  const { units, letters } = measured(piece, face);
  return (units * fontSize) / face.unitsPerEm + letters * letterSpacing;
}

interface Measured {
  /** Of the face. */
  units: number;
  letters: number;
}

/** Words come again and again, with each key that somebody presses. */
const words = new WeakMap<FaceData, Map<string, Measured>>();
const [LONGEST_WORD, MOST_WORDS] = [12, 5000];

function measured(piece: string, face: FaceData): Measured {
  // A longer one would keep all of its text in memory.
  if (piece.length > LONGEST_WORD) return measure(piece, face);
  let known = words.get(face);
  if (!known || known.size > MOST_WORDS) words.set(face, (known = new Map()));
  let width = known.get(piece);
  if (!width) known.set(piece, (width = measure(piece, face)));
  return width;
}

function measure(piece: string, face: FaceData): Measured {
  const { glyph, substitute, kern } = compileFace(face);
  const letters = Array.from(piece, (letter) => glyph(letter.codePointAt(0) ?? 0));
  let units = 0;
  let before: number | undefined;
  for (const glyph of substitute(letters)) {
    if (before !== undefined) units += kern(before, glyph);
    units += face.advances[glyph] ?? face.advances[0] ?? 0;
    before = glyph;
  }
  return { units, letters: letters.length };
}
