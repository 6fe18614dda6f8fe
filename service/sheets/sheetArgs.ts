/*
 * Checks the sheets that agents describe and turns each into the rows, looks and widths from which
 * a workbook is built. What has passed `sheetArgs` goes to `laidOut`, which puts the titles first
 * and gives each cell the look of its column. Formulas go through as plain strings; nothing is
 * calculated here.
 */
import type { Look, NewCell, NewSheet } from '@dovrane/engines/sheets/newWorkbook.ts';
import * as v from 'valibot';

export const cell = v.union([v.string(), v.number(), v.boolean(), v.null()]);
const text = (most: number) => v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(most));

const FORMATS = ['text', 'number', 'money', 'percent', 'date'] as const;

/** A sheet as agents describe it. */
export const sheetArgs = v.object({
  name: text(100),
  columns: v.pipe(
    v.array(v.object({ title: text(200), format: v.optional(v.picklist(FORMATS), 'text') })),
    v.minLength(1),
    v.maxLength(100),
  ),
  rows: v.pipe(
    v.array(v.pipe(v.array(cell), v.maxLength(100))),
    v.maxLength(10_000),
    v.description(
      "Below the titles, from row 2 on. Formulas begin with “=”, as in “=SUM(B2:B9)” or “='Trip costs'!C4”; function names are English, with commas between arguments",
    ),
  ),
  totals: v.optional(v.pipe(v.boolean(), v.description('The last row holds totals')), false),
});

export type SheetArgs = v.InferOutput<typeof sheetArgs>;

const LOOK_OF: Readonly<Record<(typeof FORMATS)[number], Look>> = {
  text: 'plain',
  number: 'plain',
  money: 'money',
  percent: 'percent',
  date: 'date',
};

export function laidOut({ name, columns, rows, totals }: SheetArgs): NewSheet {
  const titles = columns.map(({ title }): NewCell => ({ value: title, look: 'heading' }));
  const body = rows.map((row, at) =>
    row.map((value, column): NewCell => {
      // The schema does not compare the length of a row with the number of columns: cells beyond
      // the last title count as text.
      const format = columns[column]?.format ?? 'text';
      const isTotal = totals && at === rows.length - 1;
      const look = isTotal ? (format === 'money' ? 'moneyTotal' : 'total') : LOOK_OF[format];
      return { value: format === 'date' ? dayOf(value) : value, look };
    }),
  );
  const widths = columns.map(({ title }, column) => {
    const lengths = rows.map((row) => {
      const value = row[column];
      return typeof value === 'string' && !value.startsWith('=') ? value.length : 0;
    });
    // Formulas, numbers and blanks count 0, so they widen nothing. A title of 4 and a longest text
    // of 20 give max(11, 7, 22) = 22; a text of 70 stops at 60.
    return Math.min(60, Math.max(11, title.length + 3, ...lengths.map((length) => length + 2)));
  });
  return { name, rows: [titles, ...body], widths, frozenRows: 1 };
}

/** Files count days. */
function dayOf(value: NewCell['value']): NewCell['value'] {
  const day =
    typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) ? Date.parse(value) : NaN;
  // Date.parse reads such a date as UTC, like Date.UTC, so whole days are left in whatever time
  // zone: 1900-03-01 becomes 61.
  return Number.isNaN(day) ? value : (day - Date.UTC(1899, 11, 30)) / 86_400_000;
}
