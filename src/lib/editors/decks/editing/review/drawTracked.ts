/*
 * Paints tracked changes over the slide in sight: a line under new letters, a tint and a stroke
 * for letters that are to go, and a tinted, dashed frame for shapes or a whole slide. Pieces of
 * text are first looked up among the paragraphs in sight and then measured with the layout, while
 * shapes are found by id in the scene. Line widths grow with the pixel ratio of the canvas, so
 * they look alike on screens of different density.
 */
import { turned, type DrawingContext } from '@dovrane/engines/deck/draw/canvas.ts';
import { boxOf, middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import { cleanPeerName, presenceColorOf } from '#lib/collab/presence.ts';
import { pixelRatioOf } from '../canvas/fitCanvas.ts';
import { outline, type TurnedBox } from '../canvas/overlays.ts';
import { isHidden } from '../canvas/shapeKinds.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { chosenBoxes } from '../text/letterPlaces.ts';
import { rangeOf, textInSight } from './stretches.ts';

const DELETED = '#c0392b';
const DELETED_GROUND = 'rgba(192,57,43,0.10)';

/** Marks what is proposed on the slide: new text in the colour of its author, and what is to go. */
export function drawTracked(editor: EditedDeck, context: DrawingContext): void {
  const { tracked, current, canvas, layout } = editor;
  if (!layout || tracked.isEmpty) return;
  const { revisions, deletions } = tracked.all;
  const ratio = pixelRatioOf(canvas);
  const { scene } = editor;
  const paragraphs = textInSight(editor);
  for (const { slide, kind, author, pieces } of revisions) {
    if (slide !== current) continue;
    const colour = presenceColorOf(cleanPeerName(author));
    for (const piece of pieces) {
      const { paragraph, range } = rangeOf(paragraphs, piece) ?? {};
      // Index -1 finds no shape, so a piece whose paragraph is not in sight is skipped below.
      const shape = scene.shapes[paragraph?.shape ?? -1];
      if (!paragraph || !range || !shape || isHidden(scene, shape)) continue;
      context.save();
      // The boxes of letters are filled as upright rectangles, so the canvas itself is turned
      // about the middle of the paragraph's box. Saving and restoring keeps that turn from the
      // next piece.
      turned(context, paragraph.turn, middleOf(paragraph.box));
      for (const box of chosenBoxes(layout, [paragraph], range)) {
        if (kind === 'insert') drawInserted(context, box, colour, ratio);
        else drawDeleted(context, box, ratio);
      }
      context.restore();
    }
  }
  for (const { slide, shapeId } of deletions) {
    if (slide === current) markGoing(editor, context, shapeId);
  }
}

function drawInserted(
  context: DrawingContext,
  { x, y, w, h }: Place,
  colour: string,
  ratio: number,
): void {
  context.fillStyle = colour;
  // The line lies inside the box, at its foot: with y 10, h 20 and ratio 2 it reaches from 26 to
  // 30.
  context.fillRect(x, y + h - 2 * ratio, w, 2 * ratio);
}

function drawDeleted(context: DrawingContext, { x, y, w, h }: Place, ratio: number): void {
  context.fillStyle = DELETED_GROUND;
  context.fillRect(x, y, w, h);
  context.fillStyle = DELETED;
  context.fillRect(x, y + h / 2, w, 1.5 * ratio);
}

/** A shape, or with 0 the whole slide. */
function markGoing({ view, canvas }: EditedDeck, context: DrawingContext, id: number): void {
  const [scene, w, h, scale] = view;
  // Cells of a table go by the table's id, so a table that is to go is marked cell by cell.
  const shapes = scene.shapes.filter(
    (shape) => (shape.cell?.table ?? shape.id) === id && !isHidden(scene, shape),
  );
  const boxes: TurnedBox[] = id === 0 ? [{ x: 0, y: 0, w, h }] : [];
  for (const shape of id === 0 ? [] : shapes) {
    const box = boxOf(shape, scale);
    if (box) boxes.push({ ...box, rot: shape.rot ?? 0 });
  }
  for (const box of boxes) {
    context.save();
    // A `rot` of 5,400,000 becomes a turn of 90.
    turned(context, (box.rot ?? 0) / 60_000, middleOf(box));
    context.fillStyle = DELETED_GROUND;
    context.fillRect(box.x, box.y, box.w, box.h);
    context.restore();
    // Drawn after the canvas is turned back, since `outline` gets the box together with its own
    // `rot`.
    outline(context, box, { colour: DELETED, width: 2 * pixelRatioOf(canvas), dash: [6, 4] });
  }
}
