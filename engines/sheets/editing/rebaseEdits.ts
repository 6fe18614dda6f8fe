import type { Workbook, WorkbookCell } from '../records.ts';
import { inputToCell, type SheetEdit } from './typedEdits.ts';

/** Two people have changed one cell, or the sheet is another one by now. */
export interface SheetConflict {
  sheet: number;
  ref: string;
  reason: 'sheet' | 'cell';
  mine: string;
  /** Absent when the cell is empty there, or its sheet gone. */
  theirs?: WorkbookCell;
}

/** How a cell looks does not count. */
export function sameCell(one: WorkbookCell | undefined, other: WorkbookCell | undefined): boolean {
  if (!one || !other) return one === other;
  return one.type === other.type && one.value === other.value && one.formula === other.formula;
}

export function sameSheet(base: Workbook, newer: Workbook, index: number): boolean {
  const sheet = base.sheets[index];
  return sheet !== undefined && newer.sheets[index]?.name === sheet.name;
}

export const editKey = ({ sheet, ref }: Pick<SheetEdit, 'sheet' | 'ref'>) => `${sheet} ${ref}`;

/**
 * Which edits still hold when somebody else has written a newer version. Of formulas, only what they say counts: their
 * results change whenever anything does.
 */
export function rebaseSheetEdits(
  base: Workbook,
  newer: Workbook,
  edits: readonly SheetEdit[],
): { clean: SheetEdit[]; conflicts: SheetConflict[] } {
  const last = new Map<string, SheetEdit>();
  for (const edit of edits) last.set(editKey(edit), edit);
  const clean: SheetEdit[] = [];
  const conflicts: SheetConflict[] = [];
  for (const edit of last.values()) {
    const { sheet, ref, value: mine } = edit;
    if (!sameSheet(base, newer, sheet)) {
      conflicts.push({ sheet, ref, reason: 'sheet', mine });
      continue;
    }
    const before = base.sheets[sheet]?.cells.get(ref);
    const theirs = newer.sheets[sheet]?.cells.get(ref);
    const isClean =
      sameCell(written(before), written(theirs)) ||
      sameCell(written(theirs), written(inputToCell(edit, before)));
    if (isClean) clean.push(edit);
    else conflicts.push({ sheet, ref, reason: 'cell', mine, ...(theirs && { theirs }) });
  }
  return { clean, conflicts };
}

/** What somebody has written, without what was calculated from it; files keep texts in several ways. */
function written(cell: WorkbookCell | undefined): WorkbookCell | undefined {
  if (cell?.formula !== undefined) return { type: '', formula: cell.formula, numFmt: '' };
  if (cell?.value === undefined) return undefined;
  const type = ['s', 'inlineStr', 'str'].includes(cell.type) ? 'str' : cell.type;
  return { ...cell, type };
}
