import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { parseXml } from '../office/parseXml.ts';
import { CrdtEditor } from './crdtEditor.ts';
import { W } from './file/names.ts';
import { openDocument } from './openDocument.ts';
import { planDocumentImages } from './pictures/planDocumentImages.ts';
import { readOnlyReason } from './readOnlyReason.ts';
import type { ParagraphRecord, RunRecord, SectionRecord, ShapeRecord } from './records.ts';
import { documentOf } from './samples/documentOf.ts';

const open = (name: string) =>
  CrdtEditor.fromDocx(
    new Uint8Array(readFileSync(join(import.meta.dirname, '../office/samples', name))),
  );
const blocksOf = (document: CrdtEditor) =>
  Array.from({ length: document.blockCount() }, (_, at) => at);
const textsOf = (document: CrdtEditor) =>
  blocksOf(document).map((block) => document.paragraphText(block));
const runsOf = (document: CrdtEditor, block: number): RunRecord[] =>
  JSON.parse(document.paragraphRunsJson(block));
const propsOf = (document: CrdtEditor, block: number): ParagraphRecord =>
  JSON.parse(document.paragraphPropsJson(block));
const markerOf = (document: CrdtEditor, block: number): string => {
  const list = document.paragraphListJson(block);
  return list && JSON.parse(list).glyph;
};

it('numbers lists with their levels, restarts and pauses', () => {
  const document = open('ComplexNumberedLists.docx');
  expect(blocksOf(document).map((block) => markerOf(document, block))).toEqual(
    ' 1. 2. a. b. c. 3. 4. 1. 2. 3. 10. 11.  12. 13. '.split(' '),
  );
});

it('names styles alike in all languages, and finds their formats', () => {
  const document = open('styles_de.docx');
  const styles = blocksOf(document).map((block) => propsOf(document, block).style);
  expect(styles.slice(0, 4)).toEqual(['Heading1', 'Normal', 'Heading2', 'Meine Formatvorlage']);
  expect(JSON.parse(document.headingsJson())).toMatchObject([
    { block: 0, text: 'Überschrift 1', level: 1 },
    { block: 2, level: 2 },
    { text: 'Heading 1' },
    { text: 'Heading 2' },
  ]);
  expect(runsOf(document, 0)).toEqual([
    { t: 'Überschrift 1', b: false, i: false, sz: 32, c: '2e74b5', ff: 'Calibri Light' },
  ]);
  expect(runsOf(document, 1).map(({ t, b, i }) => [t, b, i])).toEqual([
    ['Standard, ', false, false],
    ['fett', true, false],
    [', ', false, false],
    ['zitat', false, true],
  ]);
});

it('reads a table with what its style gives to rows and columns', () => {
  const document = open('table.docx');
  const table = blocksOf(document).find((block) => document.blockKind(block) === 'table') ?? -1;
  const { cells, cols } = JSON.parse(document.tableGridJson(table));
  expect([document.tableDims(table), cols.length]).toEqual(['3,4', 4]);
  expect(cells[0].bdr.map(({ w }: { w: number }) => w)).toEqual([0.67, 0.67, 2, 0.67]);
  const boldIn = (row: number, column: number) =>
    JSON.parse(document.cellRunsJson(table, row, column)).map((run: RunRecord) => run.b);
  expect([boldIn(0, 2), boldIn(1, 2)]).toEqual([[true], [false]]);
  expect(document.cellText(table, 1, 3)).toBe('10’300.–');
});

it('finds the header of each kind of page, with its tables and page numbers', () => {
  const document = open('PageSpecificHeadFoot.docx');
  const [section]: SectionRecord[] = JSON.parse(document.sectionsJson());
  expect(document.sectionFlag('evenOdd')).toBe(true);
  expect([section?.headers, section?.footers]).toEqual([
    [1, -1, 0],
    [3, -1, 2],
  ]);
  document.setZoneScope(section?.headers[0] ?? -1);
  // Letters without a colour of their own are white on a dark ground.
  expect(JSON.parse(document.cellRunsJson(0, 0, 0))).toMatchObject([
    { t: 'August 20, 2008', c: 'ffffff' },
  ]);
  document.clearRenderScope();
  document.setZoneScope(section?.footers[2] ?? -1);
  const [page] = JSON.parse(document.fieldsJson());
  expect(page.kind).toBe('PAGE');
  expect(document.setFieldResult(page.block, page.ord, '17')).toBe(true);
  expect(document.cellText(0, 0, 1)).toBe('Page 17');
  document.clearRenderScope();
  expect(document.sectionHeaderFooterText(0, true, 2)).toContain('Page 17');
});

