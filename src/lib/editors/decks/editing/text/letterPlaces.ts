import { setParagraph } from '@dovrane/engines/deck/draw/text/setParagraph.ts';
import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { pointsOf, type TextRange } from './textPlaces.ts';

/** Where the letters of a paragraph stand on the canvas, before that is turned as the shape is. */

/** An empty paragraph has a line too, as high as what is typed there. */
function relayout(layout: LayoutEngine, paragraph: LaidParagraph): void {
  const { runs } = paragraph;
  const isEmpty = runs.every(({ t }) => t === '');
  setParagraph(layout, isEmpty ? { ...paragraph, runs: [{ ...runs[0], t: ' ' }] } : paragraph);
}

export function caretBox(
  layout: LayoutEngine,
  paragraph: LaidParagraph,
  byte: number,
): Place | undefined {
  relayout(layout, paragraph);
  const [x, y, h] = layout.caret(byte);
  if (x === undefined || y === undefined || h === undefined) return undefined;
  return { x: paragraph.x + x, y: paragraph.y + y, w: 0, h };
}

/** One box for each line that a range reaches into. */
export function chosenBoxes(
  layout: LayoutEngine,
  paragraphs: readonly LaidParagraph[],
  { start, end }: TextRange,
): Place[] {
  const boxes: Place[] = [];
  for (const paragraph of paragraphs) {
    const { para } = paragraph;
    if (para < start.para || para > end.para) continue;
    const from = para === start.para ? start.byte : 0;
    const to = para === end.para ? end.byte : pointsOf(paragraph).byteLength;
    relayout(layout, paragraph);
    const numbers = layout.selectionRects(from, to);
    for (let at = 0; at < numbers.length; at += 4) {
      const [x = 0, y = 0, w = 0, h = 0] = numbers.subarray(at, at + 4);
      boxes.push({ x: paragraph.x + x, y: paragraph.y + y, w, h });
    }
  }
  return boxes;
}

/** The place that is nearest to a point. */
export function hitByte(layout: LayoutEngine, paragraph: LaidParagraph, [x, y]: Point): number {
  if (paragraph.runs.every(({ t }) => t === '')) return 0;
  relayout(layout, paragraph);
  return Math.max(0, layout.hit(x - paragraph.x, y - paragraph.y));
}

interface LineSpan {
  /** Bytes; a break that ends the line is the last of them. */
  from: number;
  to: number;
  /** From the top of the paragraph. */
  y: number;
  h: number;
}

export function linesOf(layout: LayoutEngine, paragraph: LaidParagraph): LineSpan[] {
  relayout(layout, paragraph);
  return JSON.parse(layout.lineSpansJson());
}

export type Point = readonly [x: number, y: number];

/** A point of the canvas as it lies to a paragraph, whose shape may be turned. */
export const localPt = (paragraph: LaidParagraph, point: Point) =>
  turnPoint(paragraph, point, -paragraph.turn);

/** The other way round. */
export const pointOnCanvas = (paragraph: LaidParagraph, point: Point) =>
  turnPoint(paragraph, point, paragraph.turn);

function turnPoint({ box }: LaidParagraph, [x, y]: Point, degrees: number): Point {
  if (degrees % 360 === 0) return [x, y];
  const [middleX, middleY] = middleOf(box);
  const angle = (degrees * Math.PI) / 180;
  const [dx, dy] = [x - middleX, y - middleY];
  return [
    middleX + dx * Math.cos(angle) - dy * Math.sin(angle),
    middleY + dx * Math.sin(angle) + dy * Math.cos(angle),
  ];
}
