import type { CellPlace, CellRange } from './references.ts';

/** A workbook as pages and the service read it. What is not here stays in the file, untouched. */
export interface Workbook {
  sheets: readonly WorkbookSheet[];
  /** Days are counted from 1904 instead of 1900. */
  date1904: boolean;
  /** Cells were changed after its formulas were calculated. */
  isOutdated?: boolean;
  unseen?: UnseenParts;
}

/** How much there is of what stays in the file, and nobody shows here. */
export interface UnseenParts {
  charts: number;
  pictures: number;
  /** Ranges whose looks depend on their values. */
  conditions: number;
}

export interface WorkbookSheet {
  name: string;
  cells: SheetCells;
  layout: SheetLayout;
}

export interface WorkbookCell {
  /** As the file writes it: "s", "str", "inlineStr", "n", "b", "e" or "d". */
  type: string;
  value?: string;
  /** Without "=". */
  formula?: string;
  /** The code of its format. */
  numFmt: string;
  horizontal?: 'left' | 'center' | 'right';
  /** Absent for a plain one. */
  look?: CellLook;
  /** The range that its array formula fills. */
  arrayRef?: string;
}

/** The cells of a sheet by their references. A record is made of a cell when somebody asks for it. */
export interface SheetCells extends ReadonlyMap<string, WorkbookCell> {
  at(row: number, column: number): WorkbookCell | undefined;
  /** The columns of a row that have a cell, ascending. */
  columnsOf(row: number): ArrayLike<number>;
  /** Every cell with its place, row by row; cheaper than by references. */
  places(): Iterable<CellPlace>;
  /** Those with a formula. */
  formulas(): Iterable<CellPlace>;
  /** Whether a formula of the file has none. */
  readonly lacksResults: boolean;
  /** Ranges that one formula fills. */
  readonly filledRanges: readonly string[];
  /** The last row and column that have a cell; 0 without any. */
  readonly lastRow: number;
  readonly lastColumn: number;
}

/** Lengths in pixels of the screen. */
export interface SheetLayout {
  defaultColumnWidth: number;
  defaultRowHeight: number;
  rowsHiddenByDefault: boolean;
  columns: readonly { first: number; last: number; width: number; hidden: boolean }[];
  /** Those that differ from the others. */
  rows: ReadonlyMap<number, { height: number; hidden: boolean }>;
  merges: readonly CellRange[];
}

export interface CellStyle {
  numFmt: string;
  horizontal?: 'left' | 'center' | 'right';
  look?: CellLook;
}

/** What is seen of a cell beside its text. Colours are six digits. */
export interface CellLook {
  isBold?: boolean;
  isItalic?: boolean;
  /** Of its letters. */
  colour?: string;
  fill?: string;
  lines?: Partial<Record<'top' | 'right' | 'bottom' | 'left', CellLine>>;
}

export interface CellLine {
  /** In pixels. */
  width: number;
  colour: string;
}
