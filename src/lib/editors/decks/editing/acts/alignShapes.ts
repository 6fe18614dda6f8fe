import { boxAround } from '@dovrane/engines/deck/draw/places.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import { isPlaced, oncePerTable } from '../canvas/shapeKinds.ts';
import { movingWith } from '../canvas/movedShapes.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { chosenShapes, moveShapes } from './shapes.ts';
import { unitsOf } from './units.ts';

export type ShapeAlignment = 'left' | 'hcenter' | 'right' | 'top' | 'vmiddle' | 'bottom';

/** Shapes are aligned with each other, a single one with the slide. A group or a table is one. */
export function alignShapes(editor: EditedDeck, alignment: ShapeAlignment): boolean {
  const { scene, slides } = editor;
  const [w, h] = slides.size;
  const units = unitsOf(scene.shapes, movingWith(scene.shapes, chosenShapes(editor)))
    .map((unit) => unit.filter((order) => !scene.shapes[order]?.locked))
    .map((unit) => ({ unit, boxes: unit.map((order) => scene.shapes[order]).filter(isPlaced) }))
    .filter(({ boxes }) => boxes.length > 0)
    .map(({ unit, boxes }) => ({ unit, box: boxAround(boxes) }));
  if (units.length === 0) return false;
  const around = units.length > 1 ? boxAround(units.map(({ box }) => box)) : { x: 0, y: 0, w, h };
  return editor.edit((core, slide) =>
    units
      .map(({ unit, box }) => {
        const moved = oncePerTable(scene.shapes, unit);
        return moveShapes(core, slide, scene.shapes, moved, wayTo(around, box, alignment));
      })
      .some(Boolean),
  );
}

function wayTo(around: Place, box: Place, alignment: ShapeAlignment): [dx: number, dy: number] {
  const [left, top] = [around.x - box.x, around.y - box.y];
  const [wide, high] = [around.w - box.w, around.h - box.h];
  switch (alignment) {
    case 'left':
      return [left, 0];
    case 'hcenter':
      return [left + wide / 2, 0];
    case 'right':
      return [left + wide, 0];
    case 'top':
      return [0, top];
    case 'vmiddle':
      return [0, top + high / 2];
    default:
      return [0, top + high];
  }
}
