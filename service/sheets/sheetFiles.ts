import { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import { applyEdits } from '@dovrane/engines/sheets/editing/applyEdits.ts';
import { writtenEdit, type SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import { storeResults } from '@dovrane/engines/sheets/formulas/storeResults.ts';
import { newWorkbook, type NewSheet } from '@dovrane/engines/sheets/newWorkbook.ts';
import { listedSheets, readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import { placeOfRef } from '@dovrane/engines/sheets/references.ts';
import { beside } from '../common/beside.ts';
import { keepFile, readOfficeFile, type Kept, type Lying } from '../common/officeFile.ts';
import { cellsAsText } from './cellsAsText.ts';
import { laidOut, type SheetArgs } from './sheetArgs.ts';

// All of this is done beside the service: nobody knows how many cells a workbook has.

/** What stands in a workbook, or in one sheet of it. */
export const readCells = beside(import.meta.url, cellsIn);
export function cellsIn(file: Lying, sheet?: string): string {
  return cellsAsText(readWorkbookAndProperties(readOfficeFile(file)), sheet);
}

export interface CellChange {
  /** Its name; the first one without. */
  sheet?: string | undefined;
  cell: string;
  value: string | number | boolean | null;
}

/** The workbook with other cells, or what is wrong with the changes. Its formulas are not calculated yet. */
export const changeCells = beside(import.meta.url, changedCells);
export function changedCells(file: Lying, changes: readonly CellChange[]): Kept | string {
  const bytes = readOfficeFile(file);
  const names = listedSheets(new OfficePackage(bytes)).map(({ name }) => name);
  const edits: SheetEdit[] = [];
  for (const { sheet = names[0] ?? '', cell: ref, value } of changes) {
    const index = names.findIndex((name) => name.toLowerCase() === sheet.trim().toLowerCase());
    if (index < 0) return `It has no sheet “${sheet}”, only: ${names.join(', ')}.`;
    if (!placeOfRef(ref)) return `“${ref}” is no cell.`;
    edits.push({ sheet: index, ref, value: String(value ?? '') });
  }
  return keepFile(file, applyEdits(bytes, edits.map(writtenEdit)));
}

/** A new workbook with all its tabs, and cells in the first ones. */
export const writeSheets = beside(import.meta.url, newSheets);
export function newSheets(
  place: Pick<Lying, 'folder'>,
  sheets: readonly SheetArgs[],
  filled: number,
): Kept {
  const all = sheets.map((sheet, at): NewSheet => {
    return at < filled ? laidOut(sheet) : { name: sheet.name, rows: [] };
  });
  return keepFile(place, newWorkbook(all));
}

/** The workbook with the results of its formulas. */
export const calculate = beside(import.meta.url, calculated);
export async function calculated(file: Lying): Promise<Kept> {
  return keepFile(file, await storeResults(readOfficeFile(file)));
}

/** The formulas that give errors, each with its place. */
export const findErrors = beside(import.meta.url, errorsIn);
export function errorsIn(file: Lying): string[] {
  return readWorkbookAndProperties(readOfficeFile(file)).sheets.flatMap(({ name, cells }) =>
    [...cells].flatMap(([ref, { type, value }]) =>
      type === 'e' ? `${name}!${ref}: ${value}` : [],
    ),
  );
}
