import { beforeAll, expect, it } from 'vitest';
import { OfficePackage } from '../../office/officePackage.ts';
import { openHistory } from '../../together/history.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { link } from '../../together/samples/linked.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { SectionRecord, Variant } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { startWriting } from './startWriting.ts';

beforeAll(startTogether);

function write(bytes: Uint8Array) {
  const document = CrdtEditor.fromDocx(bytes);
  const changes = document.startWriting(startWriting);
  return { document, changes, history: openHistory(changes, 'edit', { pause: -1 }) };
}
const again = (document: CrdtEditor) => CrdtEditor.fromDocx(document.toDocx(''));
const p = (text: string, properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t>${text}</w:t></w:r></w:p>`;
const sectionsIn = (document: CrdtEditor): SectionRecord[] => JSON.parse(document.sectionsJson());

it('writes in headers and footers, and makes those that a section lacks', () => {
  const bytes = documentOf(
    `${p('one', '<w:sectPr><w:titlePg/></w:sectPr>')}${p('two')}
    <w:sectPr><w:headerReference w:type="default" r:id="header"/></w:sectPr>`,
    { header: p('Here') + p('below') },
  );
  const [ada, bo] = [write(bytes), write(bytes)];
  const { document, history } = ada;
  const pass = link(ada.changes, bo.changes);
  const textIn = (one: CrdtEditor, section: number, isFooter: boolean, variant: Variant = 0) =>
    one.sectionHeaderFooterText(section, isFooter, variant);
  const edit = document.editSectionHeaderFooterText.bind(document);

  expect(edit(1, false, 0, 0, 1, 2, 'é😀')).toBe(true);
  expect(edit(1, false, 0, 0, 8, 1, '')).toBe(true);
  expect(textIn(document, 1, false)).toBe('Hé😀ebelow');
  expect(document.splitSectionHeaderFooterPara(1, false, 0, 0, 7)).toBe(true);
  expect(document.setHeaderFooterFormat(1, 0, 0, 1, 3, 'bold', 'true')).toBe(true);
  expect(edit(1, false, 0, 5, 0, 0, 'x'), 'no such paragraph').toBe(false);

  expect(edit(0, true, 1, 0, 0, 0, 'first')).toBe(true);
  expect(bo.document.editSectionHeaderFooterText(0, true, 1, 0, 0, 0, 'also ')).toBe(true);
  expect(edit(1, true, 0, 0, 0, 0, 'a')).toBe(true);
  expect(document.splitSectionHeaderFooterPara(1, true, 0, 0, 1)).toBe(true);
  pass();
  for (const one of [document, bo.document, again(document)]) {
    expect(textIn(one, 1, false)).toBe('Hé😀\nebelow');
    expect(textIn(one, 0, false), 'it has none').toBe('');
    expect(textIn(one, 0, true, 1)).toMatch(/^(?:also first|firstalso )$/);
    expect(textIn(one, 1, true)).toBe('a\n');
    one.setZoneScope(sectionsIn(one)[1]?.headers[0] ?? -1);
    expect(JSON.parse(one.paragraphRunsJson(0))).toMatchObject([
      { t: 'H' },
      { t: 'é', b: true },
      {},
    ]);
    one.clearRenderScope();
  }
  const saved = new OfficePackage(document.toDocx(''));
  expect(saved.relationships('document.xml').map(({ type }) => type)).toEqual([
    'header',
    'footer',
    'footer',
    'styles',
  ]);
  while (history.undo());
  pass();
  expect(textIn(document, 0, true, 1)).toBe('also ');
  while (bo.history.undo());
  expect(bo.document.toDocx('')).toBe(bytes);
});

it('sets margins of one section, and leaves the others as exact as they were', () => {
  const margins = (top: number) =>
    `<w:sectPr><w:pgSz w:w="9000" w:h="9000"/><w:pgMar w:top="${top}" w:right="1417" w:bottom="1417" w:left="1417" w:header="708" w:footer="708" w:gutter="150"/></w:sectPr>`;
  const bytes = documentOf(p('one', margins(-1000)) + p('two') + margins(1417));
  const { document, history } = write(bytes);
  const written = () => {
    const parts = new OfficePackage(document.toDocx(''));
    const text = parts.xml('document.xml');
    return Array.from(text?.all() ?? [])
      .filter(({ local }) => local === 'pgMar')
      .map((one) => one.attributes.map(({ value }) => value).join(' '));
  };
  const [first] = sectionsIn(document);
  if (!first) throw new Error('There is a section');
  const { mt, mb, ml, mr } = first;
  expect(document.setSectionMarginsPx(0, mt + 10, mb, ml + 10, mr)).toBe(true);
  document.mergeBlock(1);
  expect(sectionsIn(document)[0]).toMatchObject({ mt: mt + 10, mb, ml: ml + 10, mr });
  history.undo();
  expect(document.setSectionMarginsPx(1, mb, mb, ml, 50)).toBe(true);
  expect(written()).toEqual(['-1150 1417 1417 1567 708 708 150', '1417 757 1417 1417 708 708 150']);
  expect(sectionsIn(again(document))).toEqual(sectionsIn(document));
  expect(document.setSectionMarginsPx(1, 0, 0, 500, 500), 'no room for text').toBe(false);
  while (history.undo());
  expect(document.toDocx('')).toBe(bytes);

  const bare = write(documentOf(p('one'))).document;
  expect(bare.setSectionMarginsPx(0, 96, 96, 50, 96)).toBe(true);
  expect(sectionsIn(bare)).toMatchObject([{ mt: 96, ml: 50 }]);
  expect(sectionsIn(again(bare))).toEqual(sectionsIn(bare));
});
