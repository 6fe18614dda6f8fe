import { colName, colNumber, COLUMNS, ROWS } from './references.ts';

/**
 * Quoted texts, sheet names and columns of tables first, which are never moved; then references, or columns and rows as
 * ranges.
 */
const PARTS =
  /"(?:[^"]|"")*"|'(?:[^']|'')*'|\[(?:[^[\]]|\[[^\]]*\])*\]|(?<![\w$.\u0080-\uffff])(?:(\$?)([A-Z]{1,3})(\$?)([1-9]\d{0,6})|(\$?)([A-Z]{1,3}):(\$?)([A-Z]{1,3})|(\$?)([1-9]\d{0,6}):(\$?)([1-9]\d{0,6}))(?![\w(\u0080-\uffff])/g;

/**
 * The same formula for a cell that stands so many rows and columns further on. What would leave the sheet comes in again
 * on the other side, as in the files that programs write.
 */
export function shiftFormula(formula: string, rows: number, columns: number): string {
  if (rows === 0 && columns === 0) return formula;
  const column = (fixed: string, letters: string) =>
    fixed + (fixed ? letters : colName(within(colNumber(letters) + columns, COLUMNS)));
  const row = (fixed: string, digits: string) =>
    fixed + (fixed ? digits : within(Number(digits) + rows, ROWS));
  return formula.replace(PARTS, (whole: string, ...found: (string | undefined)[]) => {
    const [a = '', letters, b = '', digits, c = '', from, d = '', to, e = '', top, f = '', bottom] =
      found;
    if (letters && digits) return column(a, letters) + row(b, digits);
    if (from && to) return `${column(c, from)}:${column(d, to)}`;
    if (top && bottom) return `${row(e, top)}:${row(f, bottom)}`;
    return whole;
  });
}

const within = (number: number, most: number) => ((((number - 1) % most) + most) % most) + 1;
