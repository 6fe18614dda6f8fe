import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { crc32 } from '../../office/crc32.ts';
import { Paginator } from '../../text/paginator.ts';
import { engineWith } from '../../text/samples/enginesInTests.ts';
import { openHistory, type History } from '../../together/history.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { chance } from '../../together/samples/chance.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { documentOf } from '../samples/documentOf.ts';
import { startWriting } from '../writing/startWriting.ts';
import { bytesOf } from './content.ts';
import { HeaderFooterPainter } from './headerFooterPainter.ts';
import { PageRenderer } from './pageRenderer.ts';
import { wrapText, type Obstacle } from './wrapText.ts';

const engine = engineWith('Calibri');

function pagesOf(bytes: Uint8Array): PageRenderer {
  const document = CrdtEditor.fromDocx(bytes);
  const pages = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  pages.zones = new HeaderFooterPainter(pages.press);
  pages.relayout();
  return pages;
}
const bytesOfSample = (name: string) =>
  new Uint8Array(readFileSync(join(import.meta.dirname, '../../office/samples', name)));
const sample = (name: string) => pagesOf(bytesOfSample(name));

const p = (text: string, properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;
const topsOf = (pages: PageRenderer, count: number) =>
  Array.from({ length: count }, (_, block) => pages.blockOrigin(block)?.y ?? 0);

it('finds each letter where its caret stands, in paragraphs and in cells', () => {
  const pages = sample('table.docx');
  const { document } = pages.press;
  let letters = 0;
  for (let block = 0; block < document.blockCount(); block += 1) {
    let next = 0;
    for (const letter of document.paragraphText(block)) {
      const byte = next;
      next += bytesOf(letter);
      const caret = pages.caretAt(block, byte);
      if (!caret) throw new Error('A letter has no place');
      const found = pages.hitTest(caret.page, caret.x + 0.1, caret.y + caret.h / 2);
      expect(found).toEqual({ block, byte });
      letters += 1;
    }
    if (document.blockKind(block) !== 'table') continue;
    for (const col of [0, 1, 2, 3]) {
      const caret = pages.cellCaretAt(block, 1, col, 1);
      if (!caret) continue;
      const found = pages.hitTest(caret.page, caret.x + 0.1, caret.y + caret.h / 2);
      expect(found).toEqual({ block, row: 1, col, byte: 1 });
      letters += 1;
    }
  }
  expect(letters).toBeGreaterThan(20);
});

it('shows the header of each page with its own numbers', () => {
  const field = (name: string) =>
    `<w:fldSimple w:instr=" ${name} "><w:r><w:t>7</w:t></w:r></w:fldSimple>`;
  const header = `<w:p>${field('PAGE')}<w:r><w:t>/</w:t></w:r>${field('NUMPAGES \\* roman')}</w:p>`;
  const last = '<w:sectPr><w:headerReference w:type="default" r:id="header"/></w:sectPr>';
  const body = p('One') + p('Two', '<w:pageBreakBefore/>') + last;
  const pages = pagesOf(documentOf(body, { header }));
  const inks = [0, 1].map((page) => {
    const pixels = pages.renderPage(page);
    // The line in which the header stands.
    return pixels.slice(0, pages.pageWidthAt(page) * 4 * 90).filter((value) => value < 128).length;
  });
  expect(pages.pageCount()).toBe(2);
  expect(Math.min(...inks)).toBeGreaterThan(20);
  expect(inks[0]).not.toBe(inks[1]);
  const [section] = JSON.parse(pages.press.document.sectionsJson());
  const context = { section, isFirst: false, number: 2, count: 2 };
  const [first] = pages.zones?.tile(context, false)?.story.blocks ?? [];
  expect(first?.block).toMatchObject({ content: { text: '2/ii' } });
  // What the file says itself stays.
  expect(new TextDecoder().decode(pages.press.document.toDocx(''))).toContain('header.xml');
});

it('keeps the larger space between paragraphs, and none where a style wants none', () => {
  const space = (before: number, after: number, more = '') =>
    `<w:spacing w:before="${before}" w:after="${after}"/>${more}`;
  const close = '<w:contextualSpacing/>';
  const pages = pagesOf(
    documentOf(
      p('a', space(0, 120)) +
        p('b', space(240, 0)) +
        p('c', space(0, 240, close)) +
        p('d', space(240, 0, close)),
    ),
  );
  const [a = 0, b = 0, c = 0, d = 0] = topsOf(pages, 4);
  expect(b - a - (d - c)).toBeCloseTo(16);
});

it('cuts only what is higher than a page, and keeps a heading with its text', () => {
  const row = (text: string) => `<w:tr><w:tc>${p(text)}</w:tc></w:tr>`;
  const rows = Array.from({ length: 120 }, (_, at) => row(`Row ${at}`)).join('');
  const table = pagesOf(documentOf(`<w:tbl>${rows}</w:tbl>${p('After')}`));
  const seen = Array.from({ length: table.pageCount() }, (_, page) => table.textOnPage(page));
  expect(seen.length).toBeGreaterThan(2);
  expect(seen.flat()).toEqual([...Array.from({ length: 120 }, (_, at) => `Row ${at}`), 'After']);

  const lines = Array.from({ length: 200 }, (_, at) => p(`Line ${at}`));
  for (const at of [42, 43, 44, 45, 46, 47, 48, 49, 50]) {
    const text = lines.toSpliced(at, 0, p('Heading', '<w:keepNext/>'));
    const pages = pagesOf(documentOf(text.join('')));
    expect(pages.blockOrigin(at)?.page).toBe(pages.blockOrigin(at + 1)?.page);
  }
});

it('goes on below with columns, whatever their margins, and begins a page only for other paper', () => {
  const section = (type: string, cols: number, paper = '', more = '') =>
    `<w:sectPr>${more}<w:type w:val="${type}"/>${paper}<w:cols w:num="${cols}"/></w:sectPr>`;
  const narrow = '<w:pgMar w:left="720" w:right="720" w:top="700"/>';
  const wide = '<w:pgSz w:w="16845" w:h="11910"/>';
  const header = '<w:headerReference w:type="default" r:id="header"/>';
  const cases: [string, pages: number[], left: number][] = [
    [section('continuous', 2), [0, 0], 96],
    [section('continuous', 2, narrow), [0, 0], 48],
    [section('continuous', 2, wide), [0, 1], 96],
    [section('nextPage', 2), [0, 1], 96],
  ];
  for (const [last, expected, left] of cases) {
    const first = section('nextPage', 1, '<w:titlePg/>', header);
    const pages = pagesOf(
      documentOf(p('One', first) + p('Two') + last, { header: p('Above').repeat(9) }),
    );
    expect([0, 1].map((block) => pages.blockOrigin(block)?.page)).toEqual(expected);
    expect(pages.caretAt(1, 0)?.x).toBe(left);
    // The page is that of the section with which it begins, whose first one has no header.
    expect(pages.blockOrigin(0)?.y).toBe(96);
  }
});

it('carries on a note that is longer than the room below its text', () => {
  const words = 'A note that goes on and on. '.repeat(400);
  const footnotes = `<w:footnote w:id="1">${p(words)}</w:footnote>`;
  const reference =
    '<w:p><w:r><w:t>Text</w:t></w:r><w:r><w:footnoteReference w:id="1"/></w:r></w:p>';
  const pages = pagesOf(documentOf(reference, { footnotes }));
  const slices = Array.from({ length: pages.pageCount() }, (_, page) =>
    pages.footnotesOnPage(page),
  );
  expect(slices.length).toBeGreaterThan(1);
  let from = 0;
  for (const [slice] of slices) {
    expect(slice?.from).toBeCloseTo(from);
    from += slice?.h ?? 0;
  }
  const [first] = slices[0] ?? [];
  expect(pages.footnoteAt(0, (first?.x ?? 0) + 1, (first?.y ?? 0) + 1)).toBe('footnote 1');
});

it('leads text around what floats, or below it where there is no room', () => {
  const band = { page: 0, x: 100, y: 200, w: 600, h: 300, lineHeight: 20 };
  const picture = { page: 0, x: 300, y: 220, w: 100, h: 60, wrap: 'square', sides: 'bothSides' };
  const cases: [Partial<Obstacle>, object][] = [
    [{}, { exclusion: { left: 0, right: 0, holeStart: 188, holeEnd: 312 }, push: 0 }],
    [{ sides: 'left' }, { exclusion: { right: 412, holeEnd: 0 }, push: 0 }],
    [{ x: 110 }, { exclusion: { left: 122, right: 0 }, push: 0 }],
    [
      { x: 110, w: 580 },
      { exclusion: undefined, push: 80 },
    ],
    [{ wrap: 'topbottom' }, { exclusion: undefined, push: 80 }],
    [{ page: 1 }, { exclusion: undefined, push: 0 }],
  ];
  for (const [changes, wrapping] of cases) {
    const found = wrapText(band, [{ ...picture, ...changes }], 30, new Set());
    expect(found, JSON.stringify(changes)).toMatchObject(wrapping);
  }
});

/** Does one of many things somewhere, and tells which. */
function changeAnything(
  document: CrdtEditor,
  history: History,
  { below, pick }: Pick<ReturnType<typeof chance>, 'below' | 'pick'>,
) {
  const block = below(document.blockCount());
  const acts = {
    write: () => document.insertText(block, 0, 'Words and words. '.repeat(below(20))),
    split: () => document.splitBlock(block, below(9)),
    merge: () => document.mergeBlock(block),
    list: () => document.applyList(block, pick(['number', 'none'])),
    margins: () => document.setSectionMarginsPx(0, 96, 96, 50 + below(100), 96),
    footer: () => document.editSectionHeaderFooterText(0, true, 0, 0, 0, 0, 'below\n'),
    table: () => document.insertTable(block, 2, 2),
    undo: () => history.undo(),
  };
  const [act, run] = pick(Object.entries(acts));
  run();
  return { act, block };
}

it('after any change pages are as if laid out anew, and only those differ that it tells of', () => {
  startTogether();
  const list = '<w:numPr><w:ilvl w:val="0"/><w:numId w:val="1"/></w:numPr>';
  const numbering = `<w:abstractNum w:abstractNumId="1"><w:lvl w:ilvl="0"><w:numFmt w:val="decimal"/><w:lvlText w:val="%1."/></w:lvl></w:abstractNum><w:num w:numId="1"><w:abstractNumId w:val="1"/></w:num>`;
  const frame = '<w:pBdr><w:top w:val="single"/><w:bottom w:val="single"/></w:pBdr>';
  const note = '<w:p><w:r><w:t>Note</w:t><w:footnoteReference w:id="1"/></w:r></w:p>';
  const text = [...'abcdefgh'].map((letter) => p(letter.repeat(900), list) + p(letter, frame));
  const files = [
    documentOf(text.join(note), {
      numbering,
      footnotes: `<w:footnote w:id="1">${p('x')}</w:footnote>`,
    }),
    ...['table.docx', 'continous_section_break.docx', 'headerPic.docx'].map(bytesOfSample),
  ];
  for (const [seed, bytes] of files.entries()) {
    const { below, pick } = chance(seed);
    const pages = pagesOf(bytes);
    const { document } = pages.press;
    const history = openHistory(document.startWriting(startWriting), 'edit', { pause: -1 });
    const drawn = (of: PageRenderer) =>
      Array.from({ length: of.pageCount() }, (_, page) => crc32(of.renderPage(page)));
    let before = drawn(pages);
    for (let move = 0; move < 15; move += 1) {
      const { act, block } = changeAnything(document, history, { below, pick });
      const isWithin = act === 'write';
      const { from, to } = pages.relayout(isWithin ? block : undefined);
      const anew = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
      anew.zones = new HeaderFooterPainter(anew.press);
      anew.relayout();
      const now = drawn(pages);
      expect(now, `${seed} ${move} ${act}`).toEqual(drawn(anew));
      const others = now.filter((_, page) => page < from || page >= to);
      expect(others, `${seed} ${move} ${act}`).toEqual(
        before.filter((_, page) => page < from || page >= to),
      );
      before = now;
    }
  }
});

it('lays out only what a change has moved, and many pages still stand as if laid out anew', () => {
  startTogether();
  const anchor = (from: string, wrap: string) =>
    `<w:r><w:drawing><wp:anchor xmlns:wp="${DRAWING}/wordprocessingDrawing"><wp:positionH relativeFrom="column"><wp:posOffset>1500000</wp:posOffset></wp:positionH><wp:positionV relativeFrom="${from}"><wp:posOffset>300000</wp:posOffset></wp:positionV><wp:extent cx="1500000" cy="1200000"/><wp:${wrap} wrapText="bothSides"/><a:graphic xmlns:a="${DRAWING}/main"><a:graphicData><p:pic xmlns:p="${DRAWING}/picture"><p:blipFill><a:blip/></p:blipFill></p:pic></a:graphicData></a:graphic></wp:anchor></w:drawing></w:r>`;
  const columns = (count: number) =>
    `<w:sectPr><w:type w:val="continuous"/><w:cols w:num="${count}"/></w:sectPr>`;
  const rows = Array.from({ length: 70 }, () => `<w:tr><w:tc>${p('In a row')}</w:tc></w:tr>`);
  const parts: ((at: number) => string)[] = [
    () => p('Words and words. '.repeat(30)),
    () => p('Words and words. '.repeat(9)),
    () => p('A heading', '<w:keepNext/>'),
    (at) => `<w:p><w:r><w:t>Noted</w:t><w:footnoteReference w:id="${at}"/></w:r></w:p>`,
    () => `<w:p>${anchor('paragraph', 'wrapSquare')}<w:r><w:t>Beside</w:t></w:r></w:p>`,
    () => `<w:p>${anchor('page', 'wrapTopAndBottom')}<w:r><w:t>Below</w:t></w:r></w:p>`,
    () => `<w:tbl>${rows.join('')}</w:tbl>`,
    () => p('Columns end', columns(2)),
    () => p('And begin', columns(1)),
  ];
  for (const seed of [1, 2]) {
    const { below, pick } = chance(seed);
    const all = Array.from({ length: 150 }, (_, at) => at);
    const body = all.map((at) => (below(3) > 0 ? parts[below(2)] : pick(parts))?.(at) ?? '');
    const notes = all.map((at) => {
      return `<w:footnote w:id="${at}">${p('A note. '.repeat(below(4) ? 9 : 900))}</w:footnote>`;
    });
    const pages = pagesOf(documentOf(body.join(''), { footnotes: notes.join('') }));
    const { document } = pages.press;
    const history = openHistory(document.startWriting(startWriting), 'edit', { pause: -1 });
    const standing = (of: PageRenderer) =>
      Array.from({ length: of.pageCount() }, (_, page) => [
        of.pageMarginsAt(page),
        of.footnotesOnPage(page),
        of.blocksOnPage(page).map(({ laid, ...place }) => {
          return [place, laid.height, laid.kind === 'paragraph' && laid.exclusion];
        }),
      ]);
    expect(pages.pageCount()).toBeGreaterThan(9);
    for (let move = 0; move < 25; move += 1) {
      const { act, block } = changeAnything(document, history, { below, pick });
      pages.relayout(act === 'write' ? block : undefined);
      const anew = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
      anew.zones = new HeaderFooterPainter(anew.press);
      anew.relayout();
      expect(standing(pages), `${seed} ${move} ${act} ${block}`).toEqual(standing(anew));
    }
  }
});
const DRAWING = 'http://schemas.openxmlformats.org/drawingml/2006';

it('makes a row as high as the space around its paragraphs asks, as office programs do', () => {
  const cell = (spacing: string) =>
    `<w:tbl><w:tblGrid><w:gridCol w:w="3000"/></w:tblGrid><w:tr><w:tc>${p('a', spacing)}</w:tc></w:tr></w:tbl>`;
  const spaced = '<w:spacing w:before="150" w:after="300"/>';
  const pages = pagesOf(documentOf(cell('') + p('b') + cell(spaced) + p('c')));
  const [plain = 0, first = 0, wide = 0, last = 0] = topsOf(pages, 4);
  // 20 twips are a point, and three points four pixels.
  expect(last - wide - (first - plain)).toBeCloseTo(30, 0);
  const [above, below] = [0, 2].map((block) => pages.cellCaretAt(block, 0, 0, 0)?.y ?? 0);
  expect((below ?? 0) - wide - ((above ?? 0) - plain)).toBeCloseTo(10, 0);
});

it('turns a shape with its text, and mirrors the frame of a table that runs to the left', () => {
  const wps = 'http://schemas.microsoft.com/office/word/2010/wordprocessingShape';
  const shape = (degrees: number) =>
    `<w:p><w:r><w:drawing><wp:anchor xmlns:wp="${DRAWING}/wordprocessingDrawing"><wp:positionH relativeFrom="page"><wp:posOffset>1905000</wp:posOffset></wp:positionH><wp:positionV relativeFrom="page"><wp:posOffset>2857500</wp:posOffset></wp:positionV><wp:extent cx="1905000" cy="190500"/><a:graphic xmlns:a="${DRAWING}/main"><a:graphicData><wps:wsp xmlns:wps="${wps}"><wps:spPr><a:xfrm rot="${degrees * 60_000}"/><a:solidFill><a:srgbClr val="FF0000"/></a:solidFill></wps:spPr></wps:wsp></a:graphicData></a:graphic></wp:anchor></w:drawing></w:r></w:p>`;
  // It is 200 pixels wide and 20 high, with its middle at 300 and 310.
  const isRed = (pages: PageRenderer, x: number, y: number) =>
    pages.renderPage(0)[(y * pages.pageWidthAt(0) + x) * 4 + 1] === 0;
  const found = [0, 90].map((degrees) => {
    const pages = pagesOf(documentOf(shape(degrees)));
    return [isRed(pages, 220, 310), isRed(pages, 300, 230)];
  });
  expect(found).toEqual([
    [true, false],
    [false, true],
  ]);

  const line = '<w:tblBorders><w:left w:val="single" w:sz="8"/></w:tblBorders>';
  const cells = `<w:tc>${p('a')}</w:tc><w:tc>${p('b')}</w:tc>`;
  const table = `<w:tbl><w:tblPr><w:bidiVisual/>${line}</w:tblPr><w:tr>${cells}</w:tr></w:tbl>`;
  const pages = pagesOf(documentOf(table + p('')));
  const [first, second] = JSON.parse(pages.press.document.tableGridJson(0)).cells;
  expect([first.bdr[1] !== null, first.bdr[3], second.bdr]).toEqual([
    true,
    null,
    [null, null, null, null],
  ]);
  const [left = 0, right = 0] = [1, 0].map((col) => pages.cellCaretAt(0, 0, col, 0)?.x);
  expect(left).toBeLessThan(right);
});

it('begins anew while it is still laying out, and shows each block once', async () => {
  const lines = Array.from({ length: 3000 }, (_, at) => p(`Line ${at}`));
  const document = CrdtEditor.fromDocx(documentOf(lines.join('')));
  const pages = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  let pauses = 0;
  await pages.layOutInSlices(async () => {
    pauses += 1;
    if (pauses === 1) pages.relayout();
    return true;
  });
  expect(pauses).toBeGreaterThan(0);
  const shown = Array.from({ length: pages.pageCount() }, (_, page) => pages.textOnPage(page));
  expect(shown.flat()).toHaveLength(lines.length);
});