it('finds the sections with their pages, and pictures wherever they stand', () => {
  const sections: SectionRecord[] = JSON.parse(open('continous_section_break.docx').sectionsJson());
  expect(sections.map(({ from, type, w, mt }) => [from, type, w, mt])).toEqual([
    [0, 'nextPage', 793, 94],
    [2, 'continuous', 793, 94],
    [5, 'continuous', 793, 94],
  ]);
  const document = open('headerPic.docx');
  const media = 'word/media/image1.jpeg';
  expect(document.setZoneScope(0)).toBe(2);
  expect(document.paragraphAlign(0)).toBe('right');
  expect(JSON.parse(document.paragraphImageJson(0))).toMatchObject({
    media,
    w: 80,
    h: 80,
    float: 'inline',
    alt: 'DOZOR',
  });
  expect(document.paragraphImageJson(1)).toBe('');
  const [planned] = planDocumentImages(document.pictures());
  expect(planned).toMatchObject({ name: media, type: 'image/jpeg', smaller: false });
});

it('tells what others propose to add and to take out', () => {
  const document = open('delins.docx');
  const texts = textsOf(document);
  const found = blocksOf(document).flatMap((block) =>
    JSON.parse(document.revisionsJson(block)).map(
      ({ kind, lo, hi }: { kind: string; lo: number; hi: number }) => [
        kind,
        Buffer.from(texts[block] ?? '')
          .subarray(lo, hi)
          .toString(),
      ],
    ),
  );
  expect(found).toContainEqual(['ins', 'March 2009: Apache Tika Release']);
  expect(found).toContainEqual([
    'del',
    'Tika Waylan, a major character in the DragonLance series of fantasy novels',
  ]);
});

it('reads text boxes once, though files hold them twice, and places the members of a group', () => {
  const document = open('60316.docx');
  const shapes: ShapeRecord[] = JSON.parse(document.paragraphShapesJson(0));
  expect(
    shapes.map(({ w, h, group, float, wrap }) => ({ w, h, y: group?.y, float, wrap })),
  ).toEqual([
    { w: 200, h: 446, y: 0, float: 'front', wrap: 'square' },
    { w: 200, h: 446, y: 466, float: 'front', wrap: 'square' },
  ]);
  expect(document.setShapeScope(0, 0)).toBe(3);
  expect(document.paragraphText(0)).toBe('Allison, Timothy B.');
  document.clearRenderScope();
  expect(document.paragraphText(0)).toBe('Objective');
});

it('finds the fields that people fill in, and shows what to do in empty ones', () => {
  const filled = open('Bug54849.docx');
  expect(JSON.parse(filled.formFieldsJson(12))).toMatchObject([
    { kind: 'dropdown', from: 0, to: 4, items: ['Sand', 'Dirt', 'Mud'] },
  ]);
  const document = CrdtEditor.fromDocx(
    documentOf(
      `<w:p><w:r><w:t xml:space="preserve">Né </w:t></w:r><w:sdt><w:sdtPr><w:id w:val="7"/><w:date/></w:sdtPr>
      <w:sdtContent><w:r><w:t/></w:r></w:sdtContent></w:sdt><w:r><w:t>.</w:t></w:r></w:p>`,
    ),
  );
  expect(document.paragraphText(0)).toBe('Né .');
  document.setDefaultPlaceholder('à remplir');
  expect(document.paragraphText(0)).toBe('Né à remplir.');
  expect(JSON.parse(document.formFieldsJson(0))).toMatchObject([
    { key: '7', kind: 'date', placeholder: true, from: 3, to: 12 },
  ]);
});

