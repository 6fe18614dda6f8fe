import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import type { TableAbilities } from '@dovrane/engines/deck/edit/records.ts';
import { abilitiesAt } from '@dovrane/engines/deck/edit/shapes/tables.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** The cell that holds the caret, or is chosen. */
export function chosenCell({ text, scene, selectedShape }: EditedDeck): number | undefined {
  const shape = text?.caret?.shape ?? selectedShape;
  return shape !== undefined && scene.shapes[shape]?.cell ? shape : undefined;
}

export function editTable(
  editor: EditedDeck,
  act: (core: OpenDeck, slide: number, cell: number) => boolean,
): boolean {
  const cell = chosenCell(editor);
  return cell !== undefined && editor.edit((core, slide) => act(core, slide, cell));
}

export function abilitiesOf(editor: EditedDeck): TableAbilities | null {
  const cell = chosenCell(editor);
  return cell === undefined ? null : abilitiesAt(editor.core, editor.current, cell);
}

/** The cell before or behind another one, row by row. */
export function inTableOrder(
  shapes: readonly SceneShape[],
  cell: number,
  step: 1 | -1,
): number | undefined {
  const own = shapes[cell]?.cell;
  const cells = shapes
    .flatMap((shape, order) =>
      shape.cell && shape.cell.table === own?.table ? { order, ...shape.cell } : [],
    )
    .toSorted((one, other) => one.row - other.row || one.column - other.column);
  return cells[cells.findIndex(({ order }) => order === cell) + step]?.order;
}
