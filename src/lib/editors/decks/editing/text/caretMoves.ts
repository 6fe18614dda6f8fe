import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { hitByte, caretBox, linesOf } from './letterPlaces.ts';
import { pointsOf, type TextPlace, type TextRange } from './textPlaces.ts';

export type Step = 1 | -1;

export const START: TextPlace = { para: 0, byte: 0 };
export const endOf = (paragraphs: readonly LaidParagraph[]): TextPlace => {
  const last = paragraphs.at(-1);
  return last ? { para: last.para, byte: pointsOf(last).byteLength } : START;
};

const letters = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/** The place behind the next letter, or before the last one; accents and joined emojis belong to theirs. */
function besideLetter(points: CodePoints, byte: number, step: Step): number {
  const units = points.toUnits(points.fromBytes(byte));
  const letter = letters.segment(points.text).containing(step === 1 ? units : units - 1);
  if (!letter) return byte;
  const place = letter.index + (step === 1 ? letter.segment.length : 0);
  return points.toBytes(points.fromUnits(place));
}

const besideWord = (points: CodePoints, byte: number, step: Step) =>
  points.toBytes(points.wordBoundary(points.fromBytes(byte), step));

/** By a letter or a word, over the edges of paragraphs too. */
export function placeBeside(
  paragraphs: readonly LaidParagraph[],
  { para, byte }: TextPlace,
  step: Step,
  byWord: boolean,
): TextPlace {
  const at = paragraphs.findIndex((one) => one.para === para);
  const paragraph = paragraphs[at];
  if (!paragraph) return { para, byte };
  const points = pointsOf(paragraph);
  if (byte !== (step === 1 ? points.byteLength : 0)) {
    return { para, byte: (byWord ? besideWord : besideLetter)(points, byte, step) };
  }
  const next = paragraphs[at + step];
  if (!next) return { para, byte };
  return { para: next.para, byte: step === 1 ? 0 : pointsOf(next).byteLength };
}

/** The word that a place is in or beside; nothing between other signs. */
export function wordAround(paragraph: LaidParagraph, byte: number): TextRange | undefined {
  const points = pointsOf(paragraph);
  const [from, to] = points.wordAt(points.fromBytes(byte));
  if (!/^[\p{L}\p{N}\p{M}_]/u.test(points.slice(from, to))) return undefined;
  const { para } = paragraph;
  return {
    start: { para, byte: points.toBytes(from) },
    end: { para, byte: points.toBytes(to) },
  };
}

/** The line as one sees it, without the break that ends it. */
export function lineAround(
  layout: LayoutEngine,
  paragraph: LaidParagraph,
  byte: number,
): TextRange | undefined {
  const line = linesOf(layout, paragraph).findLast(({ from }) => from <= byte);
  if (!line) return undefined;
  const points = pointsOf(paragraph);
  const letters = points.slice(points.fromBytes(line.from), points.fromBytes(line.to));
  const { para } = paragraph;
  const end = line.to - (letters.endsWith('\v') ? 1 : 0);
  return { start: { para, byte: line.from }, end: { para, byte: end } };
}

/** Straight up or down from x, which the caret keeps on its way; to the edge of the text where there is no more line. */
export function placeAcross(
  layout: LayoutEngine,
  paragraphs: readonly LaidParagraph[],
  { para, byte }: TextPlace,
  step: Step,
  column: number | undefined,
): { place: TextPlace; x: number } | undefined {
  const at = paragraphs.findIndex((one) => one.para === para);
  const own = paragraphs[at];
  const caret = own && caretBox(layout, own, byte);
  if (!caret) return undefined;
  const x = column ?? caret.x;
  const order = linesOf(layout, own).findLastIndex(({ from }) => from <= byte) + step;
  const isHere = order >= 0 && order < linesOf(layout, own).length;
  const paragraph = isHere ? own : paragraphs[at + step];
  if (!paragraph) return { place: step === 1 ? endOf(paragraphs) : START, x };
  const lines = linesOf(layout, paragraph);
  const line = isHere ? lines[order] : lines.at(step === 1 ? 0 : -1);
  const y = paragraph.y + (line ? line.y + line.h / 2 : 0);
  return { place: { para: paragraph.para, byte: hitByte(layout, paragraph, [x, y]) }, x };
}
