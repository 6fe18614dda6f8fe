import type { Place } from '../scene.ts';

const EMU_PER_POINT = 12_700;
/** A letter is about half as wide as the font is high, and a line a fifth higher. */
const LETTER = 0.5;
const LINE = 1.2;

/** About so many lines does a text take, at a size in points. */
export function linesOf(text: string, size: number, width: number): number {
  const room = Math.max(1, width / EMU_PER_POINT / (size * LETTER));
  const lines = text.split('\n').map((line) => Math.ceil(line.length / room));
  return lines.reduce((sum, count) => sum + Math.max(1, count), 0);
}

export const heightOf = (lines: number, size: number) => lines * size * LINE * EMU_PER_POINT;

interface FittedText {
  text: string;
  /** In points. */
  size: number;
  before: number;
  indent: number;
}

const SCALES = [100, 92.5, 85, 77.5, 70, 62.5, 55, 47.5, 40, 32.5, 25];

/** How much smaller the letters have to be for all paragraphs to find room, in percent. */
export function scaleToFit(paragraphs: readonly FittedText[], { w, h }: Place): number {
  const fits = (scale: number) => {
    const height = paragraphs.reduce((sum, { text, size, before, indent }) => {
      const small = (size * scale) / 100;
      return sum + heightOf(linesOf(text, small, w - indent), small) + before * EMU_PER_POINT;
    }, 0);
    return height <= h;
  };
  return SCALES.find(fits) ?? 25;
}

export const fittedBody = (scale: number) =>
  `<a:bodyPr><a:normAutofit${scale < 100 ? ` fontScale="${scale * 1000}"` : ''}/></a:bodyPr>`;
