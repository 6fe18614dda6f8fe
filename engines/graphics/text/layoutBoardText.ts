import type { FaceData } from './faceData.ts';
import { hasPictures } from './pictures.ts';
import { textGrounds, textPictures, type PlacedPicture, type TextGround } from './textGrounds.ts';
import { startsOf } from './lineRooms.ts';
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
  /** Where letters stand on a colour of their own; only known of letters whose width is. */
  grounds?: TextGround[];
  pictures?: PlacedPicture[];
}

export type FaceLookup = (run: TextRun) => FaceData | 'pending' | undefined;

/** The lines of a text on a board, the same in every browser and in the service. */
export function layoutBoardText(
  shape: BoardText,
  fallbackFamily: string,
  faceOf: FaceLookup,
): BoardTextLayout {
  const { text, fontSize, wrapWidth = 0 } = shape;
  const wraps = wrapWidth > 0;
  const hasGrounds = shape.spans?.some(({ bg }) => bg) ?? false;
  const hasOwn = hasPictures(shape);
  if (!wraps && !hasGrounds && !hasOwn) return ownLines(text, 'plain');
  const otherwise = wraps ? 'unmeasured' : 'plain';
  const styled = textStyleRuns(shape, fallbackFamily);
  if (!styled.ok) return ownLines(text, otherwise);
  const runs: MeasuredRun[] = [];
  let isPending = false;
  for (const run of styled.runs) {
    const face = faceOf(run);
    if (!face) return ownLines(text, otherwise);
    if (face === 'pending') isPending = true;
    else runs.push({ ...run, face });
  }
  if (isPending) return ownLines(text, 'pending');
  const { lines } = measureTextLines(text, runs, fontSize, shape);
  return {
    lines: lines.map((line) => line.text),
    starts: lines.map((line) => line.start),
    state: wraps ? 'measured' : 'plain',
    ...(hasGrounds && { grounds: textGrounds(shape, runs, lines) }),
    ...(hasOwn && { pictures: textPictures(shape, runs, lines) }),
  };
}

function ownLines(text: string, state: BoardTextLayout['state']): BoardTextLayout {
  return { lines: text.split('\n'), starts: startsOf(text), state };
}
