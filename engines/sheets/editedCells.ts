import type { SheetCells, WorkbookCell } from './records.ts';
import { placeOfRef, refOf, type CellPlace } from './references.ts';

/** Cells with others laid over them; undefined takes one away. The cells below are neither copied nor changed. */
export class EditedCells implements SheetCells {
  readonly #below: SheetCells;
  /** By row and column. */
  readonly #rows = new Map<number, Map<number, WorkbookCell | undefined>>();
  readonly lastRow: number;
  readonly lastColumn: number;
  readonly size: number;

  constructor(below: SheetCells, over: Iterable<readonly [ref: string, WorkbookCell | undefined]>) {
    this.#below = below;
    let [lastRow, lastColumn, size] = [below.lastRow, below.lastColumn, below.size];
    for (const [ref, cell] of over) {
      const place = placeOfRef(ref);
      if (!place) continue;
      const { row, column } = place;
      const cells = this.#rows.get(row) ?? new Map<number, WorkbookCell | undefined>();
      const before = cells.has(column) ? cells.get(column) : below.at(row, column);
      this.#rows.set(row, cells.set(column, cell));
      size += Number(cell !== undefined) - Number(before !== undefined);
      if (!cell) continue;
      lastRow = Math.max(lastRow, row);
      lastColumn = Math.max(lastColumn, column);
    }
    [this.lastRow, this.lastColumn, this.size] = [lastRow, lastColumn, size];
  }

  get lacksResults(): boolean {
    return this.#below.lacksResults;
  }

  get filledRanges(): readonly string[] {
    return this.#below.filledRanges;
  }

  at(row: number, column: number): WorkbookCell | undefined {
    const cells = this.#rows.get(row);
    return cells?.has(column) ? cells.get(column) : this.#below.at(row, column);
  }

  get(ref: string): WorkbookCell | undefined {
    const place = placeOfRef(ref);
    return place && this.at(place.row, place.column);
  }

  has(ref: string): boolean {
    return this.get(ref) !== undefined;
  }

  columnsOf(row: number): ArrayLike<number> {
    const cells = this.#rows.get(row);
    const below = this.#below.columnsOf(row);
    if (!cells) return below;
    const columns = new Set(Array.from(below));
    for (const [column, cell] of cells) {
      if (cell) columns.add(column);
      else columns.delete(column);
    }
    return [...columns].toSorted((one, other) => one - other);
  }

  *places(): Generator<CellPlace> {
    const edited = [...this.#rows.keys()].toSorted((one, other) => one - other);
    let at = 0;
    let row = 0;
    const rowOf = function* (cells: SheetCells, of: number) {
      const columns = cells.columnsOf(of);
      for (let index = 0; index < columns.length; index += 1) {
        yield { row: of, column: columns[index] ?? 0 };
      }
    };
    for (const place of this.#below.places()) {
      if (place.row !== row) {
        row = place.row;
        for (let next = edited[at]; next !== undefined && next <= row; next = edited[at]) {
          yield* rowOf(this, next);
          at += 1;
        }
      }
      if (!this.#rows.has(row)) yield place;
    }
    for (const next of edited.slice(at)) yield* rowOf(this, next);
  }

  *formulas(): Generator<CellPlace> {
    for (const place of this.#below.formulas()) {
      if (!this.#rows.get(place.row)?.has(place.column)) yield place;
    }
    for (const [row, cells] of this.#rows) {
      for (const [column, cell] of cells) if (cell?.formula !== undefined) yield { row, column };
    }
  }

  *keys(): Generator<string, undefined> {
    for (const place of this.places()) yield refOf(place);
    return undefined;
  }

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
