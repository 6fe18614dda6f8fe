import { keptText } from '@dovrane/engines/deck/draw/text/keptText.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { pixelRatioOf } from './fitCanvas.ts';
import { isHidden, isPlaced } from './shapeKinds.ts';
import { boxAroundTurned } from './turning.ts';

/** Where there is something to read on the slide, in pixels of the page from the corner of the canvas. */
export function wordPlaces({ canvas, layout, view, worded }: EditedDeck): Place[] {
  const [, width, height, scale] = view;
  if (!layout) return [];
  const ratio = pixelRatioOf(canvas);
  return keptText(worded.shapes, width, height, scale, layout).flatMap((paragraph) => {
    const { shape, runs, turn, box } = paragraph;
    const holder = worded.shapes[shape];
    if (!holder || isHidden(worded, holder) || runs.every(({ t }) => t.trim() === '')) return [];
    const { x, y, w, h } = turn ? boxAroundTurned({ ...box, rot: turn * 60_000 }) : paragraph;
    return { x: x / ratio, y: y / ratio, w: w / ratio, h: h / ratio };
  });
}

/** The cells of the table in which one is chosen or written in, measured alike: an empty row is looked at too. */
export function cellPlaces(editor: EditedDeck): Place[] {
  const { canvas, view, selectedShape, text } = editor;
  const [{ shapes }, , , scale] = view;
  const table = shapes[text?.caret?.shape ?? selectedShape ?? -1]?.cell?.table;
  if (table === undefined) return [];
  const size = scale / pixelRatioOf(canvas);
  return shapes.flatMap((shape) => {
    if (shape.cell?.table !== table || !isPlaced(shape)) return [];
    const { x, y, w, h } = shape;
    return { x: x * size, y: y * size, w: w * size, h: h * size };
  });
}
