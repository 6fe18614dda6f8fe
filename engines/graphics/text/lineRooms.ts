import type { TextShape } from '../scene/shapes.ts';
import type { TextPicture } from './pictures.ts';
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
  picture?: TextPicture;
}

/** What stands highest in a line: its largest letters, or a picture. */
interface Largest {
  letters: number;
  picture: number;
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
  const rooms: LineRoom[] = [];
  let below = 0;
  for (const { letters, picture } of largestIn(starts, runs, fontSize)) {
    const above = Math.max(ascent * letters, picture);
    const top = rooms.length === 0 ? -above : below;
    const height = lineHeight * letters + above - ascent * letters;
    rooms.push({ top, height, baseline: top + above });
    below = top + height;
  }
  return rooms;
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
  const own = spans.filter((span) => span.fontSize !== undefined || span.embed !== undefined);
  if (own.length === 0) return [{ start: 0, end: text.length, fontSize }];
  const styled = textStyleRuns({ text, fontSize, spans: own }, '');
  return styled.ok ? styled.runs : [];
}

/** Lines and runs come in the order of the text. */
export function largestIn(
  starts: readonly number[],
  runs: readonly SizedRun[],
  fontSize: number,
): Largest[] {
  let at = 0;
  return starts.map((start, line) => {
    const end = starts[line + 1] ?? Infinity;
    let [letters, picture] = [fontSize, 0];
    while (at < runs.length && (runs[at]?.end ?? 0) <= start) at += 1;
    for (let next = at; next < runs.length; next += 1) {
      const run = runs[next];
      if (!run || run.start >= end) break;
      letters = Math.max(letters, run.fontSize);
      picture = Math.max(picture, run.picture?.h ?? 0);
    }
    return { letters, picture };
  });
}
