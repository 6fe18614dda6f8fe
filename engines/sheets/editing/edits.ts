/** What a cell is to hold from now on. */
export type CellValue =
  | { kind: 'number'; text: string }
  | { kind: 'text'; text: string }
  | { kind: 'bool'; value: boolean }
  /** Without "=", as files store it. */
  | { kind: 'formula'; text: string }
  | { kind: 'empty' }
  /** What its formula gives, so that programs without formulas read the right number; null takes it away. */
  | { kind: 'result'; result: CellResult | null }
  /** As it stood in the file that was opened, with all that only the file knows of it. */
  | { kind: 'opened' };

export type CellResult =
  | { type: 'n'; value: number }
  | { type: 'str'; value: string }
  | { type: 'b'; value: boolean }
  /** Such as "#DIV/0!". */
  | { type: 'e'; value: string };

export interface CellEdit {
  /** In the order of the tabs, from 0. */
  sheet: number;
  ref: string;
  value: CellValue;
  /** The code of its number format from now on; without one, the cell keeps what it has. */
  numFmt?: string;
  /** So many letters wide its column has to be at least. */
  letters?: number;
}
