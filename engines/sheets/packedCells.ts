import type { CellStyle, SheetCells, WorkbookCell } from './records.ts';
import { placeOfRef, refOf, type CellPlace } from './references.ts';
import { shiftFormula } from './shiftFormula.ts';

/**
 * The cells of a sheet as they travel from the worker that reads the file: columns of numbers, one entry a cell, row
 * by row, and one long text. A million cells arrive so within a few milliseconds.
 */
export interface CellColumns {
  /** From 1. */
  rows: Uint32Array<ArrayBuffer>;
  columns: Uint16Array<ArrayBuffer>;
  /** The largest of them; 0 without any. */
  lastColumn: number;
  /** In the styles of the workbook. */
  styles: Uint16Array<ArrayBuffer>;
  /** In `typeNames`. */
  types: Uint8Array<ArrayBuffer>;
  typeNames: readonly string[];
  /** Where a value begins and ends in its text; one that ends before it begins is none. */
  starts: Uint32Array<ArrayBuffer>;
  ends: Uint32Array<ArrayBuffer>;
  /** The values of all cells but those of type "s", which stand in the text that the sheets share. */
  text: string;
  formulas: FormulaColumns;
}

export interface FormulaColumns {
  /** The cells that have one, ascending. */
  cells: Uint32Array<ArrayBuffer>;
  starts: Uint32Array<ArrayBuffer>;
  ends: Uint32Array<ArrayBuffer>;
  /** The cell that a shared formula was written for; the cell itself for its own. */
  origins: Uint32Array<ArrayBuffer>;
  text: string;
  /** The range that an array formula fills, by its cell. */
  arrays: ReadonlyMap<number, string>;
}

/** For handing over instead of copying. */
export function buffersOf({ rows, columns, styles, types, starts, ends, formulas }: CellColumns) {
  const { cells, starts: from, ends: to, origins } = formulas;
  return [rows, columns, styles, types, starts, ends, cells, from, to, origins].map(
    ({ buffer }) => buffer,
  );
}

/** Looks like a map, and makes a record when asked for one. */
export class PackedCells implements SheetCells {
  readonly #of: CellColumns;
  readonly #styles: readonly CellStyle[];
  readonly #shared: string;
  #firstOfRows: Uint32Array | undefined;

  constructor(cells: CellColumns, styles: readonly CellStyle[], shared: string) {
    this.#of = cells;
    this.#styles = styles;
    this.#shared = shared;
  }

  get size(): number {
    return this.#of.rows.length;
  }

  get lastRow(): number {
    return this.#of.rows.at(-1) ?? 0;
  }

  get lastColumn(): number {
    return this.#of.lastColumn;
  }

  get lacksResults(): boolean {
    const { starts, ends, formulas } = this.#of;
    return formulas.cells.some((cell) => (ends[cell] ?? 0) < (starts[cell] ?? 0));
  }

  get filledRanges(): readonly string[] {
    return [...this.#of.formulas.arrays.values()];
  }

  at(row: number, column: number): WorkbookCell | undefined {
    const [from, to] = this.#row(row);
    const cell = from + firstFrom(this.#of.columns.subarray(from, to), column);
    return cell < to && this.#of.columns[cell] === column ? this.#record(cell) : undefined;
  }

  get(ref: string): WorkbookCell | undefined {
    const place = placeOfRef(ref);
    return place && this.at(place.row, place.column);
  }

  has(ref: string): boolean {
    return this.get(ref) !== undefined;
  }

  columnsOf(row: number): Uint16Array {
    return this.#of.columns.subarray(...this.#row(row));
  }

  *places(): Generator<CellPlace> {
    for (let cell = 0; cell < this.size; cell += 1) yield this.#place(cell);
  }

  *formulas(): Generator<CellPlace> {
    for (const cell of this.#of.formulas.cells) yield this.#place(cell);
  }

  *keys(): Generator<string, undefined> {
    for (const place of this.places()) yield refOf(place);
    return undefined;
  }

  *values(): Generator<WorkbookCell, undefined> {
    for (let cell = 0; cell < this.size; cell += 1) yield this.#record(cell);
    return undefined;
  }

  *entries(): Generator<[string, WorkbookCell], undefined> {
    for (let cell = 0; cell < this.size; cell += 1) {
      yield [refOf(this.#place(cell)), this.#record(cell)];
    }
    return undefined;
  }

  [Symbol.iterator](): Generator<[string, WorkbookCell], undefined> {
    return this.entries();
  }

  forEach(act: (cell: WorkbookCell, ref: string, cells: SheetCells) => void): void {
    for (const [ref, cell] of this) act(cell, ref, this);
  }

  /** Where the cells of a row begin, and where those of the next one do. */
  #row(row: number): [from: number, to: number] {
    const starts = (this.#firstOfRows ??= firstOfRows(this.#of.rows));
    return [starts[row] ?? this.size, starts[row + 1] ?? this.size];
  }

  #place(cell: number): CellPlace {
    const { rows, columns } = this.#of;
    return { row: rows[cell] ?? 0, column: columns[cell] ?? 0 };
  }

  #record(cell: number): WorkbookCell {
    const { styles, types, typeNames, starts, ends, text, formulas } = this.#of;
    const type = typeNames[types[cell] ?? 0] ?? 'n';
    const { numFmt = 'General', horizontal, look } = this.#styles[styles[cell] ?? 0] ?? {};
    const [start = 0, end = 0] = [starts[cell], ends[cell]];
    const formula = this.#formula(cell);
    const arrayRef = formulas.arrays.get(cell);
    return {
      type,
      numFmt,
      ...(end >= start && { value: (type === 's' ? this.#shared : text).slice(start, end) }),
      ...(formula !== undefined && { formula }),
      ...(horizontal && { horizontal }),
      ...(look && { look }),
      ...(arrayRef !== undefined && { arrayRef }),
    };
  }

  #formula(cell: number): string | undefined {
    const { cells, starts, ends, origins, text } = this.#of.formulas;
    const at = firstFrom(cells, cell);
    if (cells[at] !== cell) return undefined;
    const formula = text.slice(starts[at], ends[at]);
    const origin = origins[at] ?? cell;
    if (origin === cell) return formula;
    const [here, there] = [this.#place(cell), this.#place(origin)];
    return shiftFormula(formula, here.row - there.row, here.column - there.column);
  }
}

/** By row, the first cell that lies in it or further down. */
function firstOfRows(rows: Uint32Array): Uint32Array {
  const last = rows.at(-1) ?? 0;
  const first = new Uint32Array(last + 2);
  for (let row = 1, cell = 0; row <= last + 1; row += 1) {
    while (cell < rows.length && (rows[cell] ?? 0) < row) cell += 1;
    first[row] = cell;
  }
  return first;
}

/** The first place whose number is at least the wanted one, in ascending numbers. */
function firstFrom(numbers: Uint32Array | Uint16Array, wanted: number): number {
  let [low, high] = [0, numbers.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if ((numbers[middle] ?? 0) < wanted) low = middle + 1;
    else high = middle;
  }
  return low;
}
