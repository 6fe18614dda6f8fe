import { sameResult } from '@dovrane/engines/sheets/calculatedCells.ts';
import type { CellResult } from '@dovrane/engines/sheets/editing/edits.ts';
import type { EvaluatedSheet } from '@dovrane/engines/sheets/formulas/evaluate.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { refOf } from '@dovrane/engines/sheets/references.ts';

/** What the formulas of a sheet give, where its file holds something else; null where nobody can calculate them. */
export interface SheetResults {
  name: string;
  values: ReadonlyMap<string, CellResult | null>;
}

/** Most results are those of the file. Left out, they need not travel to the page, which they would hold up. */
export function newResults(book: Workbook, evaluated: readonly EvaluatedSheet[]): SheetResults[] {
  return book.sheets.map(({ name, cells }, sheet) => {
    const values = new Map<string, CellResult | null>();
    for (const place of cells.formulas()) {
      const ref = refOf(place);
      const cell = cells.at(place.row, place.column);
      const result = evaluated[sheet]?.results.get(ref);
      const isKnown = cell?.value !== undefined && result && sameResult(cell, result);
      if (!isKnown) values.set(ref, result ?? null);
    }
    return { name, values };
  });
}
