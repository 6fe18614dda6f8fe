import type { TextShape } from '../scene/shapes.ts';
import { textStyleRuns } from './styleRuns.ts';

/** What the heights of lines go by. */
export type SizedText = Pick<TextShape, 'text' | 'fontSize' | 'lineHeight' | 'spans'>;

/** A line of a text; places count down from the baseline of the first one. */
export interface LineRoom {
  top: number;
  height: number;
  baseline: number;
}

interface SizedRun {
  start: number;
  end: number;
  fontSize: number;
}

export const LINE_HEIGHT = 1.2;

/** How far below the top of its line a letter stands: in the middle of it. */
const ascentOf = (lineHeight: number) => (lineHeight - 1) / 2 + 0.8;

/** Each line is as high as its largest letters ask, and none is lower than the text's own size does. */
export function lineRooms(shape: SizedText, starts: readonly number[]): LineRoom[] {
  return roomsOf(starts, sizedRuns(shape), shape.fontSize, shape.lineHeight);
}

export function roomsOf(
  starts: readonly number[],
  runs: readonly SizedRun[],
  fontSize: number,
  lineHeight = LINE_HEIGHT,
): LineRoom[] {
  const ascent = ascentOf(lineHeight);
  const sizes = largestIn(starts, runs, fontSize);
  let top = -ascent * (sizes[0] ?? fontSize);
  return sizes.map((size) => {
    const room = { top, height: lineHeight * size, baseline: top + ascent * size };
    top += room.height;
    return room;
  });
}

/** Of the lines that the text itself has. */
export function startsOf(text: string): number[] {
  const starts = [0];
  for (let end = text.indexOf('\n'); end >= 0; end = text.indexOf('\n', end + 1)) {
    starts.push(end + 1);
  }
  return starts;
}

/** Letters of one size; most texts have no other than their own. */
export function sizedRuns({ text, fontSize, spans = [] }: SizedText): SizedRun[] {
  const own = spans.filter((span) => span.fontSize !== undefined);
  if (own.length === 0) return [{ start: 0, end: text.length, fontSize }];
  const styled = textStyleRuns({ text, fontSize, spans: own }, '');
  return styled.ok ? styled.runs : [];
}

/** The size of the largest letters in each line. Lines and runs come in the order of the text. */
export function largestIn(
  starts: readonly number[],
  runs: readonly SizedRun[],
  fontSize: number,
): number[] {
  let at = 0;
  return starts.map((start, line) => {
    const end = starts[line + 1] ?? Infinity;
    let largest = fontSize;
    while (at < runs.length && (runs[at]?.end ?? 0) <= start) at += 1;
    for (let next = at; next < runs.length; next += 1) {
      const run = runs[next];
      if (!run || run.start >= end) break;
      largest = Math.max(largest, run.fontSize);
    }
    return largest;
  });
}
