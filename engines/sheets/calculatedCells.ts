import type { CellResult } from './editing/edits.ts';
import type { SheetCells, WorkbookCell } from './records.ts';
import { placeOfRef, refOf, type CellPlace } from './references.ts';

/** Cells whose formulas show what was calculated since the file was written. */
export class CalculatedCells implements SheetCells {
  readonly #below: SheetCells;
  readonly #results: ReadonlyMap<string, CellResult>;

  constructor(below: SheetCells, results: ReadonlyMap<string, CellResult>) {
    this.#below = below;
    this.#results = results;
  }

  get size() {
    return this.#below.size;
  }
  get lastRow() {
    return this.#below.lastRow;
  }
  get lastColumn() {
    return this.#below.lastColumn;
  }

  get lacksResults() {
    return this.#below.lacksResults;
  }

  get filledRanges() {
    return this.#below.filledRanges;
  }

  at(row: number, column: number): WorkbookCell | undefined {
    const cell = this.#below.at(row, column);
    const result =
      cell?.formula === undefined ? undefined : this.#results.get(refOf({ row, column }));
    return cell && result ? { ...cell, ...stored(result) } : cell;
  }

  get(ref: string): WorkbookCell | undefined {
    const place = placeOfRef(ref);
    return place && this.at(place.row, place.column);
  }

  has = (ref: string) => this.#below.has(ref);
  columnsOf = (row: number) => this.#below.columnsOf(row);
  places = (): Iterable<CellPlace> => this.#below.places();
  formulas = (): Iterable<CellPlace> => this.#below.formulas();
  keys = () => this.#below.keys();

  *values(): Generator<WorkbookCell, undefined> {
    for (const [, cell] of this.entries()) yield cell;
    return undefined;
  }

  *entries(): Generator<[string, WorkbookCell], undefined> {
    for (const place of this.places()) {
      const cell = this.at(place.row, place.column);
      if (cell) yield [refOf(place), cell];
    }
    return undefined;
  }

  [Symbol.iterator](): Generator<[string, WorkbookCell], undefined> {
    return this.entries();
  }

  forEach(act: (cell: WorkbookCell, ref: string, cells: SheetCells) => void): void {
    for (const [ref, cell] of this) act(cell, ref, this);
  }
}

/** As a file holds it. */
export function stored(result: CellResult): Pick<WorkbookCell, 'type' | 'value'> {
  if (result.type === 'b') return { type: 'b', value: result.value ? '1' : '0' };
  return { type: result.type, value: String(result.value) };
}

export function sameResult(
  cell: Pick<WorkbookCell, 'type' | 'value'>,
  result: CellResult,
): boolean {
  const { type, value } = stored(result);
  if (type !== 'n' || cell.type !== 'n') return value === cell.value;
  const [one, other] = [Number(value), Number(cell.value)];
  return Math.abs(one - other) <= 1e-9 * Math.max(1, Math.abs(one));
}
