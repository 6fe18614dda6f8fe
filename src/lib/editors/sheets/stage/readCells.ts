import { clampWholeRefs } from '@dovrane/engines/sheets/formulas/clampWholeRefs.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { rangeOf } from '@dovrane/engines/sheets/references.ts';

/** Texts first, which name no cells; then cells and ranges, with their sheet. */
const CELLS =
  /"(?:[^"]|"")*"|(?<![\p{L}\p{N}_.!\]])(?:(?:'((?:[^']|'')+)'|([\p{L}_][\p{L}\p{N}_.]*))!)?(\$?[A-Z]{1,3}\$?[1-9]\d{0,6}(?::\$?[A-Z]{1,3}\$?[1-9]\d{0,6})?)(?![\p{L}\p{N}_(])/gu;

/**
 * Tells what the cells hold that a formula names, as one number: another one says that its result is old. For formulas
 * that nobody here can calculate.
 */
export function cellsReader(book: Workbook): (formula: string, sheet: number) => number {
  const known = new Map<string, number>();
  const read = (sheet: number, text: string): number => {
    const key = `${sheet} ${text}`;
    const before = known.get(key);
    if (before !== undefined) return before;
    const { top = 1, left = 1, bottom = 0, right = 0 } = rangeOf(text) ?? {};
    const cells = book.sheets[sheet]?.cells;
    let sum = 0;
    for (let row = top; row <= bottom; row += 1) {
      for (let column = left; column <= right; column += 1) {
        sum = hashed(`${cells?.at(row, column)?.value ?? ''}\0`, sum);
      }
    }
    known.set(key, sum);
    return sum;
  };
  return (formula, sheet) => {
    const { lastRow = 1, lastColumn = 1 } = book.sheets[sheet]?.cells ?? {};
    const bounded = clampWholeRefs(formula, Math.max(lastRow, 1), Math.max(lastColumn, 1));
    let sum = 0;
    for (const [, quoted, plain, cells] of bounded.matchAll(CELLS)) {
      if (cells === undefined) continue;
      const name = (quoted?.replaceAll("''", "'") ?? plain)?.toLowerCase();
      const at = book.sheets.findIndex((one) => one.name.toLowerCase() === name);
      sum = (sum * 31 + read(name === undefined ? sheet : at, cells)) | 0;
    }
    return sum;
  };
}

function hashed(text: string, from: number): number {
  let sum = from;
  for (let at = 0; at < text.length; at += 1) sum = (sum * 31 + text.charCodeAt(at)) | 0;
  return sum;
}
