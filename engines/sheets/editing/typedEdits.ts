import { EditedCells } from '../editedCells.ts';
import type { Workbook, WorkbookCell } from '../records.ts';
import { typedCell } from '../typedCell.ts';
import type { CellEdit, CellValue } from './edits.ts';

/** What somebody typed into a cell, in the form of files: with a point, and dates as numbers. */
export interface SheetEdit {
  /** In the order of the tabs, from 0. */
  sheet: number;
  ref: string;
  value: string;
  /** Digits that are no number, such as "0041". */
  isText?: boolean;
  /** The number format that the cell takes on, as for a typed percentage; without one, it keeps its own. */
  numFmt?: string;
  /** Takes the cell back to what the opened file has there, with all that only the file knows of it. */
  opened?: { cell: WorkbookCell | undefined };
}

/** What an edit writes, wherever it is. */
export type Written = Omit<SheetEdit, 'sheet' | 'ref'>;

const typed = ({ value, isText }: Pick<SheetEdit, 'value' | 'isText'>) =>
  isText && value !== '' ? ({ kind: 'text', value } as const) : typedCell(value);

/** The cell that an edit makes, in place of the one that was there; undefined for none. */
export function inputToCell(
  input: string | Written,
  replaced?: WorkbookCell,
): WorkbookCell | undefined {
  const edit = typeof input === 'string' ? { value: input } : input;
  const { numFmt = replaced?.numFmt ?? 'General', opened } = edit;
  if (opened) return opened.cell && { ...opened.cell, numFmt: edit.numFmt ?? opened.cell.numFmt };
  const { horizontal, look: own } = replaced ?? {};
  const look = { numFmt, ...(horizontal && { horizontal }), ...(own && { look: own }) };
  const read = typed(edit);
  switch (read.kind) {
    case 'empty':
      return undefined;
    case 'formula':
      return { type: 'str', formula: read.formula, ...look };
    case 'number':
      return { type: 'n', value: read.value, ...look };
    case 'boolean':
      return { type: 'b', value: read.value ? '1' : '0', ...look };
    case 'text':
      return { type: 'str', value: read.value, ...look };
  }
}

/** The workbook as it is with these edits; sheets without any stay the same objects. */
export function overlaySheetEdits(book: Workbook, edits: readonly SheetEdit[]): Workbook {
  if (edits.length === 0) return book;
  const bySheet = Map.groupBy(edits, ({ sheet }) => sheet);
  return {
    ...book,
    sheets: book.sheets.map((sheet, index) => {
      const ofSheet = bySheet.get(index);
      if (!ofSheet) return sheet;
      const now = new Map<string, WorkbookCell | undefined>();
      for (const edit of ofSheet) {
        const replaced = now.has(edit.ref) ? now.get(edit.ref) : sheet.cells.get(edit.ref);
        now.set(edit.ref, inputToCell(edit, replaced) ?? emptied(replaced));
      }
      return { ...sheet, cells: new EditedCells(sheet.cells, now) };
    }),
  };
}

/** An emptied cell keeps its ground and its lines, as it does in the file. */
const emptied = (cell: WorkbookCell | undefined): WorkbookCell | undefined =>
  cell?.look && { type: 'n', numFmt: cell.numFmt, look: cell.look };

/** The same edit as it is written into the file. */
export function writtenEdit(edit: SheetEdit): CellEdit {
  const { sheet, ref, numFmt, opened } = edit;
  const value: CellValue = opened ? { kind: 'opened' } : valueOf(edit);
  return { sheet, ref, value, ...(numFmt !== undefined && { numFmt }) };
}

function valueOf(edit: SheetEdit): CellValue {
  const read = typed(edit);
  switch (read.kind) {
    case 'empty':
      return { kind: 'empty' };
    case 'formula':
      return { kind: 'formula', text: storedFormula(read.formula) };
    case 'number':
      return { kind: 'number', text: read.value };
    case 'boolean':
      return { kind: 'bool', value: read.value };
    case 'text':
      return { kind: 'text', text: read.value };
  }
}

/** Functions that came after the format: files mark them, or other programs do not know them. */
const LATER =
  /("(?:[^"]|"")*"|'(?:[^']|'')*')|(?<![\w.])(ACOT|ACOTH|AGGREGATE|ARABIC|ARRAYTOTEXT|BASE|BINOM\.[A-Z.]+|BITAND|BITLSHIFT|BITOR|BITRSHIFT|BITXOR|BYCOL|BYROW|CEILING\.[A-Z]+|CHISQ\.[A-Z.]+|CHOOSECOLS|CHOOSEROWS|COMBINA|CONCAT|CONFIDENCE\.[A-Z]+|COT|COTH|COVARIANCE\.[A-Z]|CSC|CSCH|DAYS|DECIMAL|DROP|EXPAND|EXPON\.DIST|F\.[A-Z.]+|FILTER|FLOOR\.[A-Z]+|FORECAST\.[A-Z.]+|FORMULATEXT|GAMMA|GAMMA\.[A-Z]+|GAMMALN\.PRECISE|GAUSS|HSTACK|HYPGEOM\.DIST|IFNA|IFS|ISFORMULA|ISOWEEKNUM|LAMBDA|LET|LOGNORM\.[A-Z]+|MAKEARRAY|MAP|MAXIFS|MINIFS|MODE\.[A-Z]+|MUNIT|NEGBINOM\.DIST|NETWORKDAYS\.INTL|NORM\.[A-Z.]+|NUMBERVALUE|PDURATION|PERCENTILE\.[A-Z]+|PERCENTRANK\.[A-Z]+|PERMUTATIONA|PHI|POISSON\.DIST|QUARTILE\.[A-Z]+|RANDARRAY|RANK\.[A-Z]+|REDUCE|RRI|SCAN|SEC|SECH|SEQUENCE|SHEET|SHEETS|SKEW\.P|SORT|SORTBY|STDEV\.[A-Z]|SWITCH|T\.[A-Z0-9.]+|TAKE|TEXTAFTER|TEXTBEFORE|TEXTJOIN|TEXTSPLIT|TOCOL|TOROW|UNICHAR|UNICODE|UNIQUE|VALUETOTEXT|VAR\.[A-Z]|VSTACK|WEIBULL\.DIST|WORKDAY\.INTL|WRAPCOLS|WRAPROWS|XLOOKUP|XMATCH|XOR|Z\.TEST)(?=\()/gi;
/** Of these, some are marked a second time. */
const SHEET_ONLY = new Set(['FILTER', 'SORT']);

export const storedFormula = (formula: string): string =>
  formula.replace(LATER, (whole, quoted: string | undefined, name: string | undefined) => {
    if (quoted !== undefined || name === undefined) return whole;
    const upper = name.toUpperCase();
    return `_xlfn.${SHEET_ONLY.has(upper) ? '_xlws.' : ''}${upper}`;
  });
