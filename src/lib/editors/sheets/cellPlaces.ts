import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { placeOfRef, refOf, COLUMNS, ROWS } from '@dovrane/engines/sheets/references.ts';

/** Where somebody is in a workbook. */
export interface SheetPlace {
  /** In the order of the tabs, from 0. */
  sheet: number;
  cell: string;
}

export function normalizeCellRef(text: string | null | undefined): string | null {
  const ref = text?.trim().toUpperCase() ?? '';
  return placeOfRef(ref) ? ref : null;
}

/** What the bar above a sheet shows of a cell, and what its editing starts with. */
export function formulaBarText(cell: WorkbookCell | null | undefined): string {
  if (cell?.formula !== undefined) {
    return `=${cell.formula.replaceAll(/_xl(?:fn|ws|pm)\./g, '')}`;
  }
  if (cell?.type === 'b') return cell.value === '1' ? 'TRUE' : 'FALSE';
  return cell?.value ?? '';
}

/** One cell further, as far as the sheet goes. */
export function moveCellRef(ref: string, direction: string): string {
  const place = placeOfRef(ref);
  if (!place) return ref;
  const { row, column } = place;
  if (direction === 'down') return refOf({ column, row: Math.min(row + 1, ROWS) });
  if (direction === 'up') return refOf({ column, row: Math.max(row - 1, 1) });
  const next = direction === 'right' ? column + 1 : column - 1;
  return refOf({ row, column: Math.min(Math.max(next, 1), COLUMNS) });
}

const sheetLabel = (name: string, index: number) => name || `#${index + 1}`;

export function sheetIndexFromUrl(url: URL, sheets: readonly string[]): number {
  const wanted = url.searchParams.get('sheet');
  return Math.max(
    0,
    sheets.findIndex((name, index) => sheetLabel(name, index) === wanted),
  );
}

export function placeOf(url: URL, sheets: readonly string[]): SheetPlace {
  const cell = normalizeCellRef(url.searchParams.get('cell')) ?? 'A1';
  return { sheet: sheetIndexFromUrl(url, sheets), cell };
}

/** The first sheet and its first cell need not be named. */
export function placeHref(
  url: URL,
  sheets: readonly string[],
  { sheet, cell }: SheetPlace,
): string {
  const params = new URLSearchParams(url.search);
  const name = sheets[sheet];
  if (sheet <= 0 || name === undefined) params.delete('sheet');
  else params.set('sheet', sheetLabel(name, sheet));
  if (cell === 'A1') params.delete('cell');
  else params.set('cell', cell);
  return params.size > 0 ? `${url.pathname}?${params}` : url.pathname;
}

export const sheetHref = (url: URL, sheets: readonly string[], sheet: number): string =>
  placeHref(url, sheets, { sheet, cell: normalizeCellRef(url.searchParams.get('cell')) ?? 'A1' });
