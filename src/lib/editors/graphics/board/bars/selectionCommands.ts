import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { insertColumn, insertRow } from '@dovrane/engines/graphics/tables/changeTable.ts';
import {
  align,
  changeChosen,
  deleteChosen,
  distribute,
  group,
  reorder,
  ungroup,
} from '../commands/arranging.ts';
import { duplicate } from '../commands/copying.ts';
import { combine, growShapes, outlineSelectedStrokes } from '../commands/outlining.ts';
import { applyStyle } from '../commands/styling.ts';
import { beginCrop } from '../gestures/cropping.ts';
import { beginPathEdit } from '../gestures/nodes.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { StyleBarCommands } from './styleBarActions.ts';

const SHADOW = { dx: 0, dy: 4, blur: 6, color: 'rgba(0, 0, 0, 0.35)' };

/** What the acts of the chosen shapes do. */
export function selectionCommands(
  board: BoardState,
  { comment }: { comment?: (() => void) | undefined },
): StyleBarCommands {
  const only = () => board.chosenShapes[0];
  return {
    setFill: (fill) => applyStyle(board, { fill }),
    setStroke: (stroke) => applyStyle(board, { stroke }),
    setOpacity: (opacity) => applyStyle(board, { opacity }),
    setShadow: (on) => applyStyle(board, { shadow: on ? SHADOW : null }),
    setBold: (bold) => applyStyle(board, { bold }),
    setItalic: (italic) => applyStyle(board, { italic }),
    duplicate: () => duplicate(board),
    toFront: () => reorder(board, true, true),
    forward: () => reorder(board, true, false),
    backward: () => reorder(board, false, false),
    toBack: () => reorder(board, false, true),
    align: (edge) => align(board, edge),
    distribute: (axis) => distribute(board, axis),
    group: () => group(board),
    ungroup: () => ungroup(board),
    boolean: (operation) => void combine(board, operation),
    outline: () => void outlineSelectedStrokes(board),
    offset: (distance) => void growShapes(board, distance),
    editNodes: () => {
      const shape = only();
      if (shape?.kind === 'path') beginPathEdit(board, shape);
    },
    crop: () => {
      const shape = only();
      if (shape?.kind === 'image') beginCrop(board, shape);
    },
    addRow: () => changeChosen(board, addRow),
    addColumn: () => changeChosen(board, addColumn),
    detachText: () => changeChosen(board, detached),
    followPath: () => followPath(board),
    comment: () => comment?.(),
    remove: () => deleteChosen(board),
  };
}

const addRow = (shape: DvgShape) =>
  shape.kind === 'table' ? insertRow(shape, shape.rows.length) : shape;
const addColumn = (shape: DvgShape) =>
  shape.kind === 'table' ? insertColumn(shape, shape.cols.length) : shape;

function detached(shape: DvgShape): DvgShape {
  if (shape.kind !== 'text') return shape;
  const { pathId: _path, pathOffset: _offset, ...text } = shape;
  return text;
}

/** The chosen text runs along the chosen path. */
function followPath(board: BoardState): void {
  const path = board.chosenShapes.find(({ kind }) => kind === 'path');
  if (!path) return;
  changeChosen(board, (shape) =>
    shape.kind === 'text' ? { ...shape, pathId: path.id, pathOffset: 0 } : shape,
  );
}
