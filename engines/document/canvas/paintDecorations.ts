import type { Box } from '../pages/frames.ts';

/** Something marked on a page: a selection, a field, a proposed change. Boxes are pixels of the canvas. */
export interface Decoration {
  box: Box;
  /** The name of a colour of the design. */
  token: string;
  way: 'multiply' | 'edge' | 'strike' | 'underline';
  /** The letters that a line goes through. */
  mark?: { baseline: number; font: string; size: number };
}

/** How a colour of the design is written for a canvas. */
type ColourOf = (token: string) => string;

export function paintDecorations(
  canvas: CanvasRenderingContext2D,
  decorations: readonly Decoration[],
  colourOf: ColourOf,
): void {
  const grounds = Map.groupBy(
    decorations.filter(({ way }) => way === 'multiply'),
    ({ token }) => token,
  );
  for (const [token, found] of grounds) {
    multiplyFill(
      canvas,
      found.map(({ box }) => box),
      colourOf(token),
    );
  }
  canvas.save();
  for (const { box, token, way, mark } of decorations) {
    const { x, y, w, h } = box;
    canvas.strokeStyle = colourOf(token);
    if (way === 'edge') {
      const width = token === '--dv-trouve-bord' ? 2 : 1;
      canvas.lineWidth = width;
      canvas.strokeRect(x + width / 2, y + width / 2, w - width, h - width);
    } else if (way !== 'multiply') {
      const struck = mark ? mark.baseline - xHeightOf(canvas, mark) / 2 : h / 2;
      const at = y + (way === 'strike' ? struck : h - 1);
      canvas.lineWidth = 2;
      canvas.beginPath();
      canvas.moveTo(x, at);
      canvas.lineTo(x + w, at);
      canvas.stroke();
    }
  }
  canvas.restore();
}

/** Colours boxes so that their text stays readable; where they overlap, they are no darker. */
export function multiplyFill(
  canvas: CanvasRenderingContext2D,
  boxes: readonly Box[],
  colour: string,
): void {
  if (boxes.length === 0) return;
  const before = canvas.globalCompositeOperation;
  canvas.globalCompositeOperation = 'multiply';
  canvas.fillStyle = colour;
  canvas.beginPath();
  for (const { x, y, w, h } of boxes) canvas.rect(x, y, w, h);
  canvas.fill();
  canvas.globalCompositeOperation = before;
}

const heights = new Map<string, number>();
let isListening = false;

function xHeightOf(
  canvas: CanvasRenderingContext2D,
  { font, size }: { font: string; size: number },
): number {
  if (!isListening) document.fonts.addEventListener('loadingdone', () => heights.clear());
  isListening = true;
  let height = heights.get(font);
  if (height === undefined) {
    canvas.save();
    canvas.font = font;
    height = canvas.measureText('x').actualBoundingBoxAscent;
    canvas.restore();
    heights.set(font, height);
  }
  return height > 0 ? height : size / 2;
}

/** Each author has a colour, in the order in which they come; there are six. */
export function revisionToken(authors: string[], author: string): string {
  if (!authors.includes(author)) authors.push(author);
  return `--dv-rev-${(authors.indexOf(author) % 6) + 1}`;
}