const run = (text: string) => `<w:r><w:t xml:space="preserve">${text}</w:t></w:r>`;
const field = (code: string, result: string) =>
  `<w:r><w:fldChar w:fldCharType="begin"/><w:instrText>${code}</w:instrText><w:fldChar w:fldCharType="separate"/></w:r>${result}`;
const END = '<w:r><w:fldChar w:fldCharType="end"/></w:r>';
const dots = '<w:pPr><w:tabs><w:tab w:val="right" w:leader="dot" w:pos="9000"/></w:tabs></w:pPr>';

it('reads fields that lie in each other and end paragraphs later', () => {
  const line = (title: string, page: string) =>
    `<w:hyperlink w:anchor="_Toc${page}">${run(title)}<w:r><w:tab/></w:r>${field(`PAGEREF _Toc${page} \\h`, run(page))}${END}</w:hyperlink>`;
  const document = CrdtEditor.fromDocx(
    documentOf(
      `<w:p>${dots}${field('TOC \\o "1-3" \\h', line('First', '3'))}</w:p>
      <w:p>${dots}${line('Second', '12')}</w:p><w:p>${END}</w:p>
      <w:p>${run('é')}<w:bookmarkStart w:id="0" w:name="_Toc12"/>${field(`IF ${field('PAGE', run('hidden'))}${END} = 1`, run('shown'))}${END}</w:p>
      <w:p>${dots}${run('Total')}<w:r><w:tab/></w:r>${run('12')}</w:p>`,
    ),
  );
  // Nobody can write in the lines of a table of contents, so they hold no text; what looks alike does.
  expect(textsOf(document)).toEqual(['', '', '', 'éshown', 'Total\t12']);
  expect(blocksOf(document).map((block) => document.blockReadOnly(block))).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(runsOf(document, 1).map(({ t, href }) => [t, href])).toEqual([
    ['Second', '#_Toc12'],
    ['12', '#_Toc12'],
  ]);
  expect(JSON.parse(document.bookmarkJson('_Toc12'))).toEqual({ block: 3, off: 2 });
  expect(document.bookmarkJson('elsewhere')).toBe('');
});

it('tells where pages break, and leaves out what is hidden', () => {
  const page = '<w:r><w:br w:type="page"/></w:r>';
  const document = CrdtEditor.fromDocx(
    documentOf(
      `<w:p>${page}</w:p><w:p>${page}${run('new')}</w:p><w:p>${run('old')}${page}</w:p><w:p>${run('é')}${page}${run('b')}</w:p>
      <w:p><w:r><w:rPr><w:vanish/></w:rPr><w:t>secret</w:t></w:r><w:r><w:t>a</w:t><w:br/><w:noBreakHyphen/></w:r></w:p>`,
    ),
  );
  expect(textsOf(document)).toEqual(['', 'new', 'old', 'éb', 'a\n\u2011']);
  const found = blocksOf(document).map((block) => propsOf(document, block));
  expect(found.map(({ pageBreak, breakAfter, breaks }) => [pageBreak, breakAfter, breaks])).toEqual(
    [
      [false, 'page', []],
      [true, '', []],
      [false, 'page', []],
      [false, '', [2]],
      [false, '', []],
    ],
  );
});

it('joins comments with their answers', () => {
  const comment = (id: number, text: string) =>
    `<w:comment w:id="${id}" w:author="Ada"><w:p w14:paraId="0000000${id}">${run(text)}</w:p></w:comment>`;
  const document = CrdtEditor.fromDocx(
    documentOf(
      `<w:p>${run('é')}<w:commentRangeStart w:id="1"/>${run('word')}</w:p><w:p>${run('next')}</w:p><w:commentRangeEnd w:id="1"/><w:p><w:r><w:commentReference w:id="1"/></w:r></w:p>`,
      {
        comments: comment(1, 'Why?') + comment(2, 'So.'),
        commentsExtended:
          '<w15:commentEx w15:paraId="00000001" w15:done="1"/><w15:commentEx w15:paraId="00000002" w15:paraIdParent="00000001"/>',
      },
    ),
  );
  expect(JSON.parse(document.commentsJson())).toMatchObject([
    { id: 1, author: 'Ada', text: 'Why?', resolved: true, replies: [{ text: 'So.' }] },
  ]);
  expect(JSON.parse(document.commentAnchors())).toEqual([
    { id: 1, startBlock: 0, lo: 2, endBlock: 1, hi: 4 },
  ]);
  expect(document.blockCommentIds(2)).toBe('[1]');
});

