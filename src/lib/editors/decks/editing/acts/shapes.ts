import { boxAround } from '@dovrane/engines/deck/draw/places.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { setFrame as setPlace } from '@dovrane/engines/deck/edit/shapes/frames.ts';
import { groupShapes, ungroupShapes } from '@dovrane/engines/deck/edit/shapes/groups.ts';
import { copyShapes as putCopies } from '@dovrane/engines/deck/edit/shapes/copyShapes.ts';
import { deleteShape, reorderShape } from '@dovrane/engines/deck/edit/shapes/placeShapes.ts';
import { setLook, setShapeHidden } from '@dovrane/engines/deck/edit/shapes/setLook.ts';
import type { Place, SceneShape } from '@dovrane/engines/deck/scene.ts';
import { isHidden, isPlaced, oncePerTable } from '../canvas/shapeKinds.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** Those that are chosen; while somebody writes, the one that holds the caret. */
export function chosenShapes({ text, selection }: EditedDeck): number[] {
  return text?.caret ? [text.caret.shape] : selection.all;
}

export function editShapes(
  editor: EditedDeck,
  act: (core: OpenDeck, slide: number, shape: number) => boolean,
): boolean {
  const chosen = chosenShapes(editor);
  if (chosen.length === 0) return false;
  return editor.edit((core, slide) => chosen.map((shape) => act(core, slide, shape)).some(Boolean));
}

export function select(editor: EditedDeck, chosen: readonly number[]): void {
  editor.text?.leave();
  editor.selection.choose(chosen);
  editor.input.focus();
  editor.render();
  editor.told();
}

/** Moves shapes in the deck. */
export function moveShapes(
  core: OpenDeck,
  slide: number,
  shapes: readonly SceneShape[],
  moved: readonly number[],
  [dx, dy]: readonly [dx: number, dy: number],
): boolean {
  return moved
    .map((order) => {
      const { x = 0, y = 0, w = 0, h = 0, rot = 0 } = shapes[order] ?? {};
      return setPlace(core, slide, order, { x: x + dx, y: y + dy, w, h, rot });
    })
    .some(Boolean);
}

export function duplicate(editor: EditedDeck): boolean {
  const { current: slide, scene } = editor;
  const shapes = oncePerTable(scene.shapes, chosenShapes(editor));
  const copies = copyShapes(editor, { slide, shapes });
  if (copies.length > 0) select(editor, copies);
  return copies.length > 0;
}

/** EMU that a copy stands aside, so that one sees that there are two. */
const ASIDE = 190_500;

/** To the lower right; at an edge of the slide back from it. */
function wayAside(
  boxes: readonly Place[],
  [width, height]: readonly [width: number, height: number],
): [x: number, y: number] {
  const { x, y, w, h } = boxAround(boxes);
  const way = (start: number, end: number, room: number) =>
    end + ASIDE > room && start >= ASIDE ? -ASIDE : ASIDE;
  return [way(x, x + w, width), way(y, y + h, height)];
}

/** Copies shapes onto the slide in sight, groups as groups; answers the places of the copies. */
export function copyShapes(
  editor: EditedDeck,
  { slide, shapes }: { slide: number; shapes: readonly number[] },
): number[] {
  const { slides } = editor;
  const boxes = shapes.map((shape) => slides.of(slide).shapes[shape]).filter(isPlaced);
  return editor.edit((core, to) => {
    const aside = slide === to && boxes.length > 0 ? wayAside(boxes, slides.size) : undefined;
    return putCopies(core, { slide, shapes }, to, aside);
  });
}

export function remove(editor: EditedDeck): boolean {
  const { scene, selection } = editor;
  const chosen = chosenShapes(editor).filter((shape) => !scene.shapes[shape]?.locked);
  const removed = oncePerTable(scene.shapes, chosen);
  if (removed.length === 0) return false;
  editor.text?.leave();
  return editor.edit((core, slide) => {
    const isRemoved = removed.map((shape) => deleteShape(core, slide, shape)).some(Boolean);
    if (isRemoved) selection.deselect();
    return isRemoved;
  });
}

/** Office programs know no tables in groups. */
export function group(editor: EditedDeck): boolean {
  const { selection, scene } = editor;
  const chosen = selection.all
    .filter((shape) => !scene.shapes[shape]?.cell)
    .toSorted((one, other) => one - other);
  return chosen.length > 1 && editor.edit((core, slide) => groupShapes(core, slide, chosen)) >= 0;
}

export function ungroup(editor: EditedDeck): boolean {
  const chosen = editor.selection.all;
  return chosen.length > 0 && editor.edit((core, slide) => ungroupShapes(core, slide, chosen));
}

/** Several keep their order among each other. */
export function reorder(editor: EditedDeck, position: number): boolean {
  const { scene } = editor;
  const chosen = oncePerTable(scene.shapes, chosenShapes(editor));
  const isForward = position >= 2;
  const ids = chosen.map((shape) => scene.shapes[shape]);
  if (ids.length === 0) return false;
  return editor.edit((core, slide) => {
    // Each step can give the others another number.
    const inOrder = isForward ? ids.toReversed() : ids;
    return inOrder
      .map((shape) => {
        editor.slides.renew(slide);
        const now = placeIn(editor.slides.of(slide).shapes, shape);
        return now >= 0 && reorderShape(core, slide, now, position);
      })
      .some(Boolean);
  });
}

const placeIn = (shapes: readonly SceneShape[], shape: SceneShape | undefined) =>
  shapes.findIndex(({ id, cell }) =>
    shape?.cell ? cell?.table === shape.cell.table : id === shape?.id,
  );

export function setFrame(editor: EditedDeck, change: Partial<Place & { rot: number }>): boolean {
  const { scene } = editor;
  return editShapes(editor, (core, slide, order) => {
    const shape = scene.shapes[order];
    if (!isPlaced(shape)) return false;
    const { x, y, w, h, rot } = { ...shape, ...change };
    return setPlace(core, slide, order, { x, y, w, h, rot });
  });
}

/** What has no outline gets a black one, as a width alone would not be seen. */
export function setLineWidth(editor: EditedDeck, points: number): boolean {
  const { scene } = editor;
  return editShapes(editor, (core, slide, shape) => {
    const isBare = !scene.shapes[shape]?.line?.c;
    const isPainted = isBare && setLook(core, slide, shape, 'lineColour', '000000');
    return setLook(core, slide, shape, 'lineWidth', Math.round(points * 12_700)) || isPainted;
  });
}

export function setHidden(
  editor: EditedDeck,
  shape = editor.selectedShape,
  hidden: boolean,
): boolean {
  const { scene, selection, text } = editor;
  const own = scene.shapes[shape ?? -1];
  const id = own?.cell?.table ?? own?.id;
  if (!id) return false;
  if (hidden && text?.caret?.shape === shape) text?.leave();
  return editor.edit((core, slide) => {
    const isChanged = setShapeHidden(core, slide, id, hidden);
    if (isChanged && hidden && selection.all.includes(shape ?? -1)) selection.deselect();
    return isChanged;
  });
}

/** Shadow and glow of the selected shape. */
export function effectsOf(editor: EditedDeck) {
  const { scene } = editor;
  const shape = scene.shapes[editor.text?.caret?.shape ?? editor.selectedShape ?? -1];
  if (!shape || isHidden(scene, shape)) return null;
  const glow = shape.fx?.find(({ t }) => t === 'gl');
  return {
    shadow: shape.fx?.some(({ t }) => t === 'sh') ?? false,
    glowHex: glow ? hexOf(glow.c) : null,
  };
}

export const hexOf = (colour: readonly number[]) =>
  `#${colour.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
