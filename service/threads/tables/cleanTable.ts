import { isGap, type Column } from './columns.ts';
import { readDate } from './dates.ts';
import { inPieces } from './inPieces.ts';
import { readNumber } from './numbers.ts';
import { dataOf, type Table } from './readTable.ts';
import { writeRow } from './rows.ts';

export interface CleanedTable {
  text: string;
  rows: number;
  /** How many cells stand there in another form. */
  changed: number;
}

/**
 * A copy for programs: one line of titles, no empty rows and columns, every row once, numbers without
 * marks between thousands, dates as 2026-04-03. The signs before decimals and between cells stay, since
 * whoever made the table has programs that read them. What could be meant in two ways stays as it is.
 */
export async function cleanTable(table: Table, stopped: AbortSignal): Promise<CleanedTable> {
  const { separator, marked, titles } = table;
  const columns = table.columns.filter(
    ({ title, holds }) => title !== '' || holds.kind !== 'nothing',
  );
  const doubles = new Set(table.doubles);
  const pieces: string[] = [];
  let rows = 0;
  let changed = 0;
  if (titles > 0) pieces.push(writeRow(columns.map(titleOf), separator));
  await inPieces(dataOf(table), stopped, ({ line, cells, isTotal }) => {
    if (doubles.has(line)) return;
    const clean = columns.map((column) => {
      const cell = cells[column.place] ?? '';
      const written = cleanCell(cell, column);
      if (written !== cell) changed += 1;
      return written;
    });
    pieces.push(writeRow(clean, separator));
    if (!isTotal) rows += 1;
  });
  return { text: (marked ? '\ufeff' : '') + pieces.join(''), rows, changed };
}

/** The unit that leaves the cells stands in their title. */
function titleOf({ title, holds }: Column): string {
  const unit = holds.kind === 'numbers' && !holds.unsure ? holds.unit : '';
  return unit === '' || title.includes(unit) ? title : `${title} (${unit})`.trim();
}

function cleanCell(cell: string, { holds }: Column): string {
  if (isGap(cell)) return '';
  if (holds.kind === 'dates' && !holds.unsure) return readDate(cell, holds.order) ?? cell;
  if (holds.kind !== 'numbers' || holds.unsure) return cell;
  const number = readNumber(cell, holds.sign);
  // Of several units, each stays with its number.
  if (!number || (number.unit !== '' && holds.unit === '')) return cell;
  return number.value.toFixed(number.decimals).replace('.', holds.sign);
}
