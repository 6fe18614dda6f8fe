/** The most that a sheet has. */
export const COLUMNS = 16_384;
export const ROWS = 1_048_576;

/** A cell by its row and its column, both from 1. */
export interface CellPlace {
  row: number;
  column: number;
}

/** Corners and everything between them. */
export interface CellRange {
  top: number;
  left: number;
  bottom: number;
  right: number;
}

/** "A" is 1, "XFD" is 16384. */
export function colNumber(letters: string): number {
  let number = 0;
  for (const letter of letters.toUpperCase()) number = number * 26 + letter.charCodeAt(0) - 64;
  return number;
}

const names: string[] = [];

export function colName(column: number): string {
  return (names[column] ??= nameOf(column));
}

function nameOf(column: number): string {
  let name = '';
  for (let left = column; left > 0; left = Math.floor((left - 1) / 26)) {
    name = String.fromCharCode(65 + ((left - 1) % 26)) + name;
  }
  return name;
}

export const refOf = ({ row, column }: CellPlace): string => colName(column) + row;

const REFERENCE = /^([A-Z]{1,3})([1-9]\d{0,6})$/;

/** Undefined for whatever is no cell of a sheet. */
export function placeOfRef(ref: string): CellPlace | undefined {
  const [, letters = '', digits = ''] = REFERENCE.exec(ref) ?? [];
  const [column, row] = [colNumber(letters), Number(digits)];
  return column > 0 && column <= COLUMNS && row > 0 && row <= ROWS ? { row, column } : undefined;
}

/** Two corners in whatever order; one cell alone is a range too. */
export function rangeOf(text: string): CellRange | undefined {
  const [first = '', last = first, more] = text.replaceAll('$', '').split(':');
  const [one, other] = [placeOfRef(first), placeOfRef(last)];
  if (!one || !other || more !== undefined) return undefined;
  return {
    top: Math.min(one.row, other.row),
    left: Math.min(one.column, other.column),
    bottom: Math.max(one.row, other.row),
    right: Math.max(one.column, other.column),
  };
}
