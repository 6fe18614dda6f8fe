import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { Paginator } from '../../text/paginator.ts';
import { engineWith } from '../../text/samples/enginesInTests.ts';
import { CaretController } from '../caret/caretController.ts';
import { EditorCommands } from '../commands/editorCommands.ts';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { NoteRecord, SectionRecord } from '../records.ts';
import { PageRenderer } from '../pages/pageRenderer.ts';
import { documentOf } from '../samples/documentOf.ts';
import { startWriting } from '../writing/startWriting.ts';

beforeAll(startTogether);

const run = (text: string) => `<w:r><w:t xml:space="preserve">${text}</w:t></w:r>`;
const p = (content: string) => `<w:p>${content}</w:p>`;
const box = (text: string) =>
  `<w:r><w:pict><v:shape xmlns:v="urn:schemas-microsoft-com:vml" style="width:90pt;height:40pt"><v:textbox>
    <w:txbxContent>${p(run(text))}</w:txbxContent></v:textbox></v:shape></w:pict></w:r>`;

/** The word stands in every kind of place, behind letters of several bytes and units. */
function open() {
  const note = '<w:r><w:footnoteReference w:id="3"/></w:r>';
  const table = `<w:tbl><w:tr><w:tc>${p(run('é😀 cat'))}</w:tc></w:tr></w:tbl>`;
  const section = '<w:sectPr><w:headerReference w:type="default" r:id="header"/></w:sectPr>';
  const body = p(run('é😀 cat') + box('a cat in a box') + note) + table + p(run('end')) + section;
  const document = CrdtEditor.fromDocx(
    documentOf(body, {
      header: p(run('é😀 cat')),
      footnotes: `<w:footnote w:id="3">${p(run('é😀 cat'))}</w:footnote>`,
    }),
  );
  const history = openWritingHistory(document.startWriting(startWriting));
  const view = PageRenderer.fromDocument(document, engineWith('Calibri'), new Paginator(Infinity));
  view.relayout();
  const commands = new EditorCommands(document, { history });
  const caret = new CaretController(document, commands, view);
  const [first]: SectionRecord[] = JSON.parse(document.sectionsJson());
  const handle = first?.headers[0] ?? -1;
  caret.zonePlaces = () => [
    { kind: 'zone', section: 0, isFooter: false, variant: 0, handle, page: 0 },
  ];
  const texts = () => {
    const [footnote]: NoteRecord[] = JSON.parse(document.footnotesJson());
    const header = document.sectionHeaderFooterText(0, false, 0);
    return [document.paragraphText(0), document.cellText(1, 0, 0), footnote?.text, header];
  };
  return { caret, texts };
}

it('finds a word wherever it stands, and replaces it there one by one, but not in shapes', () => {
  const { caret, texts } = open();
  const before = texts();
  caret.find('CAT');
  const { found } = caret.findState;
  expect(found.map(({ place }) => place.kind)).toEqual(['body', 'shape', 'cell', 'note', 'zone']);
  const shown = found.map(() => {
    const { block, lo, hi, note } = caret.state;
    caret.stepFind(1);
    return [block, lo, hi, note?.text];
  });
  expect(shown[0]).toEqual([0, 7, 10, undefined]);
  expect(shown[2]).toEqual([1, 7, 10, undefined]);
  expect(shown[3]?.[3]).toBe('é😀 cat');
  expect(found.map((hit) => caret.replaceHit(hit, 'ox'))).toEqual([true, false, true, true, true]);
  expect(texts()).toEqual(before.map((text) => text?.replace('cat', 'ox')));
  while (caret.state.canUndo) caret.undo();
  expect(texts()).toEqual(before);
});

it('leaves notes and headers when it replaces all, and headers and cells while changes are tracked', () => {
  const { caret, texts } = open();
  let count = 0;
  caret.run((commands) => (count = commands.editorReplaceAll('cat', 'ox', true)), true);
  expect([count, ...texts()]).toEqual([2, 'é😀 ox', 'é😀 ox', 'é😀 cat', 'é😀 cat']);
  caret.undo();
  caret.run((commands) => commands.editorSetTrack(true), false);
  caret.find('cat');
  const { found } = caret.findState;
  expect(found.map((hit) => caret.replaceHit(hit, ''))).toEqual([true, false, false, true, false]);
  expect(texts()[3]).toBe('é😀 cat');
});
