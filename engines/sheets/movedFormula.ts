import { colName, colNumber, rangeOf, type CellRange } from './references.ts';
import { shiftFormula } from './shiftFormula.ts';

/** Texts, names of sheets and columns of tables, which are no cells. */
const OTHERS = String.raw`"(?:[^"]|"")*"|'(?:[^']|'')*'|\[(?:[^[\]]|\[[^\]]*\])*\]`;
const START = String.raw`(?<![\w$.\u0080-\uffff])`;
const END = String.raw`(?![\w(\u0080-\uffff])`;
const CELL = String.raw`\$?[a-z]{1,3}\$?[1-9]\d{0,6}`;

const REFERENCES = new RegExp(
  String.raw`${OTHERS}|${START}(?:${CELL}|\$?[a-z]{1,3}:\$?[a-z]{1,3})${END}`,
  'gi',
);
/** On the sheet of the formula itself: what stands behind the name of another one is left alone. */
const OWN_CELLS = new RegExp(
  String.raw`(?:'(?:[^']|'')*'|[\w.\u0080-\uffff]+)!${CELL}(?::${CELL})?|${OTHERS}|${START}(${CELL}(?::${CELL})?)${END}`,
  'gi',
);

/** People type references in small letters too, which files never do. */
const withCapitals = (formula: string): string =>
  formula.replace(REFERENCES, (part) => (/^["'[]/.test(part) ? part : part.toUpperCase()));

/** A typed formula for a copy of its cell that stands so many rows and columns further on. */
export const copiedFormula = (formula: string, rows: number, columns: number): string =>
  shiftFormula(withCapitals(formula), rows, columns);

/** The formula of a cell that has moved with the whole block: what it says about cells of the block goes along. */
export function takenFormula(
  formula: string,
  block: CellRange,
  rows: number,
  columns: number,
): string {
  const moved = (cells: string) =>
    cells.replaceAll(
      /([A-Z]+)(\$?)(\d+)/g,
      (_, letters: string, fixed: string, digits: string) =>
        colName(colNumber(letters) + columns) + fixed + (Number(digits) + rows),
    );
  return withCapitals(formula).replace(OWN_CELLS, (whole: string, cells: string | undefined) => {
    const range = cells === undefined ? undefined : rangeOf(cells);
    const isTaken =
      range &&
      range.top >= block.top &&
      range.left >= block.left &&
      range.bottom <= block.bottom &&
      range.right <= block.right;
    return isTaken ? moved(whole) : whole;
  });
}
