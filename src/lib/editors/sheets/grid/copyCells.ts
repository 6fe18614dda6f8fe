import { escapeText } from '@dovrane/engines/office/xmlEscapes.ts';
import { cellDisplayText } from '@dovrane/engines/sheets/cellDisplayText.ts';
import type { CellLook, WorkbookCell, WorkbookSheet } from '@dovrane/engines/sheets/records.ts';
import { refOf, type CellPlace, type CellRange } from '@dovrane/engines/sheets/references.ts';
import * as v from 'valibot';
import { formulaBarText } from '../cellPlaces.ts';
import { letterColour, lineColour } from './cellLooks.ts';
import { isInRange, isOneCell } from './chosenRange.ts';
import { alignOf } from './visibleItems.ts';

/** What this program alone understands: formulas, texts of digits, and number formats. */
export const OWN_TYPE = 'application/x-dovrane-cells';
const ownCell = v.object({
  value: v.string(),
  /** Digits that are no number. */
  isText: v.exactOptional(v.boolean()),
  numFmt: v.string(),
});
export const ownCells = v.object({
  /** The first of them. */
  ref: v.string(),
  /** They are gone there: formulas go on to mean the same cells. */
  isCut: v.boolean(),
  date1904: v.boolean(),
  /** Null for an empty one. */
  rows: v.array(v.array(v.nullable(ownCell))),
});
export type OwnCells = v.InferOutput<typeof ownCells>;

interface Copied {
  sheet: WorkbookSheet;
  range: CellRange;
  isCut: boolean;
  locale: string;
  date1904: boolean;
}

/** Cells as text for any program, as a table with its looks for documents and mails, and with all they hold for sheets. */
export function copyCells(data: Pick<DataTransfer, 'setData'>, copied: Copied): void {
  const { sheet, range, isCut, date1904 } = copied;
  const places = placesIn(range);
  const cells = places.map((row) => row.map((place) => sheet.cells.at(place.row, place.column)));
  const texts = cells.map((row) => row.map((cell) => (cell ? cellDisplayText(cell, copied) : '')));
  const own: OwnCells = {
    ref: refOf({ row: range.top, column: range.left }),
    isCut,
    date1904,
    rows: cells.map((row) => row.map(ownOf)),
  };
  data.setData(OWN_TYPE, JSON.stringify(own));
  const [[only = ''] = []] = texts;
  if (isOneCell(range)) return data.setData('text/plain', only);
  data.setData('text/plain', texts.map((row) => row.map(quoted).join('\t')).join('\n'));
  data.setData('text/html', tableOf(copied, places, cells, texts));
}

const placesIn = ({ top, left, bottom, right }: CellRange): CellPlace[][] =>
  Array.from({ length: bottom - top + 1 }, (_, down) =>
    Array.from({ length: right - left + 1 }, (_, across) => ({
      row: top + down,
      column: left + across,
    })),
  );

function ownOf(cell: WorkbookCell | undefined): OwnCells['rows'][number][number] {
  if (!cell || (cell.value === undefined && cell.formula === undefined)) return null;
  const isText = cell.formula === undefined && !['n', 'b'].includes(cell.type);
  return { value: formulaBarText(cell), ...(isText && { isText }), numFmt: cell.numFmt };
}

/** As programs do where a text would be taken for several cells. */
const quoted = (text: string) =>
  /[\t\n\r]|^"/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;

function tableOf(
  { sheet, range }: Copied,
  places: readonly (readonly CellPlace[])[],
  cells: readonly (readonly (WorkbookCell | undefined)[])[],
  texts: readonly (readonly string[])[],
): string {
  const merges = sheet.layout.merges.filter(({ top, left }) =>
    isInRange(range, { row: top, column: left }),
  );
  const rows = places.map((row, down) => {
    const inRow = merges.filter(({ top, bottom }) =>
      row.some((place) => place.row >= top && place.row <= bottom),
    );
    return row.map((place, across) => {
      const merge = inRow.find((one) => isInRange(one, place));
      if (merge && (merge.top !== place.row || merge.left !== place.column)) return '';
      const spans = merge
        ? ` rowspan="${merge.bottom - merge.top + 1}" colspan="${merge.right - merge.left + 1}"`
        : '';
      const css = styleOf(cells[down]?.[across]);
      const text = escapeText(texts[down]?.[across] ?? '').replaceAll('\n', '<br>');
      return `<td${spans}${css && ` style="${css}"`}>${text}</td>`;
    });
  });
  const body = rows.map((row) => `<tr>${row.join('')}</tr>`).join('');
  return `<meta charset="utf-8"><table style="border-collapse:collapse">${body}</table>`;
}

/** Documents and mails are white, whatever the page is. */
const PAPER = { isDark: false, text: '' };

function styleOf(cell: WorkbookCell | undefined): string {
  if (!cell) return '';
  const { look = {} } = cell;
  const align = cell.value === undefined ? 'left' : alignOf(cell, IS_NUMBER);
  const said: Record<string, string | false | undefined> = {
    'font-weight': look.isBold && 'bold',
    'font-style': look.isItalic && 'italic',
    color: letterColour(look, PAPER),
    background: look.fill && `#${look.fill}`,
    'text-align': align !== 'left' && align,
    ...bordersOf(look),
  };
  return Object.entries(said)
    .flatMap(([name, value]) => (value ? [`${name}:${value}`] : []))
    .join(';');
}

const IS_NUMBER = { isNumber: ({ type }: WorkbookCell) => type === 'n' };

const bordersOf = ({ lines = {} }: CellLook) =>
  Object.fromEntries(
    Object.entries(lines).map(([side, line]) => [
      `border-${side}`,
      `${line.width}px solid ${lineColour(line, PAPER)}`,
    ]),
  );
