import { stretchWidth, trimmedEnd, type MeasuredRun, type TextLine } from './measureLines.ts';
import type { TextPicture } from './pictures.ts';
import { piecesBetween, placeSpans, type BoardText } from './styleRuns.ts';

/** Where some letters of a line stand. */
interface LinePart {
  line: number;
  /** From the first letter of the line on. */
  left: number;
  width: number;
  lineWidth: number;
}

/** The colour behind letters. */
export interface TextGround extends LinePart {
  colour: string;
}

/** A picture in the place of a letter. */
export interface PlacedPicture extends LinePart {
  picture: TextPicture;
}

export const textGrounds = (
  shape: BoardText,
  runs: readonly MeasuredRun[],
  lines: readonly TextLine[],
): TextGround[] => partsOf(shape, runs, lines, colouredPieces(shape));

export function textPictures(
  shape: BoardText,
  runs: readonly MeasuredRun[],
  lines: readonly TextLine[],
): PlacedPicture[] {
  const pieces = runs.flatMap(({ start, end, picture }) =>
    picture
      ? Array.from({ length: end - start }, (_, at) => {
          return { start: start + at, end: start + at + 1, picture };
        })
      : [],
  );
  return partsOf(shape, runs, lines, pieces);
}

function partsOf<Piece extends { start: number; end: number }>(
  { text, letterSpacing = 0 }: BoardText,
  runs: readonly MeasuredRun[],
  lines: readonly TextLine[],
  pieces: readonly Piece[],
): (LinePart & Omit<Piece, 'start' | 'end'>)[] {
  const widthOf = (start: number, end: number) =>
    stretchWidth(text, runs, letterSpacing, start, end);
  return lines.flatMap((line, at) => {
    const lineEnd = trimmedEnd(text, line.start, line.end);
    return pieces
      .filter(({ start, end }) => start < lineEnd && end > line.start)
      .map(({ start, end, ...what }) => {
        const from = Math.max(start, line.start);
        const [left, width] = [widthOf(line.start, from), widthOf(from, Math.min(end, lineEnd))];
        return { line: at, left, width, lineWidth: line.width, ...what };
      });
  });
}

/** Of several colours behind the same letters, the last one counts. */
function colouredPieces({ text, spans = [] }: BoardText) {
  const placed = placeSpans(text, spans);
  const pieces: { start: number; end: number; colour: string }[] = [];
  for (const [start, end] of piecesBetween(text, placed)) {
    const colour = placed.findLast((span) => span.bg && span.start <= start && span.end >= end)?.bg;
    const last = pieces.at(-1);
    if (last?.end === start && last.colour === colour) last.end = end;
    else if (colour) pieces.push({ start, end, colour });
  }
  return pieces;
}
