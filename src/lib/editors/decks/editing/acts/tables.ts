import type { CrdtPresentation, TableAbilities } from '@dovrane/engines/deck/crdtPresentation.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { parsed } from '@dovrane/engines/deck/snapshot/readJson.ts';
import * as v from 'valibot';
import type { EditedDeck } from '../editedDeck.ts';

/** The cell that holds the caret, or is chosen. */
export function chosenCell({ text, scene, selectedShape }: EditedDeck): number | undefined {
  const shape = text?.caret?.shape ?? selectedShape;
  return shape !== undefined && scene.shapes[shape]?.cell ? shape : undefined;
}

export function editTable(
  editor: EditedDeck,
  act: (core: CrdtPresentation, slide: number, cell: number) => boolean,
): boolean {
  const cell = chosenCell(editor);
  return cell !== undefined && editor.edit((core, slide) => act(core, slide, cell));
}

const ABILITIES = v.object({
  mergeRight: v.boolean(),
  mergeDown: v.boolean(),
  split: v.boolean(),
  deleteRow: v.boolean(),
  deleteCol: v.boolean(),
});

export function abilitiesOf(editor: EditedDeck): TableAbilities | null {
  const cell = chosenCell(editor);
  if (cell === undefined) return null;
  const found = v.safeParse(
    ABILITIES,
    parsed(editor.core.tableAbilitiesJson(editor.current, cell)),
  );
  return found.success ? found.output : null;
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
