import { svgSheet } from '@dovrane/engines/document/canvas/svgSheet.ts';
import type { OpenWord } from './openWord.ts';
import type { PageDrawing } from './pageDrawings.ts';

/** Puts a page on paper: its text as letters, and over them what the screen draws, with so many pixels for one of the page. */
export function printPage(
  paper: HTMLElement,
  { renderer }: OpenWord,
  index: number,
  { drawings, scale }: { drawings: readonly PageDrawing[]; scale: number },
): void {
  const sheet = svgSheet(renderer.pageWidthAt(index), renderer.pageHeightAt(index));
  renderer.paintOn(sheet, index);
  const style = getComputedStyle(paper);
  const colourOf = (token: string) => style.getPropertyValue(token);
  const drawn = drawings.map(({ bounds, isBehind, draw }) => {
    const { element, canvas } = canvasOver(bounds, scale);
    if (isBehind) element.style.mixBlendMode = 'multiply';
    if (canvas) draw(canvas, scale, colourOf);
    return element;
  });
  paper.replaceChildren(sheet.element, ...drawn);
}

/** One over the whole page would take room for nothing. */
function canvasOver({ x, y, w, h }: PageDrawing['bounds'], scale: number) {
  const element = document.createElement('canvas');
  const [left, top] = [Math.floor(x), Math.floor(y)];
  const [width, height] = [Math.ceil(x + w) - left, Math.ceil(y + h) - top];
  element.width = Math.ceil(width * scale);
  element.height = Math.ceil(height * scale);
  element.style.cssText = `position: absolute; left: ${left}px; top: ${top}px; width: ${width}px; height: ${height}px`;
  const canvas = element.getContext('2d');
  canvas?.translate(-left * scale, -top * scale);
  return { element, canvas };
}
