import {
  COLUMNS,
  refOf,
  ROWS,
  type CellPlace,
  type CellRange,
} from '@dovrane/engines/sheets/references.ts';
import type { SheetCells } from '@dovrane/engines/sheets/records.ts';
import type { GridModel } from './gridModel.ts';
import { chosenPlace, placeAfterKey, samePlace } from './gridPlaces.ts';

/** What is chosen at a time: cells, or whole rows and columns by their heads. */
export type Unit = 'cells' | 'rows' | 'columns' | 'all';

/** Where a choice began, and how far it goes. Whole rows and columns reach as far as a sheet can. */
export interface Corners {
  from: CellPlace;
  to: CellPlace;
}

export function cornersOf(unit: Unit, from: CellPlace, to: CellPlace): Corners {
  const isAcross = unit === 'rows' || unit === 'all';
  const isDown = unit === 'columns' || unit === 'all';
  return {
    from: { row: isDown ? 1 : from.row, column: isAcross ? 1 : from.column },
    to: { row: isDown ? ROWS : to.row, column: isAcross ? COLUMNS : to.column },
  };
}

const isWhole = ({ top, left, bottom, right }: CellRange) =>
  (top === 1 && bottom === ROWS) || (left === 1 && right === COLUMNS);

export const isOneCell = ({ top, left, bottom, right }: CellRange) =>
  top === bottom && left === right;

/** "B2" or "B2:D9". */
export function rangeName(range: CellRange): string {
  const first = refOf({ row: range.top, column: range.left });
  return isOneCell(range) ? first : `${first}:${refOf({ row: range.bottom, column: range.right })}`;
}

export const isInRange = ({ top, left, bottom, right }: CellRange, { row, column }: CellPlace) =>
  row >= top && row <= bottom && column >= left && column <= right;

/** Everything between two corners. Merged cells are chosen with all that they cover, or count as the first of them. */
export function rangeBetween(model: GridModel | null, { from, to }: Corners): CellRange {
  let range: CellRange = {
    top: Math.min(from.row, to.row),
    left: Math.min(from.column, to.column),
    bottom: Math.max(from.row, to.row),
    right: Math.max(from.column, to.column),
  };
  if (!model || isWhole(range)) return range;
  const first = chosenPlace(model, from);
  if (samePlace(first, chosenPlace(model, to))) {
    return { top: first.row, left: first.column, bottom: first.row, right: first.column };
  }
  for (;;) {
    const before = range;
    for (const { top, left, bottom, right } of model.merges) {
      const isApart =
        bottom < range.top || top > range.bottom || right < range.left || left > range.right;
      const isWithin =
        top >= range.top && bottom <= range.bottom && left >= range.left && right <= range.right;
      if (isApart || isWithin) continue;
      range = {
        top: Math.min(top, range.top),
        left: Math.min(left, range.left),
        bottom: Math.max(bottom, range.bottom),
        right: Math.max(right, range.right),
      };
    }
    if (range === before) return range;
  }
}

/** How far a choice goes after a key that is pressed together with Shift. */
export function cornerAfterKey(
  model: GridModel,
  { from, to }: Corners,
  event: KeyboardEvent,
  far: Parameters<typeof placeAfterKey>[3],
): CellPlace | undefined {
  const before = rangeBetween(model, { from, to });
  const [isDown, isAcross] = [
    before.top === 1 && before.bottom === ROWS,
    before.left === 1 && before.right === COLUMNS,
  ];
  let at = { row: isDown ? 1 : to.row, column: isAcross ? 1 : to.column };
  for (;;) {
    const next = placeAfterKey(model, at, event, far);
    if (!next) return undefined;
    // Beside merged cells, it goes on in its own row or column.
    const isUpright = /^(?:Arrow(?:Up|Down)|Page)/.test(event.key);
    const isLevel = /^Arrow(?:Left|Right)/.test(event.key);
    const row = isLevel ? at.row : next.row;
    const column = isUpright ? at.column : next.column;
    const corner = { row: isDown ? ROWS : row, column: isAcross ? COLUMNS : column };
    const { top, left, bottom, right } = rangeBetween(model, { from, to: corner });
    const isSame =
      top === before.top &&
      left === before.left &&
      bottom === before.bottom &&
      right === before.right;
    // Merged cells are in or out as a whole.
    if (!isSame || (row === at.row && column === at.column)) return corner;
    at = { row, column };
  }
}

/** As much of a choice as there can be something in: whole columns end with the last row that has a cell. */
export function usedPart(range: CellRange, { lastRow, lastColumn }: SheetCells): CellRange {
  const { top, left, bottom, right } = range;
  return {
    top,
    left,
    bottom: bottom === ROWS ? Math.max(top, lastRow) : bottom,
    right: right === COLUMNS ? Math.max(left, lastColumn) : right,
  };
}

/** More would take all the memory of a tab: a single cell in the last corner of a sheet makes it 17 billion. */
const MOST = 1_000_000;

export const isTooMuch = ({ top, left, bottom, right }: CellRange) =>
  (bottom - top + 1) * (right - left + 1) > MOST;