it('gives every paragraph a name of its own, the same for whoever opens the file', () => {
  const bytes = documentOf(
    `<w:p w14:paraId="11111111"/><w:p w14:paraId="11111111"/><w:p/><w:tbl><w:tr><w:tc><w:p/></w:tc></w:tr></w:tbl>`,
  );
  const [one, other] = [CrdtEditor.fromDocx(bytes), CrdtEditor.fromDocx(bytes.slice())].map(
    (document) => blocksOf(document).map((block) => document.paraIdOf(block)),
  );
  expect(one).toEqual(other);
  expect([one?.[0], one?.[3]]).toEqual(['11111111', '']);
  expect(new Set(one).size).toBe(4);
});

it('reads only what has changed again, and numbers what follows', () => {
  const item = `<w:p><w:pPr><w:numPr><w:numId w:val="1"/></w:numPr></w:pPr>${run('item')}</w:p>`;
  const { opened, body } = openDocument(
    documentOf(item.repeat(3), {
      numbering: `<w:abstractNum w:abstractNumId="0"><w:lvl w:ilvl="0"><w:start w:val="1"/><w:lvlText w:val="%1)"/></w:lvl></w:abstractNum><w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num>`,
    }),
  );
  const before = [...body.paragraphs()];
  const first = before.map(({ reading }) => reading);
  const added = parseXml(`<w:d xmlns:w="${W}">${item}</w:d>`).root.elements();
  const { nodes } = opened;
  opened.nodes = {
    ...nodes,
    edition: (node) => (node === body.root ? 1 : 0),
    children: (node) =>
      node === body.root ? nodes.children(node).toSpliced(1, 0, ...added) : nodes.children(node),
  };
  const after = [...body.paragraphs()];
  expect(after.map(({ marker }) => marker)).toEqual(['1)', '2)', '3)', '4)']);
  expect(after.map(({ reading }) => first.indexOf(reading))).toEqual([0, -1, 1, 2]);
});

it('knows why nobody may write in a file', () => {
  const protectedBy = (rule: string) =>
    readOnlyReason(documentOf('', { settings: `<w:documentProtection ${rule}/>` }));
  expect(protectedBy('w:edit="readOnly" w:enforcement="1"')).toBe('protected');
  expect(protectedBy('w:edit="readOnly" w:enforcement="0"')).toBeNull();
  expect(() => readOnlyReason(new Uint8Array(100))).toThrow('not-a-zip');
  expect(() => CrdtEditor.fromDocx(new Uint8Array(100))).toThrow('not-a-zip');
});

it('asks for the faces that its letters are set in, and for another one for rare letters', () => {
  const run = (text: string, look = '') => `<w:r><w:rPr>${look}</w:rPr><w:t>${text}</w:t></w:r>`;
  const cambria = '<w:rFonts w:ascii="Cambria"/>';
  const facesOf = (content: string) =>
    CrdtEditor.fromDocx(documentOf(`<w:p>${content}</w:p>`))
      .usedFaces()
      .map(({ family, bold, italic }) => [family, bold && 'bold', italic && 'italic']);
  expect(facesOf(run('Été') + run('fort', `<w:b/>${cambria}`) + run('et', cambria))).toEqual([
    ['Calibri', false, false],
    ['Cambria', 'bold', false],
    ['Cambria', false, false],
  ]);
  expect(facesOf(run('Ὀδυσσεύς', `<w:i/>${cambria}`))).toEqual([
    ['Cambria', false, 'italic'],
    ['', false, 'italic'],
  ]);
});
