import type { Drawn } from '../draw/drawn.ts';
import { alongPath } from '../export/alongPath.ts';
import type { TextShape } from '../scene/shapes.ts';
import { boxOfPoints, cornersOf } from '../shapes/bounds.ts';
import type { LaidLetters } from './laidLetters.ts';
import type { Context } from './paintShape.ts';

/** The lines of a text, as sharp as the canvas can show them. */
export function paintLetters(context: Context, text: TextShape, letters: LaidLetters): void {
  const matrix = context.getTransform();
  const scale = Math.hypot(matrix.a, matrix.b);
  if (scale === 0) return;
  const { width: w, height: h } = context.canvas;
  const back = matrix.inverse();
  const shown = cornersOf({ x: 0, y: 0, w, h }).map((corner) => back.transformPoint(corner));
  const corner = matrix.transformPoint(letters.cornerOf(text, scale));
  const isStraight = matrix.b === 0 && matrix.c === 0 && matrix.a > 0 && matrix.d > 0;
  // A turned one lies between the pixels anyway.
  const pixel = isStraight ? { x: Math.floor(corner.x), y: Math.floor(corner.y) } : corner;
  const beside = { x: corner.x - pixel.x, y: corner.y - pixel.y };
  const painted = letters.paint(text, scale, boxOfPoints(shown), beside);
  if (!painted) return;
  const { x, y, width, height, pixels } = painted;
  const sheet = new OffscreenCanvas(width, height);
  sheet.getContext('2d')?.putImageData(new ImageData(pixels, width, height), 0, 0);
  context.save();
  const { a, b, c, d } = matrix;
  context.setTransform(a / scale, b / scale, c / scale, d / scale, pixel.x, pixel.y);
  context.drawImage(sheet, x, y);
  context.restore();
}

/** The letters of a text that follows a path, each with its middle on it. Where the path ends, no letter is shown. */
export function paintLettersAlong(context: Context, drawn: Drawn, d: string): void {
  const { attributes, children } = drawn;
  const [along] = children;
  if (along === undefined || typeof along === 'string') return;
  const text = along.children.join('');
  const path = alongPath(d);
  const style = attributes['font-style'] ?? 'normal';
  const size = `${attributes['font-size']}px`;
  context.font = [style, attributes['font-weight'], size, attributes['font-family']].join(' ');
  context.letterSpacing = attributes['letter-spacing'] ?? '0px';
  context.fillStyle = 'black';
  context.fillStyle = attributes['fill'] ?? 'black';
  const start = (path.length * Number.parseFloat(along.attributes['startOffset'] ?? '0')) / 100;
  let before = '';
  let left = 0;
  for (const { segment } of new Intl.Segmenter().segment(text)) {
    before += segment;
    const right = context.measureText(before).width;
    const place = path.at(start + (left + right) / 2);
    if (place) {
      context.save();
      context.translate(place.x, place.y);
      context.rotate(place.angle);
      context.fillText(segment, (left - right) / 2, 0);
      context.restore();
    }
    left = right;
  }
}
