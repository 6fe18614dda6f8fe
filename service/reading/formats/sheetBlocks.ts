import { cellDisplayText } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import type { WorkbookSheet } from '@dovrane/engines/sheets/records.ts';
import type { Block } from './block.ts';
import { rowText } from './blockList.ts';

/** The rows of a workbook as people read them, until there is enough. */
export function sheetBlocks(bytes: Uint8Array, most: number): Block[] {
  const { sheets, date1904 } = readWorkbookAndProperties(bytes);
  const blocks: Block[] = [];
  let length = 0;
  for (const sheet of sheets) {
    blocks.push({ text: sheet.name, sheet: sheet.name, level: 1 });
    for (const text of rowsOf(sheet, date1904)) {
      blocks.push({ text, sheet: sheet.name });
      length += text.length;
      if (length >= most) return blocks;
    }
  }
  return blocks;
}

/** Days as 2026-05-03 and numbers with a point: nobody takes one for something else. */
const PLAINEST = 'en-CA';
/** So many empty cells in a row say as much as more of them. */
const WIDEST_GAP = 5;

function* rowsOf({ cells }: WorkbookSheet, date1904: boolean): Generator<string> {
  for (let row = 1; row <= cells.lastRow; row += 1) {
    const texts: string[] = [];
    let before = 0;
    for (const column of Array.from(cells.columnsOf(row))) {
      const cell = cells.at(row, column);
      const text = cell ? cellDisplayText(cell, { date1904, locale: PLAINEST }) : '';
      if (text === '') continue;
      texts.push(...Array<string>(Math.min(column - before - 1, WIDEST_GAP)).fill(''), text);
      before = column;
    }
    if (texts.length > 0) yield rowText(texts);
  }
}
