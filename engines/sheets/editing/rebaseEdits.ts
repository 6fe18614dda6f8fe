import type { Workbook, WorkbookCell } from '../records.ts';
import { inputToCell, type SheetEdit } from './typedEdits.ts';

/** Two people have changed one cell, or the sheet is another one by now. */
export interface SheetConflict {
  sheet: number;
  ref: string;
  reason: 'sheet' | 'cell';
  mine: string;
  /** Digits that are no number. */
  isText?: boolean;
  /** The format that goes with one's own value. */
  numFmt?: string;
  /** Absent when the cell is empty there, or its sheet gone. */
  theirs?: WorkbookCell;
}

/** As much of an earlier version as it takes to tell what others have changed since. */
export interface EarlierBook {
  sheets: readonly {
    name: string;
    cells: { get(ref: string): WorkbookCell | undefined };
  }[];
}

/** How a cell looks does not count. */
export function sameCell(one: WorkbookCell | undefined, other: WorkbookCell | undefined): boolean {
  if (!one || !other) return one === other;
  return one.type === other.type && one.value === other.value && one.formula === other.formula;
}

export function sameSheet(base: EarlierBook, newer: Workbook, index: number): boolean {
  const sheet = base.sheets[index];
  return sheet !== undefined && newer.sheets[index]?.name === sheet.name;
}

export const editKey = ({ sheet, ref }: Pick<SheetEdit, 'sheet' | 'ref'>) => `${sheet} ${ref}`;

/**
 * Which edits still hold when somebody else has written a newer version. Of formulas, only what they say counts: their
 * results change whenever anything does.
 */
export function rebaseSheetEdits(
  base: EarlierBook,
  newer: Workbook,
  edits: readonly SheetEdit[],
): { clean: SheetEdit[]; conflicts: SheetConflict[] } {
  const last = new Map<string, SheetEdit>();
  for (const edit of edits) last.set(editKey(edit), edit);
  const clean: SheetEdit[] = [];
  const conflicts: SheetConflict[] = [];
  for (const edit of last.values()) {
    const { sheet, ref } = edit;
    const mine = mineOf(edit);
    if (!sameSheet(base, newer, sheet)) {
      conflicts.push({ ...mine, reason: 'sheet' });
      continue;
    }
    const before = base.sheets[sheet]?.cells.get(ref);
    const theirs = newer.sheets[sheet]?.cells.get(ref);
    const isClean = sameWriting(before, theirs) || sameWriting(theirs, inputToCell(edit, before));
    if (isClean) clean.push(edit);
    else conflicts.push({ ...mine, reason: 'cell', ...(theirs && { theirs }) });
  }
  return { clean, conflicts };
}

export const mineOf = ({ sheet, ref, value, isText, numFmt }: SheetEdit) => ({
  sheet,
  ref,
  mine: value,
  ...(isText && { isText }),
  ...(numFmt !== undefined && { numFmt }),
});

/** Whether somebody has written the same into both, whatever was calculated from it. */
export const sameWriting = (one: WorkbookCell | undefined, other: WorkbookCell | undefined) =>
  sameCell(written(one), written(other));

/** What somebody has written, without what was calculated from it; files keep texts in several ways. */
function written(cell: WorkbookCell | undefined): WorkbookCell | undefined {
  if (cell?.formula !== undefined) {
    // Files mark functions that came after the format; people do not.
    const formula = cell.formula.replaceAll(/_xl(?:fn|ws|pm)\./g, '');
    return { type: '', formula, numFmt: '' };
  }
  if (cell?.value === undefined) return undefined;
  const type = ['s', 'inlineStr', 'str'].includes(cell.type) ? 'str' : cell.type;
  return { ...cell, type };
}
