import { placeOfRef, type CellPlace } from '../references.ts';
import { formulaIn, withOwnFormula } from './cellSource.ts';
import type { CellEdit } from './edits.ts';
import type { CellChanges } from './rows.ts';
import { cellsIn, rowsIn, type SheetSource } from './sheetSource.ts';

/** A formula that several cells share stands in one of them. Before that one loses it, the others get their own. */
export function ownFormulasFor(
  source: SheetSource,
  replaced: readonly CellEdit[],
  changes: CellChanges,
): void {
  const { text, prefix, rowsFrom, rowsTo } = source;
  if (!text.slice(rowsFrom, rowsTo).includes('"shared"')) return;
  const edited = new Map<number, Set<number>>();
  for (const { ref } of replaced) {
    const place = placeOfRef(ref);
    if (place) edited.set(place.row, (edited.get(place.row) ?? new Set()).add(place.column));
  }
  const lost = new Map<string, { text: string } & CellPlace>();
  for (const row of rowsIn(source)) {
    const columns = edited.get(row.row);
    for (const cell of columns ? cellsIn(source, row) : []) {
      if (!columns?.has(cell.column)) continue;
      const formula = formulaIn(text.slice(cell.start, cell.end), prefix);
      if (formula?.type !== 'shared' || formula.index === undefined || !formula.text) continue;
      lost.set(formula.index, { text: formula.text, row: row.row, column: cell.column });
    }
  }
  if (lost.size === 0) return;
  for (const row of rowsIn(source)) {
    if (!text.slice(row.content, row.contentEnd).includes('"shared"')) continue;
    for (const { start, end, column } of cellsIn(source, row)) {
      const place = { row: row.row, column };
      const formula = changes.has(place) ? undefined : formulaIn(text.slice(start, end), prefix);
      const origin = formula?.type === 'shared' && !formula.text && lost.get(formula.index ?? '');
      if (!origin) continue;
      const [rows, columns] = [place.row - origin.row, column - origin.column];
      changes.add(place, (cell = '') => withOwnFormula(cell, origin.text, rows, columns, prefix));
    }
  }
}
