import { turned, type DrawingContext } from '@dovrane/engines/deck/draw/canvas.ts';
import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { Place, SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { caretBox } from './letterPlaces.ts';
import { runPlaceAt } from './textPlaces.ts';

const CHOSEN = 'rgba(91,155,213,0.35)';
const WIDTH = 1.5;
/** How far italic letters lean, and how much of that is above the line that they stand on. */
const LEAN = 0.213;
const ABOVE = 0.8;

/** The canvas is turned as the shape is; text that stands on end, or on its head, is turned further. */
export function turnedAsText(
  context: DrawingContext,
  { rot = 0 }: SceneShape,
  { box, turn }: LaidParagraph,
  draw: () => void,
): void {
  context.save();
  turned(context, turn - rot / 60_000, middleOf(box));
  draw();
  context.restore();
}

export function drawChosen(context: DrawingContext, boxes: readonly Place[]): void {
  context.fillStyle = CHOSEN;
  for (const { x, y, w, h } of boxes) context.fillRect(x, y, w, h);
}

export function drawCaretLine(
  context: DrawingContext,
  layout: LayoutEngine,
  paragraph: LaidParagraph,
  byte: number,
  fallback: string,
): void {
  const caret = caretBox(layout, paragraph, byte);
  if (!caret) return;
  const { look } = runPlaceAt(paragraph, byte);
  const lean = look.i ? LEAN * caret.h : 0;
  const x = caret.x + 0.5;
  context.strokeStyle = look.c ? `#${look.c}` : fallback;
  context.lineWidth = WIDTH;
  context.beginPath();
  context.moveTo(x + lean * ABOVE, caret.y);
  context.lineTo(x - lean * (1 - ABOVE), caret.y + caret.h);
  context.stroke();
}

/** On a dark shape a light caret. */
export function caretFallbackColor({ fill }: SceneShape): string {
  const [red, green, blue] = fill ?? [255, 255, 255];
  return 0.3 * red + 0.59 * green + 0.11 * blue < 128 ? '#ffffff' : '#222222';
}
