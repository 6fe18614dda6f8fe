import type { FaceData } from './faceData.ts';
import { measureTextLines, type MeasuredRun } from './measureLines.ts';
import { textStyleRuns, type BoardText, type TextRun } from './styleRuns.ts';

export interface BoardTextLayout {
  lines: string[];
  /** Where each line begins in the text: what is bold, coloured or a link is cut there. */
  starts: number[];
  /**
   * "plain" breaks only where the text does; "unmeasured" does too, since its width is not known, and "pending" until
   * its faces are there.
   */
  state: 'plain' | 'unmeasured' | 'pending' | 'measured';
}

export type FaceLookup = (run: TextRun) => FaceData | 'pending' | undefined;

/** The lines of a text on a board, the same in every browser and in the service. */
export function layoutBoardText(
  shape: BoardText,
  fallbackFamily: string,
  faceOf: FaceLookup,
): BoardTextLayout {
  const { text, fontSize, wrapWidth = 0 } = shape;
  if (!(wrapWidth > 0)) return ownLines(text, 'plain');
  const styled = textStyleRuns(shape, fallbackFamily);
  if (!styled.ok) return ownLines(text, 'unmeasured');
  const runs: MeasuredRun[] = [];
  let isPending = false;
  for (const run of styled.runs) {
    const face = faceOf(run);
    if (!face) return ownLines(text, 'unmeasured');
    if (face === 'pending') isPending = true;
    else runs.push({ ...run, face });
  }
  if (isPending) return ownLines(text, 'pending');
  const { lines } = measureTextLines(text, runs, fontSize, shape);
  return {
    lines: lines.map((line) => line.text),
    starts: lines.map((line) => line.start),
    state: 'measured',
  };
}

function ownLines(text: string, state: BoardTextLayout['state']): BoardTextLayout {
  const lines = text.split('\n');
  let next = 0;
  const starts = lines.map((line) => {
    const start = next;
    next += line.length + 1;
    return start;
  });
  return { lines, starts, state };
}
