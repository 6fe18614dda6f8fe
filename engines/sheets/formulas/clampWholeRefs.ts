import { colName } from '../references.ts';

/** How far a sheet is used; each at least 1. */
export interface UsedRange {
  rows: number;
  columns: number;
}

/** Texts first, which stay as they are; then the name of a sheet, and whole columns or rows. */
const WHOLE =
  /"(?:[^"]|"")*"|(?<sheet>'(?:[^']|'')*'!|(?<![\w.$\u0080-\uffff])[A-Za-z_\u0080-\uffff][\w.\u0080-\uffff]*!)?(?<![\w.$\u0080-\uffff])(?:(?<c>\$?)(?<left>[A-Z]{1,3}):(?<d>\$?)(?<right>[A-Z]{1,3})|(?<r>\$?)(?<top>[1-9]\d{0,6}):(?<s>\$?)(?<bottom>[1-9]\d{0,6}))(?![\w(.$:\u0080-\uffff])/g;

/**
 * Ranges of whole columns and rows, cut where their sheet ends: nobody calculates with a million empty cells. Behind
 * the name of a sheet, `rangeOf` tells how far that one is used.
 */
export function clampWholeRefs(
  formula: string,
  rows: number,
  columns: number,
  rangeOf: (sheet: string) => UsedRange | undefined = () => undefined,
): string {
  return formula.replace(WHOLE, (whole: string, ...found: unknown[]) => {
    const parts = Object(found.at(-1)) as Record<string, string | undefined>;
    const { sheet = '', c = '', left, d = '', right, r = '', top, s = '', bottom } = parts;
    const name = sheet.replace(/^'|'?!$/g, '').replaceAll("''", "'");
    const used = (sheet && rangeOf(name)) || { rows, columns };
    if (left && right) return `${sheet}${c}${left}1:${d}${right}${used.rows}`;
    if (top && bottom) return `${sheet}A${r}${top}:${colName(used.columns)}${s}${bottom}`;
    return whole;
  });
}
