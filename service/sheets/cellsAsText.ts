import type { Workbook, WorkbookSheet } from '@dovrane/engines/sheets/records.ts';
import { colName } from '@dovrane/engines/sheets/references.ts';

/** The most letters that an agent gets of a workbook; it can ask for one sheet alone. */
const MOST = 30_000;

/** What stands in a workbook, for agents: each row with its number, each cell with its column and its formula. */
export function cellsAsText({ sheets }: Workbook, wanted?: string): string {
  const named = sheets.filter(({ name }) => name.toLowerCase() === wanted?.trim().toLowerCase());
  let text = '';
  for (const sheet of named.length > 0 ? named : sheets) {
    text += `Sheet “${sheet.name}”\n`;
    for (const row of rowsOf(sheet)) {
      if (text.length + row.length > MOST) return `${text}… There is more.`;
      text += `${row}\n`;
    }
  }
  return text.trimEnd();
}

function* rowsOf({ cells }: WorkbookSheet): Generator<string> {
  for (let row = 1; row <= cells.lastRow; row += 1) {
    const filled = Array.from(cells.columnsOf(row)).flatMap((column) => {
      const { value, formula } = cells.at(row, column) ?? {};
      if (!value && formula === undefined) return [];
      const rule = formula === undefined ? '' : ` (=${formula})`;
      return `${colName(column)}: ${value ?? ''}${rule}`;
    });
    if (filled.length > 0) yield `${row} | ${filled.join(' | ')}`;
  }
}
