import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { LaidParagraph } from './layoutSceneText.ts';
import { setParagraph } from './setParagraph.ts';

/** The letters of a paragraph as pixels of red, green, blue and opacity. */
export interface ParagraphRaster {
  pixels: Uint8ClampedArray<ArrayBuffer>;
  width: number;
  height: number;
  /** Where the text's own corner lies in them. */
  left: number;
  top: number;
  /** From that corner: where the first line has its first letter, and on what it stands. */
  start: number;
  baseline: number;
}

/** Nothing for a paragraph that shows nothing. */
export function paragraphRaster(
  engine: LayoutEngine,
  paragraph: LaidParagraph,
): ParagraphRaster | undefined {
  setParagraph(engine, paragraph);
  const top = Math.max(0, Math.ceil(-engine.contentTop()));
  const lowest = Math.max(1, Math.ceil(engine.contentHeight()), Math.ceil(engine.contentBottom()));
  // A line from right to left begins at its right end, also with a word that runs the other way.
  const [first = 0] = engine.caret(0);
  const start = paragraph.rightToLeft ? engine.contentWidth() : first;
  // Slanted letters reach over their edges, and a first line can hang out.
  const aside = Math.ceil(paragraph.fontPx / 4);
  const left = aside + Math.ceil(Math.max(0, -paragraph.indent));
  const width = left + Math.ceil(engine.contentWidth()) + aside;
  const height = top + lowest;
  if (width * height > MOST_PIXELS) return undefined;
  const pixels = new Uint8ClampedArray(width * height * 4);
  engine.paintInto(pixels, width, height, left, top);
  if (!pixels.some((value) => value > 0)) return undefined;
  const [baseline = 0] = engine.lineBaselines();
  return { pixels, width, height, left, top, start, baseline };
}

/** More than any slide shows; text of a size that only a broken file has. */
const MOST_PIXELS = 2 ** 26;
