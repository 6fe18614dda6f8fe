import type { XmlElement } from '../office/xmlNodes.ts';
import type { SheetLayout } from './records.ts';
import { COLUMNS, rangeOf } from './references.ts';
import type { ScannedRow } from './scanSheet.ts';

/** Of the letters that a new workbook is written in. */
const LETTER = 7;
const PADDING = 8;
const USUAL_LETTERS = 8;
const USUAL_ROW_POINTS = 15;

const fromPoints = (points: number) => Math.round((points * 4) / 3);
/** Files count in letters, and parts of them in 256ths. */
export const fromLetters = (letters: number) =>
  Math.trunc(((256 * letters + Math.trunc(128 / LETTER)) / 256) * LETTER);

const isTrue = (value: string | undefined) => value === '1' || value === 'true';

const length = (value: string | undefined, convert: (value: number) => number) => {
  const number = value === undefined ? Number.NaN : Number(value);
  return Number.isFinite(number) && number >= 0 ? convert(number) : undefined;
};

/** From the sheet without its rows. */
export function readSheetLayout(root: XmlElement, rows: readonly ScannedRow[]): SheetLayout {
  const child = (name: string) => root.elements().find(({ local }) => local === name);
  const format = child('sheetFormatPr');
  const defaultColumnWidth =
    length(format?.get('defaultColWidth'), fromLetters) ??
    (length(format?.get('baseColWidth'), Number) ?? USUAL_LETTERS) * LETTER + PADDING;
  const defaultRowHeight =
    length(format?.get('defaultRowHeight'), fromPoints) ?? fromPoints(USUAL_ROW_POINTS);
  const rowsHiddenByDefault = isTrue(format?.get('zeroHeight'));
  return {
    defaultColumnWidth,
    defaultRowHeight,
    rowsHiddenByDefault,
    columns: (child('cols')?.elements() ?? []).flatMap((column) => {
      const [first, last] = [Number(column.get('min')), Number(column.get('max'))];
      if (!Number.isInteger(first) || !Number.isInteger(last) || first < 1 || last < first)
        return [];
      const width = length(column.get('width'), fromLetters) ?? defaultColumnWidth;
      return [
        { first, last: Math.min(last, COLUMNS), width, hidden: isTrue(column.get('hidden')) },
      ];
    }),
    rows: new Map(
      rows
        .filter(
          ({ height, hidden }) => height !== undefined || isTrue(hidden) !== rowsHiddenByDefault,
        )
        .map(({ row, height, hidden }) => [
          row,
          { height: length(height, fromPoints) ?? defaultRowHeight, hidden: isTrue(hidden) },
        ]),
    ),
    merges: (child('mergeCells')?.elements() ?? []).flatMap((merge) => {
      const ref = merge.get('ref') ?? '';
      return (ref.includes(':') ? rangeOf(ref) : undefined) ?? [];
    }),
  };
}
