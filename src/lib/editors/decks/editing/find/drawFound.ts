import { turned, type DrawingContext } from '@dovrane/engines/deck/draw/canvas.ts';
import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import { isHidden } from '../canvas/shapeKinds.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { rangeOf, textInSight } from '../review/stretches.ts';
import { chosenBoxes } from '../text/letterPlaces.ts';

const GROUND = 'rgba(255,196,0,0.4)';

/** Marks what somebody looks for, wherever it stands on the slide. */
export function drawFound(editor: EditedDeck, context: DrawingContext): void {
  const { search, layout, scene } = editor;
  const stretches = search.shown.flat();
  if (!layout || stretches.length === 0) return;
  const paragraphs = textInSight(editor);
  for (const stretch of stretches) {
    const { paragraph, range } = rangeOf(paragraphs, stretch) ?? {};
    const shape = scene.shapes[paragraph?.shape ?? -1];
    if (!paragraph || !range || !shape || isHidden(scene, shape)) continue;
    context.save();
    turned(context, paragraph.turn, middleOf(paragraph.box));
    context.fillStyle = GROUND;
    for (const { x, y, w, h } of chosenBoxes(layout, [paragraph], range)) {
      context.fillRect(x, y, w, h);
    }
    context.restore();
  }
}
