import { openWritingHistory } from '../engines/changes/writingHistory.ts';
import { CaretController } from '../engines/document/caret/caretController.ts';
import { EditorCommands } from '../engines/document/commands/editorCommands.ts';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { PageRenderer } from '../engines/document/pages/pageRenderer.ts';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { startWriting } from '../engines/document/writing/startWriting.ts';
import { Paginator } from '../engines/text/paginator.ts';
import { engineWith } from '../engines/text/samples/enginesInTests.ts';
import { startTogether } from '../engines/together/loroInNode.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { inTurns } from './inTurns.ts';

const PAGES = 200;
const CHOSEN = 140;
const ON_A_PAGE = 26;
const RUNS = 5;

/** What long documents cost whoever writes in them: a letter at their top, and a selection over most of them. */
const longDocuments: Topic = async () => {
  startTogether();
  const kinds = {
    'of text': () => '',
    'with notes': (page: number) => `<w:r><w:footnoteReference w:id="${page}"/></w:r>`,
    'with pictures that float': () => floating,
  };
  const letters: Figure[] = [];
  for (const [kind, extra] of Object.entries(kinds)) {
    const [one, all] = [open(1, extra), open(PAGES, extra)];
    const { few, many } = await inTurns(one.writeLetter, all.writeLetter);
    const name = `a letter on top of ${PAGES} pages ${kind}, against one`;
    letters.push({ name, value: many / few, unit: 'x', goal: 2 });
  }
  return [...letters, ...changeMany()];
};
export default longDocuments;

/** Each page has something more in one of its paragraphs. */
function open(pages: number, extra: (page: number) => string = () => '') {
  const words =
    '<w:r><w:t>What people write in letters and reports is mostly like this.</w:t></w:r>';
  const bold = '<w:r><w:rPr><w:b/></w:rPr><w:t>Some words are bold.</w:t></w:r>';
  const paragraph = (more = '') => `<w:p>${words}${bold}${words}${more}</w:p>`;
  const all = Array.from({ length: pages }, (_, page) => page);
  const body = all.map((page) => {
    return paragraph().repeat(5) + paragraph(extra(page)) + paragraph().repeat(ON_A_PAGE - 6);
  });
  const footnotes = all.map((id) => `<w:footnote w:id="${id}">${paragraph()}</w:footnote>`);
  const file = documentOf(body.join(''), { footnotes: footnotes.join('') });
  const document = CrdtEditor.fromDocx(file);
  const history = openWritingHistory(document.startWriting(startWriting));
  const view = PageRenderer.fromDocument(document, engineWith(), new Paginator(Infinity));
  view.relayout();
  const caret = new CaretController(document, new EditorCommands(document, { history }), view);
  caret.select(2, 4, 4);
  let isWritten = false;
  return {
    caret,
    /** Or takes it away: the text stays as long as it is. */
    writeLetter() {
      if (isWritten) caret.backspace();
      else caret.type('x');
      isWritten = !isWritten;
      view.renderPage(0);
    },
  };
}

/** What this thread computes, whatever else the computer does. */
function changeMany(): Figure[] {
  const { caret } = open(CHOSEN);
  const acts = {
    bold: () => caret.toggle('bold'),
    undone: () => caret.undo(),
    cut: () => caret.delete(),
  };
  const times = new Map<string, number[]>();
  for (let run = 0; run < RUNS; run += 1) {
    for (const name of ['bold', 'undone', 'cut', 'undone'] as const) {
      if (name !== 'undone') {
        caret.select(2, 4, 4);
        caret.extendTo({ block: caret.crdt.blockCount() - 2, byte: 4 });
      }
      const begun = process.threadCpuUsage();
      acts[name]();
      const { user, system } = process.threadCpuUsage(begun);
      times.set(name, [...(times.get(name) ?? []), (user + system) / 1000]);
    }
  }
  return Array.from(times, ([name, all]) => {
    return { name: `${CHOSEN} pages are ${name}`, value: median(all), unit: 'ms', goal: 1000 };
  });
}

const DRAWING = 'http://schemas.openxmlformats.org/drawingml/2006';
const floating = `<w:r><w:drawing><wp:anchor xmlns:wp="${DRAWING}/wordprocessingDrawing">
  <wp:positionH relativeFrom="column"><wp:posOffset>2000000</wp:posOffset></wp:positionH>
  <wp:positionV relativeFrom="paragraph"><wp:posOffset>0</wp:posOffset></wp:positionV>
  <wp:extent cx="1200000" cy="900000"/><wp:wrapSquare wrapText="bothSides"/>
  <a:graphic xmlns:a="${DRAWING}/main"><a:graphicData><p:pic xmlns:p="${DRAWING}/picture"><p:blipFill><a:blip/></p:blipFill></p:pic></a:graphicData></a:graphic>
</wp:anchor></w:drawing></w:r>`;
