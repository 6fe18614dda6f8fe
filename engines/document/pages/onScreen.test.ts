import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { Paginator } from '../../text/paginator.ts';
import { engineWith } from '../../text/samples/enginesInTests.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { documentOf } from '../samples/documentOf.ts';
import { startWriting } from '../writing/startWriting.ts';
import { HeaderFooterPainter } from './headerFooterPainter.ts';
import { PageRenderer } from './pageRenderer.ts';

const engine = engineWith('Calibri');
const WIDTH = 360;

function onScreen(bytes: Uint8Array) {
  const document = CrdtEditor.fromDocx(bytes);
  const [screen, paper] = [0, 1].map(() => {
    const pages = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
    pages.zones = new HeaderFooterPainter(pages.press);
    return pages;
  });
  if (!screen || !paper) throw new Error('Two are made');
  screen.setScreen({ width: WIDTH, paper });
  screen.relayout();
  return { screen, paper, document };
}
const p = (text: string, properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;
const textOf = (pages: PageRenderer) =>
  Array.from({ length: pages.pageCount() }, (_, page) => pages.textOnPage(page)).flat();

it('sets every text in the width of a screen, with all that its pages say', () => {
  for (const name of [
    'table.docx',
    'continous_section_break.docx',
    'headerPic.docx',
    'ComplexNumberedLists.docx',
    '60316.docx',
    'endnotes.docx',
    'styles_de.docx',
  ]) {
    const bytes = readFileSync(join(import.meta.dirname, '../../office/samples', name));
    const { screen, paper } = onScreen(new Uint8Array(bytes));
    expect(textOf(screen), name).toEqual(textOf(paper));
  }
});

it('marks where pages of paper begin, between blocks and within a table, and keeps notes with their text', () => {
  const lines = Array.from({ length: 60 }, (_, at) => p(`Line ${at}`)).join('');
  const rows = Array.from({ length: 90 }, (_, at) => `<w:tr><w:tc>${p(`Row ${at}`)}</w:tc></w:tr>`);
  const note = '<w:p><w:r><w:t>Text</w:t></w:r><w:r><w:footnoteReference w:id="1"/></w:r></w:p>';
  const footnotes = `<w:footnote w:id="1">${p('Below')}</w:footnote>`;
  const { screen, paper } = onScreen(
    documentOf(note + lines + `<w:tbl>${rows.join('')}</w:tbl>`, { footnotes }),
  );
  const pages = Array.from({ length: screen.pageCount() }, (_, page) => page);
  const starts = pages.flatMap((page) => screen.paperOn(page));
  expect(starts.map(({ number }) => number)).toEqual(
    Array.from({ length: paper.pageCount() - 1 }, (_, page) => page + 2),
  );
  expect(starts.some(({ y }) => y > 0)).toBe(true);
  const [found] = screen.footnotesOnPage(0);
  expect((found?.y ?? 0) + (found?.h ?? 0)).toBeCloseTo(screen.pageHeightAt(0), -1);
  expect(found?.y).toBeGreaterThan(screen.caretAt(0, 0)?.y ?? Infinity);
});

it('narrows the columns of a table down to their longest words, and scrolls what is wider', () => {
  const table = (words: readonly string[]) =>
    `<w:tbl><w:tblGrid>${'<w:gridCol w:w="2400"/>'.repeat(words.length)}</w:tblGrid><w:tr>${words
      .map((word) => `<w:tc>${p(word)}</w:tc>`)
      .join('')}</w:tr></w:tbl>`;
  const long = 'Incomprehensibility';
  const { screen } = onScreen(
    documentOf(table(['a', long, 'b c d', 'e']) + p('') + table([long, long, long, long])),
  );
  // On one line, all letters are at one height.
  const isWhole = (block: number, col: number) =>
    new Set([0, 9, 19].map((byte) => screen.cellCaretAt(block, 0, col, byte)?.y)).size === 1;
  expect(isWhole(0, 1)).toBe(true);
  expect([0, 1, 2, 3].every((col) => isWhole(2, col))).toBe(true);
  const [wide, ...others] = screen.wideTables(0);
  expect([wide?.block, others.length]).toEqual([2, 0]);
  const before = screen.cellCaretAt(2, 0, 3, 0)?.x ?? 0;
  expect(before).toBeGreaterThan(WIDTH);
  screen.shiftTable(2, 200);
  expect(screen.cellCaretAt(2, 0, 3, 0)?.x).toBeCloseTo(before - 200);
});

it('after any change the screen is as if it were set anew', () => {
  startTogether();
  const lines = Array.from({ length: 80 }, (_, at) => p(`Line ${at}`)).join('');
  const { screen, document } = onScreen(documentOf(lines));
  document.startWriting(startWriting);
  document.insertText(3, 0, 'Words and words. '.repeat(200));
  screen.relayout(3);
  const anew = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  const paper = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  anew.setScreen({ width: WIDTH, paper });
  anew.relayout();
  const places = (pages: PageRenderer) =>
    Array.from({ length: 80 }, (_, block) => pages.blockOrigin(block));
  expect(places(screen)).toEqual(places(anew));
  // And on paper, when somebody wants to see the sheets.
  screen.setScreen(undefined);
  screen.relayout();
  expect(screen.pageHeightAt(0)).toBe(paper.pageHeightAt(0));
  expect(places(screen)).toEqual(places(paper));
});
