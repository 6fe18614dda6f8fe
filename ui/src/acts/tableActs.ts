/*
 * Builds the acts for a table cell from handlers and words that the caller supplies. `tableActs`
 * lays them out in a fixed order: four entries with items of their own and, between merging and
 * deleting, a plain act for splitting. The leaves go through `step`, which derives the disabled
 * state from the reason. No state is kept here, so a changed reason shows only after the list is
 * built again.
 */
import { insertColumn, insertRow, mergeCells, splitCells } from '../icons/format.ts';
import { delete as remove } from '../icons/roles.ts';
import type { MenuItemRecord } from '../menus/record.ts';
import type { Act } from './act.ts';

interface Step {
  run: () => void;
  /** Why it cannot be done now. */
  reason?: string | undefined;
}

export interface TableHandlers {
  /**
   * Inserting has no reason field, so `step` leaves these items enabled.
   */
  insertRow: { above: () => void; below: () => void };
  insertColumn: { left: () => void; right: () => void };
  /**
   * Each direction has its own reason, so one can be off while the other can still be chosen.
   */
  merge: {
    right: () => void;
    down: () => void;
    rightReason?: string | undefined;
    downReason?: string | undefined;
  };
  split: Step;
  deleteRow: Step;
  deleteColumn: Step;
}

type TableLabel =
  | 'insertRow'
  | 'above'
  | 'below'
  | 'insertColumn'
  | 'left'
  | 'right'
  | 'merge'
  | 'mergeRight'
  | 'mergeDown'
  | 'split'
  | 'delete'
  | 'deleteRow'
  | 'deleteColumn';

/** What can be done with the cell of a table. What cannot be done now stays, and says why. */
export function tableActs(on: TableHandlers, labels: Readonly<Record<TableLabel, string>>): Act[] {
  return [
    {
      label: labels.insertRow,
      icon: insertRow,
      compact: true,
      items: [step(labels.above, on.insertRow.above), step(labels.below, on.insertRow.below)],
    },
    {
      label: labels.insertColumn,
      icon: insertColumn,
      compact: true,
      items: [step(labels.left, on.insertColumn.left), step(labels.right, on.insertColumn.right)],
    },
    {
      label: labels.merge,
      icon: mergeCells,
      compact: true,
      items: [
        step(labels.mergeRight, on.merge.right, on.merge.rightReason),
        step(labels.mergeDown, on.merge.down, on.merge.downReason),
      ],
    },
    { ...step(labels.split, on.split.run, on.split.reason), icon: splitCells, compact: true },
    {
      label: labels.delete,
      icon: remove,
      compact: true,
      items: [
        step(labels.deleteRow, on.deleteRow.run, on.deleteRow.reason),
        step(labels.deleteColumn, on.deleteColumn.run, on.deleteColumn.reason),
      ],
    },
  ];
}

function step(label: string, onclick: () => void, reason?: string): MenuItemRecord {
  // The reason alone decides: with 'Only one cell' the item is disabled and carries those words,
  // with undefined it is enabled.
  return { label, onclick, disabled: reason !== undefined, reason };
}
