import type { SheetCells, WorkbookCell } from '../records.ts';
import { rangeOf, type CellRange } from '../references.ts';
import { clampWholeRefs, type UsedRange } from './clampWholeRefs.ts';
import { readyFormula, withTableName } from './readyFormula.ts';
import { withSingleValues } from './singleValues.ts';

/** What a formula engine gets of one cell. Rows and columns count from 1. */
export type EngineInput =
  | { kind: 'array'; row: number; col: number; width: number; height: number; formula: string }
  | {
      kind: 'input';
      row: number;
      col: number;
      input: string | number | boolean;
      /** A text that begins with "=" need not be one. */
      isFormula: boolean;
    };

interface InputOptions {
  /** Whole columns and rows end where the sheet does. */
  clampUnbounded?: boolean;
  /** How far the sheets are used that formulas name. */
  usedBy?: (sheet: string) => UsedRange | undefined;
  /** The table in which a cell stands. */
  tableAt?: (row: number, column: number) => string | undefined;
}

export const usedRange = ({ lastRow, lastColumn }: SheetCells): UsedRange => ({
  rows: Math.max(lastRow, 1),
  columns: Math.max(lastColumn, 1),
});

/** The cells of a sheet, those that fill a whole range first. */
export function cellsToEngineInputs(
  cells: SheetCells,
  { clampUnbounded = true, usedBy, tableAt }: InputOptions = {},
): EngineInput[] {
  const { rows, columns } = usedRange(cells);
  const arrays: CellRange[] = [];
  const [filling, inputs]: [EngineInput[], EngineInput[]] = [[], []];
  const spilled = (ref: string) => cells.get(ref)?.arrayRef;
  const ready = (formula: string, row: number, column: number, fills = false) => {
    const table = formula.includes('[') ? tableAt?.(row, column) : undefined;
    const own = table === undefined ? formula : withTableName(formula, table);
    const plain = readyFormula(own, spilled);
    const written = fills ? plain : withSingleValues(plain);
    return `=${clampUnbounded ? clampWholeRefs(written, rows, columns, usedBy) : written}`;
  };
  for (const { row, column } of cells.formulas()) {
    const { arrayRef = '', formula = '' } = cells.at(row, column) ?? {};
    const range = rangeOf(arrayRef);
    if (!range) continue;
    arrays.push(range);
    const [width, height] = [range.right - range.left + 1, range.bottom - range.top + 1];
    filling.push({
      kind: 'array',
      row: range.top,
      col: range.left,
      width,
      height,
      formula: ready(formula, row, column, true),
    });
  }
  const isFilled = (row: number, column: number) =>
    arrays.some(
      ({ top, left, bottom, right }) =>
        row >= top && row <= bottom && column >= left && column <= right,
    );
  for (const { row, column } of cells.places()) {
    if (arrays.length > 0 && isFilled(row, column)) continue;
    const cell = cells.at(row, column);
    const isFormula = Boolean(cell?.formula);
    const input = cell?.formula ? ready(cell.formula, row, column) : cell && valueOf(cell);
    if (input !== undefined) inputs.push({ kind: 'input', row, col: column, input, isFormula });
  }
  return [...filling, ...inputs];
}

/** With its type: digits that were kept as a text are none to count with. */
export function valueOf({ type, value }: WorkbookCell): string | number | boolean | undefined {
  if (value === undefined) return undefined;
  if (type === 'b') return value === '1';
  if (type === 'n' && value !== '' && Number.isFinite(Number(value))) return Number(value);
  return type === 'n' && value === '' ? undefined : value;
}
