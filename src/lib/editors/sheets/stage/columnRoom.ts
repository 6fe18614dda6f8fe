import type { CellEdit } from '@dovrane/engines/sheets/editing/edits.ts';
import { fromLetters } from '@dovrane/engines/sheets/layout.ts';
import type { SheetLayout, Workbook, WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { placeOfRef } from '@dovrane/engines/sheets/references.ts';
import { cellDisplayText } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { columnWidth } from '../grid/gridModel.ts';
import { kindOf } from '@dovrane/engines/sheets/numberFormats.ts';

type Place = Pick<CellEdit, 'sheet' | 'ref'>;

/**
 * How many letters wide columns have to be for numbers that have come into these cells: where there is no room for one,
 * nobody can read it. By sheet and column.
 */
export function roomFor(book: Workbook, places: Iterable<Place>): Map<number, Map<number, number>> {
  const needed = new Map<number, Map<number, number>>();
  for (const { sheet, ref } of places) {
    const { cells, layout } = book.sheets[sheet] ?? {};
    const [cell, place] = [cells?.get(ref), placeOfRef(ref)];
    if (!layout || !place || cell?.type !== 'n' || !cell.value) continue;
    const { row, column } = place;
    const letters = Math.ceil(lengthOf(cell, book) * 1.1) + 2;
    const width = columnWidth(layout, column);
    if (width === 0 || width >= fromLetters(letters)) continue;
    // Merged cells have the room of several columns.
    if (layout.merges.some(({ top, left }) => top === row && left === column)) continue;
    const ofSheet = needed.get(sheet) ?? new Map<number, number>();
    needed.set(sheet, ofSheet.set(column, Math.max(letters, ofSheet.get(column) ?? 0)));
  }
  return needed;
}

/** Digits behind the point of a number without a format are shown as far as there is room. */
function lengthOf(cell: WorkbookCell, { date1904 }: Workbook): number {
  const { length } = cellDisplayText(cell, { date1904, locale: 'fr' });
  if (kindOf(cell.numFmt, Number(cell.value)) !== 'general') return length;
  const whole = String(Math.trunc(Number(cell.value))).length;
  return cell.formula === undefined ? Math.max(whole, Math.min(length, 11)) : whole;
}

const widened = new WeakMap<SheetLayout, { key: string; layout: SheetLayout }>();

/** The workbook with columns that wide. What is measured of a layout is kept with it, so the same widths give the same one. */
export function withRoom(book: Workbook, room: ReturnType<typeof roomFor>): Workbook {
  if (room.size === 0) return book;
  return {
    ...book,
    sheets: book.sheets.map((sheet, index) => {
      const ofSheet = room.get(index);
      if (!ofSheet) return sheet;
      const key = JSON.stringify([...ofSheet]);
      const known = widened.get(sheet.layout);
      if (known?.key === key) return { ...sheet, layout: known.layout };
      const wider = [...ofSheet].map(([column, letters]) => {
        return { first: column, last: column, width: fromLetters(letters), hidden: false };
      });
      const layout = { ...sheet.layout, columns: [...wider, ...sheet.layout.columns] };
      widened.set(sheet.layout, { key, layout });
      return { ...sheet, layout };
    }),
  };
}
