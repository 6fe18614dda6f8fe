import { placeOfRef, refOf } from '@dovrane/engines/sheets/references.ts';
import type { Direction } from '../grid/gridPlaces.ts';

/** Whoever fills a table row by row, with Tab and Enter, begins each row in the column of the first. */
export class RowsByTab {
  #row: { column: number; at: string } | undefined;

  /** Where the choice goes after a cell was written; `next` is the neighbour. */
  goOn(direction: Direction, from: string, next: string): string {
    const row = this.#row?.at === from ? this.#row : undefined;
    this.#row = undefined;
    if (direction === 'right') {
      const column = row?.column ?? placeOfRef(from)?.column ?? 1;
      this.#row = { column, at: next };
    } else if (direction === 'down' && row) {
      return refOf({ column: row.column, row: placeOfRef(next)?.row ?? 1 });
    }
    return next;
  }
}
