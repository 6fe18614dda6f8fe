import type { Colour, PatternFill } from '../../scene.ts';
import { hiddenCanvas, type DrawingContext } from '../canvas.ts';
import { blend, colourText } from '../colours.ts';

/** On a slide of this width a pattern's squares have their own size. */
const BASE_WIDTH = 1280;
const WHITE: Colour = [255, 255, 255];

/** How many pixels wide the squares are; 0 when they would be too small to be seen. */
export const squareSize = ({ s = 10 }: PatternFill, slideWidth: number) =>
  Math.round(((s / 10) * slideWidth) / BASE_WIDTH);

/** What to fill with: a repeated cell of eight by eight squares, or one colour from afar. */
export function patternStyle(
  context: DrawingContext,
  pattern: PatternFill,
  slideWidth: number,
): string | CanvasPattern {
  const { fg, bg, bits, cv = 500 } = pattern;
  const size = squareSize(pattern, slideWidth);
  if (size < 1 || !/^[\da-f]{16}$/i.test(bits))
    return colourText(blend(fg, bg ?? WHITE, cv / 1000));
  const cell = hiddenCanvas(8 * size, 8 * size);
  if (!cell) return colourText(fg);
  if (bg) {
    cell.context.fillStyle = colourText(bg);
    cell.context.fillRect(0, 0, 8 * size, 8 * size);
  }
  cell.context.fillStyle = colourText(fg);
  for (let row = 0; row < 8; row += 1) {
    const squares = Number.parseInt(bits.slice(2 * row, 2 * row + 2), 16);
    for (let column = 0; column < 8; column += 1) {
      if (squares & (128 >> column)) cell.context.fillRect(column * size, row * size, size, size);
    }
  }
  return context.createPattern(cell.canvas, 'repeat') ?? colourText(fg);
}
