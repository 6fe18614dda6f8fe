import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import type { SceneRun } from '@dovrane/engines/deck/scene.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';

/** A place in the text of a shape: a paragraph, and the bytes of it that stand before. */
export interface TextPlace {
  para: number;
  byte: number;
}

export interface TextRange {
  start: TextPlace;
  end: TextPlace;
}

/** The same place as the deck knows it: a run of the slide, and the letters of it that stand before. */
export interface RunPlace {
  run: number;
  char: number;
}

/** A stretch of one run. */
export interface RunPiece {
  run: number;
  from: number;
  to: number;
  text: string;
  look: SceneRun;
}

export const isBefore = (one: TextPlace, other: TextPlace) =>
  one.para < other.para || (one.para === other.para && one.byte < other.byte);

export const isSamePlace = (one: TextPlace, other: TextPlace) =>
  one.para === other.para && one.byte === other.byte;

export const inOrder = (one: TextPlace, other: TextPlace): TextRange =>
  isBefore(other, one) ? { start: other, end: one } : { start: one, end: other };

export const pointsOf = ({ runs }: Pick<LaidParagraph, 'runs'>) =>
  new CodePoints(runs.map(({ t }) => t).join(''));

/** The runs of a paragraph, with the byte at which each begins. */
function runsOf({ runs, runOffset }: LaidParagraph) {
  let end = 0;
  return runs.map((look, order) => {
    const points = new CodePoints(look.t);
    const start = end;
    end += points.byteLength;
    return { run: runOffset + order, look, points, start, end };
  });
}

/** Between two runs, a place belongs to the one before it: what is typed there looks like that. */
export function runPlaceAt(paragraph: LaidParagraph, byte: number): RunPlace & { look: SceneRun } {
  const runs = runsOf(paragraph);
  const found = runs.find(({ end }) => byte <= end) ?? runs.at(-1);
  if (!found) return { run: paragraph.runOffset, char: 0, look: { t: '' } };
  const { run, look, points, start } = found;
  return { run, char: points.fromBytes(byte - start), look };
}

/** Nothing when the run is none of this paragraph. */
export function byteOf(paragraph: LaidParagraph, { run, char }: RunPlace): number | undefined {
  const found = runsOf(paragraph).find((one) => one.run === run);
  return found && found.start + found.points.toBytes(char);
}

/** What a range covers, run by run. */
export function piecesIn(
  paragraphs: readonly LaidParagraph[],
  { start, end }: TextRange,
): RunPiece[] {
  return paragraphs.flatMap((paragraph) => {
    const { para } = paragraph;
    if (para < start.para || para > end.para) return [];
    const first = para === start.para ? start.byte : 0;
    const last = para === end.para ? end.byte : Infinity;
    return runsOf(paragraph).flatMap(({ run, look, points, start: before }) => {
      const [from, to] = [points.fromBytes(first - before), points.fromBytes(last - before)];
      return from < to ? [{ run, from, to, text: points.slice(from, to), look }] : [];
    });
  });
}
