import { stretchWidth, trimmedEnd, type MeasuredRun, type TextLine } from './measureLines.ts';
import { piecesBetween, placeSpans, type BoardText } from './styleRuns.ts';

/** The colour behind some letters of a line. */
export interface TextGround {
  line: number;
  /** From the first letter of the line on. */
  left: number;
  width: number;
  lineWidth: number;
  colour: string;
}

export function textGrounds(
  shape: BoardText,
  runs: readonly MeasuredRun[],
  lines: readonly TextLine[],
): TextGround[] {
  const { text, letterSpacing = 0 } = shape;
  const pieces = colouredPieces(shape);
  const widthOf = (start: number, end: number) =>
    stretchWidth(text, runs, letterSpacing, start, end);
  return lines.flatMap((line, at) => {
    const lineEnd = trimmedEnd(text, line.start, line.end);
    return pieces
      .filter(({ start, end }) => start < lineEnd && end > line.start)
      .map(({ start, end, colour }) => {
        const from = Math.max(start, line.start);
        const [left, width] = [widthOf(line.start, from), widthOf(from, Math.min(end, lineEnd))];
        return { line: at, left, width, lineWidth: line.width, colour };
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
