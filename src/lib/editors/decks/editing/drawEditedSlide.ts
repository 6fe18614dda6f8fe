import { turned } from '@dovrane/engines/deck/draw/canvas.ts';
import { boxOf, middleOf } from '@dovrane/engines/deck/draw/places.ts';
import { renderSlideScene } from '@dovrane/engines/deck/draw/renderSlideScene.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { fitCanvas, pixelRatioOf } from './canvas/fitCanvas.ts';
import {
  drawBand,
  drawGuides,
  drawHandles,
  drawHovered,
  drawLocked,
  drawSeveral,
  type TurnedBox,
} from './canvas/overlays.ts';
import { groupOf, isHidden } from './canvas/shapeKinds.ts';
import type { EditedDeck } from './editedDeck.ts';
import { drawFound } from './find/drawFound.ts';
import { drawTracked } from './review/drawTracked.ts';
import { drawRemoteCarets } from './together/drawRemoteCarets.ts';

/** The slide, and over it all that belongs to editing. */
export function drawEditedSlide(editor: EditedDeck): void {
  const { canvas, zoom, aspect, options, preview, pictures, layout } = editor;
  fitCanvas(canvas, { zoom, aspect, baseWidth: options.baseWidth });
  const context = canvas.getContext('2d');
  if (!context) return;
  const { view } = editor;
  pictures.show(view, () => editor.render());
  const [scene, ...size] = view;
  const shown = preview.isPlaying ? scene : editor.worded;
  renderSlideScene(context, shown, ...size, layout, pictures.images, preview.effects, {
    emptyShapeFrames: true,
    slideOutline: true,
  });
  if (preview.isPlaying || !editor.text) return;
  drawFound(editor, context);
  drawTracked(editor, context);
  drawText(editor, context);
  drawRemoteCarets(editor, context);
  drawChosen(editor, context);
  const [, width, height, scale] = view;
  const { guides, band } = editor.input;
  drawGuides(context, guides, [width, height, scale]);
  if (band) drawBand(context, band.from, band.to);
}

function drawText(editor: EditedDeck, context: CanvasRenderingContext2D): void {
  const { text, view, readOnly, input } = editor;
  const box = boxOfShape(editor, text?.caret?.shape ?? -1);
  if (!text || !box) return;
  context.save();
  turned(context, (box.rot ?? 0) / 60_000, middleOf(box));
  text.drawCaret(context, ...view, !readOnly && input.caret.isShown);
  context.restore();
}

function drawChosen(editor: EditedDeck, context: CanvasRenderingContext2D): void {
  const { selection, view } = editor;
  const [scene, , , scale] = view;
  const ratio = pixelRatioOf(editor.canvas);
  const { all, selected } = selection;
  const [first] = all;
  if (all.length > 1 && first !== undefined) {
    const group = groupOf(scene.shapes, first);
    const isGroup = all.length === group.length && all.every((shape) => group.includes(shape));
    const boxes = all.flatMap((shape) => boxOfShape(editor, shape) ?? []);
    drawSeveral(context, boxes, isGroup);
  }
  for (const [order, shape] of scene.shapes.entries()) {
    const box = shape.locked && !isHidden(scene, shape) && boxOfShape(editor, order);
    if (box) drawLocked(context, box, { isSelected: order === selected, ratio });
  }
  const hovered = boxOfShape(editor, selection.hover ?? -1);
  if (hovered && !all.includes(selection.hover ?? -1)) drawHovered(context, hovered);
  const shape = scene.shapes[selected ?? -1];
  const box = boxOfShape(editor, selected ?? -1);
  if (!shape || !box || shape.locked || isHidden(scene, shape)) return;
  const handles = selection.handles().map(({ handle, at: [x, y] }) => {
    return { handle, at: [x * scale, y * scale] as const };
  });
  drawHandles(context, handles.some(({ handle }) => handle.kind === 'end') ? undefined : box, {
    handles: editor.readOnly ? [] : handles,
    ratio,
  });
}

function boxOfShape({ view }: EditedDeck, order: number): TurnedBox | undefined {
  const [scene, , , scale] = view;
  const shape: SceneShape | undefined = scene.shapes[order];
  const box = shape && boxOf(shape, scale);
  return box && { ...box, rot: shape.rot ?? 0 };
}
