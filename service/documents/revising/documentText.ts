import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { HeadingRecord, TableRecord } from '@dovrane/engines/document/records.ts';
import { readParagraphs } from './readParagraphs.ts';

/** What a Word document says, line by line; what somebody proposes counts as accepted. */
export function documentText(document: CrdtEditor): string {
  const headings: HeadingRecord[] = JSON.parse(document.headingsJson());
  const levels = new Map(headings.map(({ block, level }) => [block, level]));
  const paragraphs = new Map(readParagraphs(document).map(({ block, text }) => [block, text]));
  return Array.from({ length: document.blockCount() }, (_, block) => {
    const text = paragraphs.get(block);
    if (text === undefined) return tableText(document, block);
    const list: { glyph?: string } = JSON.parse(document.paragraphListJson(block) || '{}');
    const sign = '#'.repeat(levels.get(block) ?? 0) || list.glyph;
    return sign ? `${sign} ${text}` : text;
  }).join('\n');
}

function tableText(document: CrdtEditor, block: number): string {
  const { cells = [] }: Partial<TableRecord> = JSON.parse(document.tableGridJson(block) || '{}');
  // Larger ones than people can see on a page are not read cell by cell.
  if (cells.length === 0)
    return `(A table of ${document.tableDims(block).replace(',', ' × ')} cells)`;
  const rows = Map.groupBy(cells, ({ r }) => r);
  return Array.from(rows.values(), (row) =>
    row.map(({ r, ci }) => document.cellText(block, r, ci).replaceAll('\n', ' ')).join(' | '),
  ).join('\n');
}
