import { endsByRules } from '../../text/lineEnds.ts';
import { compileFace } from './compileFace.ts';
import type { FaceData } from './faceData.ts';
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

export const LINE_HEIGHT = 1.2;

/** Breaks a text where a line gets wider than it may, as long as it holds more than one word. */
export function measureTextLines(
  text: string,
  runs: readonly MeasuredRun[],
  fontSize: number,
  options: LineOptions = {},
): TextLines {
  const wrapWidth = Math.max(0, options.wrapWidth ?? 0);
  const pitch = (options.lineHeight || LINE_HEIGHT) * fontSize;
  const widthOf = (start: number, end: number) =>
    stretchWidth(text, runs, options.letterSpacing ?? 0, start, trimmedEnd(text, start, end));
  const lines: TextLine[] = [];
  const overflows: TextLines['overflows'] = [];
  const close = (start: number, end: number) =>
    lines.push({ start, end, text: text.slice(start, end), width: widthOf(start, end) });
  let start = 0;
  for (const paragraph of text.split('\n')) {
    const end = start + paragraph.length;
    let lineStart = start;
    let wordStart = start;
    for (const place of wrapWidth && paragraph ? endsByRules(paragraph) : []) {
      const wordEnd = start + place;
      if (wordStart > lineStart && widthOf(lineStart, wordEnd) > wrapWidth) {
        close(lineStart, wordStart);
        lineStart = wordStart;
      }
      const width = widthOf(wordStart, wordEnd);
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
  return {
    lines,
    overflows,
    pitch,
    top: -above,
    bottom: (lines.length - 1) * pitch + below,
    width: Math.max(0, ...lines.map(({ width }) => width)),
  };
}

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

function pieceWidth(piece: string, { face, fontSize }: MeasuredRun, letterSpacing: number): number {
  const { glyph, substitute, kern } = compileFace(face);
  const letters = Array.from(piece, (letter) => glyph(letter.codePointAt(0) ?? 0));
  let units = 0;
  let before: number | undefined;
  for (const glyph of substitute(letters)) {
    if (before !== undefined) units += kern(before, glyph);
    units += face.advances[glyph] ?? face.advances[0] ?? 0;
    before = glyph;
  }
  return (units * fontSize) / face.unitsPerEm + letters.length * letterSpacing;
}
