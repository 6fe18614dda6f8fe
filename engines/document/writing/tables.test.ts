import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeAll, expect, it } from 'vitest';
import { openHistory } from '../../together/history.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { chance } from '../../together/samples/chance.ts';
import { link } from '../../together/samples/linked.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { TableRecord } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { startWriting } from './startWriting.ts';

beforeAll(startTogether);

function write(bytes: Uint8Array) {
  const document = CrdtEditor.fromDocx(bytes);
  const changes = document.startWriting(startWriting);
  return { document, changes, history: openHistory(changes, 'edit', { pause: -1 }) };
}
const p = (text = '', properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;
const cell = (text: string, properties = '') =>
  `<w:tc><w:tcPr>${properties}</w:tcPr>${p(text)}</w:tc>`;
const row = (...cells: string[]) => `<w:tr>${cells.join('')}</w:tr>`;
const table = (...rows: string[]) =>
  `<w:tbl><w:tblPr/><w:tblGrid><w:gridCol w:w="3000"/><w:gridCol w:w="1000"/><w:gridCol w:w="1000"/></w:tblGrid>${rows.join('')}</w:tbl>`;

/** Each row of cells as “text”, with what a cell covers beyond itself. */
function shownIn(document: CrdtEditor, block = 0): string[] {
  const { cells, rows }: TableRecord = JSON.parse(document.tableGridJson(block));
  return rows.map((_, at) =>
    cells
      .filter(({ r }) => r === at)
      .map(({ r, ci, rs, cs }) => {
        const over = rs + cs > 2 ? `(${rs}x${cs})` : '';
        return `${document.cellText(block, r, ci)}${over}`;
      })
      .join('|'),
  );
}
const again = (document: CrdtEditor) => CrdtEditor.fromDocx(document.toDocx(''));

it('inserts and takes away rows and columns, also through merged cells, and undone the file is as it was', () => {
  const bytes = documentOf(
    table(
      row(cell('a', '<w:vMerge w:val="restart"/>'), cell('b', '<w:gridSpan w:val="2"/>')),
      row(cell('', '<w:vMerge/>'), cell('c'), cell('d')),
      row(cell('e'), cell('f'), cell('g')),
    ) + p(),
  );
  const { document, history } = write(bytes);
  const first = ['a(2x1)|b(1x2)', 'c|d', 'e|f|g'];
  expect(shownIn(document)).toEqual(first);
  const acts: [() => boolean, string[]][] = [
    [() => document.tableInsertCol(0, 1, true), ['a(2x1)|b(1x3)', 'c||d', 'e|f||g']],
    [() => document.tableInsertRow(0, 0, true), ['a(3x1)|b(1x3)', '(1x3)', 'c||d', 'e|f||g']],
    [() => document.tableDeleteRow(0, 0), ['a(2x1)|(1x3)', 'c||d', 'e|f||g']],
    [() => document.tableDeleteCol(0, 1), ['a(2x1)|(1x2)', '|d', 'e||g']],
    [() => document.tableInsertRow(0, 2, false), ['a(2x1)|(1x2)', '|d', '||', 'e||g']],
    [() => document.cellInsert(0, 2, 1, 0, 'new'), ['a(2x1)|(1x2)', '|d', '|new|', 'e||g']],
    [() => document.tableInsertCol(0, 0, false), ['|a(2x1)|(1x2)', '||d', '||new|', '|e||g']],
  ];
  for (const [act, shown] of acts) {
    expect([act(), ...shownIn(document)]).toEqual([true, ...shown]);
    expect(shownIn(again(document))).toEqual(shown);
  }
  for (const [, shown] of acts.toReversed().slice(1)) {
    expect([history.undo(), ...shownIn(document)]).toEqual([true, ...shown]);
  }
  history.undo();
  expect(document.toDocx('')).toBe(bytes);
  expect(document.tableInsertCol(1, 0, true), 'no table').toBe(false);
});

it('puts tables anywhere, with text between them, also into cells and from right to left', () => {
  const bytes = documentOf(
    p('a') + table(row(cell('b'), cell('c'), cell('d'))) + p('', '<w:bidi/>'),
  );
  const { document, history } = write(bytes);
  const kinds = (one = document) =>
    Array.from({ length: one.blockCount() }, (_, block) =>
      one.blockKind(block) === 'table' ? one.tableDims(block) : `“${one.paragraphText(block)}”`,
    );
  document.setCellScope(1, 0, 1);
  expect([document.insertTable(0, 1, 2), ...kinds()]).toEqual([true, '“c”', '1,2', '“”']);
  document.cellInsert(1, 0, 0, 0, 'inner');
  document.clearRenderScope();
  expect([document.insertTable(0, 2, 1), ...kinds()]).toEqual([
    true,
    '“a”',
    '2,1',
    '“”',
    '1,3',
    '“”',
  ]);
  expect([document.insertTable(3, 1, 1), document.insertTable(6, 1, 2)]).toEqual([true, true]);
  expect(kinds()).toEqual(['“a”', '2,1', '“”', '1,3', '“”', '1,1', '“”', '1,2', '“”']);
  expect(document.cellInsert(7, 0, 0, 0, 'right')).toBe(true);
  expect(document.tableInsertCol(7, 0, true)).toBe(true);
  expect(shownIn(document, 7)).toEqual(['|right|']);
  expect(document.cellParagraphAlign(7, 0, 1)).toBe('right');
  const saved = again(document);
  expect([kinds(saved), shownBy(saved)]).toEqual([kinds(), shownBy(document)]);
  expect([document.insertTable(0, 1, 64), document.insertTable(0, 0, 1)]).toEqual([false, false]);
  expect([document.deleteBlock(5), document.tableDeleteRow(7 - 1, 0)]).toEqual([true, true]);
  expect(kinds()).toEqual(['“a”', '2,1', '“”', '1,3', '“”', '“”', '“”']);
  while (history.undo());
  expect(document.toDocx('')).toBe(bytes);
});

const folder = join(import.meta.dirname, '../../office/samples');
const samples = readdirSync(folder)
  .filter((name) => name.endsWith('.docx'))
  .map((name) => new Uint8Array(readFileSync(join(folder, name))))
  .filter((bytes) => tablesIn(CrdtEditor.fromDocx(bytes)).length > 0);

function tablesIn(document: CrdtEditor): number[] {
  const blocks = Array.from({ length: document.blockCount() }, (_, block) => block);
  return blocks.filter((block) => document.blockKind(block) === 'table');
}
/** All that pages show of the tables. */
const shownBy = (document: CrdtEditor) =>
  tablesIn(document).map((block) => {
    const grid: TableRecord = JSON.parse(document.tableGridJson(block));
    const cells = grid.cells.map(({ r, ci }) => document.cellParasJson(block, r, ci));
    return [block, document.tableGridJson(block), cells];
  });

it('whatever several people do to a table, alone it can be undone, and together all end with the same', () => {
  const merged = table(
    row(cell('a', '<w:vMerge w:val="restart"/>'), cell('b', '<w:gridSpan w:val="2"/>')),
    row(cell('', '<w:vMerge/>'), cell('c', '<w:vMerge w:val="restart"/>'), cell('d')),
    `<w:sdt><w:sdtPr/><w:sdtContent>${row(cell('', '<w:vMerge/>'), cell('', '<w:vMerge/>'), cell('e'))}</w:sdtContent></w:sdt>`,
    row(cell('f'), `<w:sdt><w:sdtPr/><w:sdtContent>${cell('g')}</w:sdtContent></w:sdt>`, cell('h')),
  );
  const files = [documentOf(p('x') + merged + p('y')), ...samples];
  for (const [seed, bytes] of [...files, ...files, ...files, ...files].entries()) {
    const { below, pick } = chance(seed);
    const people = [0, 1, 2].map(() => write(bytes));
    const pass = link(...people.map(({ changes }) => changes));
    const done: string[] = [];
    const act = ({ document, history }: (typeof people)[number]) => {
      const block = pick([...tablesIn(document), -1]);
      const at = below(document.blockCount());
      const [rows = 0, columns = 0] = document.tableDims(block).split(',').map(Number);
      const [r, c] = [below(rows), below(columns)];
      const acts = {
        row: () => document.tableInsertRow(block, r, below(2) === 0),
        column: () => document.tableInsertCol(block, c, below(2) === 0),
        noRow: () => document.tableDeleteRow(block, r),
        noColumn: () => document.tableDeleteCol(block, c),
        write: () => document.cellInsert(block, r, c, 0, pick(['é😀', 'x\ny'])),
        clear: () => document.cellDelete(block, r, c, 0, 1),
        table: () => document.insertTable(at, 1 + below(3), 1 + below(3)),
        split: () => document.splitBlock(at, 0),
        merge: () => document.mergeBlock(at),
        remove: () => document.deleteBlock(at),
        undo: () => history.undo(),
        redo: () => history.redo(),
      };
      const [name, run] = pick(Object.entries(acts));
      done.push(`${name} ${block} ${r},${c} ${at}: ${run()}`);
    };
    const [first, ...others] = people;
    if (!first) return;
    for (let move = 0; move < 20; move += 1) act(first);
    expect(shownBy(again(first.document)), done.join('\n')).toEqual(shownBy(first.document));
    while (first.history.undo());
    expect(first.document.toDocx(''), done.join('\n')).toBe(bytes);
    for (let move = 0; move < 40; move += 1) {
      act(pick(people));
      if (below(4) === 0) pass();
    }
    pass();
    for (const { document } of others) {
      expect(shownBy(document), done.join('\n')).toEqual(shownBy(first.document));
    }
    expect(shownBy(again(first.document)), done.join('\n')).toEqual(shownBy(first.document));
    for (const { document } of people) document.free();
  }
});
