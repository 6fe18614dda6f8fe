import type { Written } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import { copiedRows } from '@dovrane/engines/sheets/copiedRows.ts';
import { copiedFormula, takenFormula } from '@dovrane/engines/sheets/movedFormula.ts';
import { numFmtClass } from '@dovrane/engines/sheets/numberFormats.ts';
import {
  placeOfRef,
  refOf,
  type CellPlace,
  type CellRange,
} from '@dovrane/engines/sheets/references.ts';
import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { isInRange } from '../grid/chosenRange.ts';
import { OWN_TYPE, ownCells, type OwnCells } from '../grid/copyCells.ts';

export type PastedCell = Written & { ref: string };

interface Target {
  /** What is chosen: one copied cell fills it, and several begin at its first. */
  range: CellRange;
  date1904: boolean;
  /** Takes what other programs show as if it was typed. */
  read: (text: string, ref: string) => Written;
}

/** The cells that a paste fills. */
export function pastedCells(data: Pick<DataTransfer, 'getData'>, target: Target): PastedCell[] {
  const own = v.safeParse(ownCells, jsonIn(data.getData(OWN_TYPE)));
  if (own.success) {
    const copied = own.output;
    return laidOut(copied.rows, target.range, (cell, place) => ownAt(copied, cell, place, target));
  }
  const text = data.getData('text/plain');
  if (text === '') return [];
  return laidOut(copiedRows(text), target.range, (text, { to }) => target.read(text, refOf(to)));
}

/** Where a cell comes from, counted from the first that was copied, and where it goes. */
interface Move {
  down: number;
  across: number;
  to: CellPlace;
}

function laidOut<Cell>(
  rows: readonly (readonly Cell[])[],
  { top, left, bottom, right }: CellRange,
  write: (cell: Cell, move: Move) => Written,
): PastedCell[] {
  const [[only] = []] = rows;
  const isOne = rows.length === 1 && rows[0]?.length === 1;
  const written = (cell: Cell, move: Move) => {
    const ref = refOf(move.to);
    // What would stand beyond the last column or row has no place.
    return placeOfRef(ref) ? [{ ref, ...write(cell, move) }] : [];
  };
  if (!isOne || only === undefined) {
    return rows.flatMap((cells, down) =>
      cells.flatMap((cell, across) =>
        written(cell, { down, across, to: { row: top + down, column: left + across } }),
      ),
    );
  }
  const filled: PastedCell[] = [];
  for (let row = top; row <= bottom; row += 1) {
    for (let column = left; column <= right; column += 1) {
      filled.push(...written(only, { down: 0, across: 0, to: { row, column } }));
    }
  }
  return filled;
}

/** Whether a cell lies below merged ones, which show their first. */
export function isCovered(merges: readonly CellRange[], ref: string): boolean {
  const place = placeOfRef(ref);
  const merge = place && merges.find((one) => isInRange(one, place));
  return merge !== undefined && ref !== refOf({ row: merge.top, column: merge.left });
}

/** So many days lie between the two beginnings from which files count. */
const DAYS_TO_1904 = 1462;

function ownAt(
  { ref, isCut, rows, date1904 }: OwnCells,
  cell: OwnCells['rows'][number][number],
  { down, across, to }: Move,
  target: Target,
): Written {
  if (!cell) return { value: '' };
  const first = placeOfRef(ref);
  if (!first || cell.isText) return cell;
  const { value } = cell;
  if (!value.startsWith('=')) {
    const isDay = date1904 !== target.date1904 && numFmtClass(cell.numFmt) === 'date';
    const days = target.date1904 ? -DAYS_TO_1904 : DAYS_TO_1904;
    return isDay ? { ...cell, value: String(Number(value) + days) } : cell;
  }
  const further = [to.row - first.row - down, to.column - first.column - across] as const;
  if (!isCut) return { ...cell, value: copiedFormula(value, ...further) };
  const block = {
    top: first.row,
    left: first.column,
    bottom: first.row + rows.length - 1,
    right: first.column + (rows[0]?.length ?? 1) - 1,
  };
  return { ...cell, value: takenFormula(value, block, ...further) };
}
