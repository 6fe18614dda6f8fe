import { boxAround } from '@dovrane/engines/deck/draw/places.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { pixelRatioOf } from './fitCanvas.ts';
import { isPlaced } from './shapeKinds.ts';
import { boxAroundTurned } from './turning.ts';

/** Where something that is chosen stands, in pixels of the page from the corner of the canvas. */
export function selectionPlace(editor: EditedDeck, of: 'text' | 'shapes'): Place | undefined {
  const { view, text, canvas, selectedShapes } = editor;
  const [{ shapes }, , , scale] = view;
  const ratio = pixelRatioOf(canvas);
  const onPage = ({ x, y, w, h }: Place, by: number) => ({
    x: x * by,
    y: y * by,
    w: w * by,
    h: h * by,
  });
  const holder = of === 'text' ? shapes[text?.caret?.shape ?? -1] : undefined;
  const lines = holder && !holder.rot ? text?.selectionPlaces(...view) : undefined;
  if (lines?.length) return onPage(boxAround(lines), 1 / ratio);
  const chosen = of === 'text' ? [holder] : selectedShapes.map((shape) => shapes[shape]);
  const boxes = chosen.filter(isPlaced).map(boxAroundTurned);
  return boxes.length > 0 ? onPage(boxAround(boxes), scale / ratio) : undefined;
}
