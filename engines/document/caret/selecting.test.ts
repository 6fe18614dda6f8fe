import { beforeAll, expect, it } from 'vitest';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import { Paginator } from '../../text/paginator.ts';
import { engineWith } from '../../text/samples/enginesInTests.ts';
import { chance } from '../../together/samples/chance.ts';
import { link } from '../../together/samples/linked.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { EditorCommands } from '../commands/editorCommands.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { PageRenderer } from '../pages/pageRenderer.ts';
import { documentOf } from '../samples/documentOf.ts';
import { realFile, realFiles } from '../samples/writeIn.ts';
import { startWriting } from '../writing/startWriting.ts';
import { CaretController } from './caretController.ts';

const engine = engineWith('Calibri');
beforeAll(startTogether);

const p = (text: string, properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;
const cell = (text: string) => `<w:tc>${p(text)}</w:tc>`;
const table = `<w:tbl><w:tr>${cell('a')}${cell('b')}</w:tr></w:tbl>`;

function open(bytes: Uint8Array, writer = 'Ada') {
  const document = CrdtEditor.fromDocx(bytes);
  const changes = document.startWriting(startWriting);
  document.setWriter(writer);
  const commands = new EditorCommands(document, { history: openWritingHistory(changes) });
  const view = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  view.relayout();
  const caret = new CaretController(document, commands, view);
  /** Each paragraph, and the cells of tables. */
  const texts = () =>
    Array.from({ length: document.blockCount() }, (_, block) =>
      document.blockKind(block) === 'table'
        ? [document.cellText(block, 0, 0), document.cellText(block, 0, 1)]
        : document.paragraphText(block),
    );
  const bold = () =>
    texts().map((_, block) => {
      const json = document.paragraphRunsJson(block);
      const cells = document.blockKind(block) === 'table' && document.cellRunsJson(block, 0, 1);
      return JSON.parse(cells || json).map(({ t, b }: { t: string; b?: boolean }) => (b ? t : ''));
    });
  return { document, changes, caret, commands, texts, bold };
}

const ten = Array.from({ length: 10 }, (_, at) => `Line ${at}`);

it('makes ten paragraphs with a table bold, cuts them and brings them back', () => {
  const lines = ten.map((text) => p(text));
  const first = [...ten.slice(0, 5), ['a', 'b'], ...ten.slice(5)];
  const { caret, texts, bold } = open(
    documentOf(lines.slice(0, 5).join('') + table + lines.slice(5).join('')),
  );
  caret.select(0, 2, 2);
  for (let line = 0; line < 10; line += 1) caret.moveLine('down', true);
  caret.moveLine('down', true);
  // In the text where it began, it goes to the end.
  expect(caret.state).toMatchObject({ block: 0, lo: 2, hi: 6, cell: null });
  expect(caret.state.span).toMatchObject({ startBlock: 0, lo: 2, endBlock: 10 });
  caret.toggle('bold');
  expect(caret.state.bold).toBe(true);
  expect(bold().slice(0, 7)).toEqual([
    ['', 'ne 0'],
    ...ten.slice(1, 5).map((text) => [text]),
    ['b'],
    ['Line 5'],
  ]);
  caret.moveToLineEdge('end', true);
  caret.delete();
  expect(texts()).toEqual(['Li']);
  expect(caret.state).toMatchObject({ block: 0, lo: 2, hi: 2, span: null });
  caret.undo();
  expect(texts()).toEqual(first);
  expect(caret.state.span).toEqual({ startBlock: 0, lo: 2, endBlock: 10, hi: 6 });
  caret.type('x');
  caret.type('y');
  expect(texts()).toEqual(['Lixy']);
  caret.undo();
  caret.undo();
  expect([texts(), caret.state.canUndo, caret.state.bold]).toEqual([first, false, false]);
});

it('proposes to take out paragraphs, which are joined when somebody accepts it', () => {
  const bytes = documentOf(p('One') + p('Two') + table + p('Three') + p('Four'));
  const { caret, texts, commands, document } = open(bytes);
  commands.editorSetTrack(true);
  caret.select(0, 1, 1);
  caret.extendTo({ block: 1, byte: 1 });
  caret.type('x');
  expect(texts().slice(0, 2)).toEqual(['Oxne', 'Two']);
  const saved = open(document.toDocx(''));
  saved.caret.resolveRevisions(true);
  caret.resolveRevisions(true);
  expect([texts()[0], saved.texts()[0]]).toEqual(['Oxwo', 'Oxwo']);
  caret.undo();
  caret.resolveRevisions(false);
  expect(texts().slice(0, 2)).toEqual(['One', 'Two']);
  caret.select(1, 0, 0);
  caret.extendTo({ block: 3, byte: 5 });
  caret.backspace();
  expect(caret.state.refused).toBe('trackedTable');
  expect(document.revisionListJson()).toContain('Three');
  caret.resolveRevisions(true);
  expect(texts()).toEqual(['One', '', ['a', 'b'], '', 'Four']);
});

it('takes nothing away where a section ends or somebody has locked a part', () => {
  const section = '<w:sectPr><w:type w:val="nextPage"/></w:sectPr>';
  const locked = `<w:sdt><w:sdtPr><w:lock w:val="sdtContentLocked"/></w:sdtPr><w:sdtContent>${p('Kept')}</w:sdtContent></w:sdt>`;
  const { caret, texts } = open(
    documentOf(p('One') + p('Two', section) + p('Three') + locked + p('Four')),
  );
  const before = texts();
  const refusals = [
    [1, 2],
    [2, 4],
  ].map(([from = 0, to = 0]) => {
    caret.select(from, 1, 1);
    caret.extendTo({ block: to, byte: 1 });
    caret.delete();
    return caret.state.refused;
  });
  expect([refusals, texts()]).toEqual([['sectionEnd', 'readOnly'], before]);
  caret.moveChar('left', false);
  expect(caret.state.refused).toBeNull();
});

it('centres, numbers and styles all paragraphs of a selection, but not one that it only reaches', () => {
  const { caret, document } = open(
    documentOf(
      ten
        .slice(0, 4)
        .map((text) => p(text))
        .join(''),
    ),
  );
  caret.select(0, 0, 0);
  for (let line = 0; line < 3; line += 1) caret.moveLine('down', true);
  caret.run((commands) => {
    commands.editorApplyAlign('center');
    commands.editorApplyList('number');
  }, true);
  expect(caret.state).toMatchObject({ align: 'center', list: 'number' });
  expect(caret.view.textOnPage(0)).toEqual(['1. Line 0', '2. Line 1', '3. Line 2', 'Line 3']);
  expect(document.paragraphAlign(3)).toBe('left');
  caret.extendTo({ block: 3, byte: 1 });
  expect(caret.state).toMatchObject({ align: '', list: '' });
  caret.run((commands) => commands.editorSelectAll(), false);
  caret.type('New');
  expect(caret.view.textOnPage(0)).toEqual(['New']);
});

it('whatever is done to selections beside another writer, the file opens and undo leads back', () => {
  for (const [seed, name] of realFiles.entries()) {
    const { below, pick } = chance(seed);
    const [ada, bo] = [open(realFile(name)), open(realFile(name), 'Bo')];
    const pass = link(ada.changes, bo.changes);
    const first = ada.texts();
    const done = [name];
    const place = ({ document }: typeof ada) => {
      const block = below(document.blockCount());
      return { block, byte: below(document.paragraphText(block).length + 1) };
    };
    const { caret, commands, document } = ada;
    const acts = {
      bold: () => caret.toggle('bold'),
      erase: () => caret.delete(),
      type: () => caret.type('é😀'),
      enter: () => caret.enter(),
      paste: () => caret.paste('x\ny'),
      list: () => caret.run((run) => run.editorApplyList('number'), true),
      align: () => caret.run((run) => run.editorApplyAlign('right'), true),
      accept: () => caret.resolveRevisions(true),
    };
    for (let move = 0; move < 12; move += 1) {
      const [from, to, other] = [place(ada), place(ada), place(bo)];
      caret.select(from.block, from.byte, from.byte);
      caret.extendTo(to);
      commands.editorSetTrack(below(4) === 0);
      const [act, run] = pick(Object.entries(acts));
      run();
      bo.caret.select(other.block, other.byte, other.byte);
      // Whoever fills in a field takes its placeholder away.
      if (!bo.caret.state.field) bo.caret.type('~');
      if (below(2) === 0) pass();
      done.push(`${act} ${JSON.stringify([from, to])} ${caret.state.refused}; ${other.block}`);
    }
    pass();
    expect(ada.texts(), done.join('\n')).toEqual(bo.texts());
    expect(open(document.toDocx('')).texts(), done.join('\n')).toEqual(ada.texts());
    while (caret.state.canUndo) caret.undo();
    const own = JSON.parse(JSON.stringify(ada.texts()).replaceAll('~', ''));
    expect(own, done.join('\n')).toEqual(first);
    for (const one of [ada, bo]) one.document.free();
  }
});
