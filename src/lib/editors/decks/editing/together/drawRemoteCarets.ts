import { turned } from '@dovrane/engines/deck/draw/canvas.ts';
import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import { pixelRatioOf } from '../canvas/fitCanvas.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { rangeOf, textInSight } from '../review/stretches.ts';
import { caretBox } from '../text/letterPlaces.ts';
import { nameOfPeer } from './nameOfPeer.ts';

/** The carets of others on the slide in sight, each with a flag that says whose it is. */
export function drawRemoteCarets(editor: EditedDeck, context: CanvasRenderingContext2D): void {
  const { together, layout, canvas, options } = editor;
  const cursors = together.remoteCursors();
  if (!layout || cursors.length === 0) return;
  const ratio = pixelRatioOf(canvas);
  const paragraphs = textInSight(editor);
  for (const { run, char, color, ...peer } of cursors) {
    const { paragraph, range } = rangeOf(paragraphs, { run, start: char, len: 0 }) ?? {};
    const caret = paragraph && range && caretBox(layout, paragraph, range.start.byte);
    if (!caret) continue;
    context.save();
    turned(context, paragraph.turn, middleOf(paragraph.box));
    context.translate(caret.x, caret.y);
    context.fillStyle = color;
    context.fillRect(-ratio, 0, 2 * ratio, caret.h);
    drawFlag(context, nameOfPeer(peer, options.peerWords?.()), color, ratio);
    context.restore();
  }
}

function drawFlag(
  context: CanvasRenderingContext2D,
  name: string,
  color: string,
  ratio: number,
): void {
  if (name === '') return;
  context.scale(ratio, ratio);
  context.font = `11px ${getComputedStyle(context.canvas).fontFamily || 'sans-serif'}`;
  const { width } = context.measureText(name);
  context.fillStyle = color;
  context.fillRect(-1, -15, width + 8, 14);
  context.fillStyle = '#fff';
  context.fillText(name, 3, -4);
}
