import type { OpenWord } from './openWord.ts';
import { type DrawingLook, drawingsOnPage } from './pageDrawings.ts';

const MOST_SCALE = 3;

/** Draws a page as large as the canvas is shown: its text, its pictures, and what people propose to change. */
export function paintPage(
  element: HTMLCanvasElement,
  open: OpenWord,
  index: number,
  look: DrawingLook,
): void {
  const { renderer } = open;
  const canvas = element.getContext('2d');
  const page = { w: renderer.pageWidthAt(index), h: renderer.pageHeightAt(index) };
  const shown = (element.clientWidth * devicePixelRatio) / page.w;
  if (!canvas || shown === 0) return;
  const scale = Math.min(MOST_SCALE, shown);
  renderer.renderScale = scale;
  const [width, height] = [Math.round(page.w * scale), Math.round(page.h * scale)];
  if (element.width !== width) element.width = width;
  if (element.height !== height) element.height = height;
  const pixels = new Uint8ClampedArray(renderer.renderPage(index));
  canvas.putImageData(new ImageData(pixels, width, height), 0, 0);

  const style = getComputedStyle(element);
  const colourOf = (token: string) => style.getPropertyValue(token);
  for (const { draw, isBehind } of drawingsOnPage(open, index, look)) {
    canvas.globalCompositeOperation = isBehind ? 'multiply' : 'source-over';
    draw(canvas, scale, colourOf);
  }
  canvas.globalCompositeOperation = 'source-over';
}
