import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { Paginator } from '../../text/paginator.ts';
import { engineWith } from '../../text/samples/enginesInTests.ts';
import { EditorCommands } from '../commands/editorCommands.ts';
import { findLinks, isAllowedLinkHref } from '../commands/links.ts';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { findMatches } from '../../text/findMatches.ts';
import { PageRenderer } from '../pages/pageRenderer.ts';
import { documentOf } from '../samples/documentOf.ts';
import { startWriting } from '../writing/startWriting.ts';
import { CaretController } from './caretController.ts';

const engine = engineWith('Calibri');
beforeAll(startTogether);

const p = (text: string, properties = '', run = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:rPr>${run}</w:rPr><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;

function open(body: string) {
  const document = CrdtEditor.fromDocx(documentOf(body));
  const shared = document.startWriting(startWriting);
  const history = openWritingHistory(shared);
  const commands = new EditorCommands(document, { history });
  const view = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  view.relayout();
  const caret = new CaretController(document, commands, view);
  const texts = () =>
    Array.from({ length: document.blockCount() }, (_, block) => document.paragraphText(block));
  return { document, caret, commands, texts };
}

it('writes letters of any length where the caret stands, and takes back word by word', () => {
  const { caret, texts } = open(p('Zürich') + p(''));
  caret.select(0, 7, 7);
  for (const letter of [' ', 'é', '😀', 'x']) caret.type(letter);
  expect([caret.state.lo, caret.state.hi]).toEqual([15, 15]);
  caret.moveChar('left', false);
  caret.backspace();
  expect(texts()).toEqual(['Zürich éx', '']);
  caret.moveToLineEdge('start', false);
  caret.enter();
  caret.type('Nach ');
  expect(texts()).toEqual(['', 'Nach Zürich éx', '']);
  caret.backspace();
  caret.undo();
  caret.undo();
  expect(texts()[1]).toBe('Zürich éx');
  while (caret.state.canUndo) caret.undo();
  expect(texts()).toEqual(['Zürich', '']);
});

it('puts a table in the place of an empty paragraph, but leaves one above it to write in', () => {
  const { document, caret, texts } = open(p('Costs') + p('') + p('Thanks'));
  const kinds = () => texts().map((text, block) => (document.tableDims(block) ? 'table' : text));
  caret.select(1, 0, 0);
  caret.insertTable(1, 2);
  caret.type('May');
  expect([...kinds(), document.cellText(1, 0, 0)]).toEqual(['Costs', 'table', 'Thanks', 'May']);
  while (caret.state.canUndo) caret.undo();
  expect(kinds()).toEqual(['Costs', '', 'Thanks']);
  caret.select(0, 0, 5);
  caret.delete();
  caret.insertTable(1, 2);
  expect(kinds()).toEqual(['', 'table', '', 'Thanks']);
});

it('shows at once what changes in other paragraphs', () => {
  const { caret } = open(p('one cat') + p('two cats') + p('three cats'));
  const shown = () => caret.view.textOnPage(0);
  for (const block of [0, 1, 2]) {
    caret.select(block, 0, 0);
    caret.run((commands) => commands.editorApplyList('number'), true);
  }
  expect(shown()).toEqual(['1. one cat', '2. two cats', '3. three cats']);
  caret.select(1, 0, 0);
  caret.run((commands) => commands.editorApplyList('number'), true);
  caret.run((commands) => void commands.editorReplaceAll('cat', 'dog', false), true);
  expect(shown()).toEqual(['1. one dog', 'two dogs', '2. three dogs']);
});

it('goes from line to line at the same place, also through a short one', () => {
  const long =
    'Many words that fill a whole line of the page and a little more, so that it breaks. '.repeat(
      2,
    );
  const { caret } = open(p(long) + p('ab') + p(long));
  caret.select(0, 60, 60);
  const x = () => {
    const { block, hi } = caret.state;
    return Math.round(caret.view.caretAt(block, hi)?.x ?? 0);
  };
  const before = x();
  const seen: number[] = [];
  while (caret.state.block < 2) {
    caret.moveLine('down', false);
    seen.push(x());
  }
  expect(Math.abs((seen.at(-1) ?? 0) - before)).toBeLessThan(8);
  caret.moveToLineEdge('end', false);
  const { block, hi } = caret.state;
  const line = caret.view.caretAt(block, hi)?.y;
  caret.moveToLineEdge('start', true);
  expect(caret.view.caretAt(block, caret.state.hi)?.y).toBe(line);
  caret.moveToEdge('end', false);
  expect(caret.state).toMatchObject({ block: 2, hi: long.length });
});

it('pastes lines as paragraphs in one step, and undo leads back to where that was', () => {
  const { caret, texts } = open(p('One') + p('Two'));
  caret.select(0, 1, 2);
  caret.paste('a\r\n\u2028b\0\r');
  expect(texts()).toEqual(['Oa', '', 'b', 'e', 'Two']);
  expect(caret.state).toMatchObject({ block: 3, lo: 0, hi: 0 });
  caret.select(4, 3, 3);
  caret.undo();
  expect(texts()).toEqual(['One', 'Two']);
  expect(caret.state).toMatchObject({ block: 0, lo: 1, hi: 2, canUndo: false });
  caret.redo();
  expect(caret.state).toMatchObject({ block: 3, hi: 0 });
});

it('goes into a form field and out of it, writes in it, and breaks no line there', () => {
  const field = (text: string, lock = '') =>
    `<w:sdt><w:sdtPr><w:id w:val="${text.length}"/><w:text/>${lock}</w:sdtPr><w:sdtContent><w:r><w:t>${text}</w:t></w:r></w:sdtContent></w:sdt>`;
  const { caret, texts } = open(
    `<w:p><w:r><w:t xml:space="preserve">To </w:t></w:r>${field('Bo')}<w:r><w:t>, hi</w:t></w:r></w:p>` +
      `<w:p>${field('Bo Li', '<w:lock w:val="sdtContentLocked"/>')}<w:r><w:t xml:space="preserve"> or Bo</w:t></w:r></w:p>`,
  );
  caret.select(0, 5, 5);
  expect(caret.state.field).toBeNull();
  caret.moveChar('left', false);
  expect(caret.state).toMatchObject({ hi: 5, field: { readOnly: false } });
  caret.type('b');
  caret.enter();
  expect(texts()[0]).toBe('To Bob, hi');
  expect(caret.state.refused).toBe('lineBreak');
  caret.moveChar('right', false);
  expect(caret.state).toMatchObject({ field: null, refused: null });
  for (let press = 0; press < 5; press += 1) caret.backspace();
  expect(texts()[0]).toBe('To , hi');
  caret.type('Bob');
  expect(texts()[0]).toBe('To Bob, hi');
  caret.select(1, 1, 1);
  caret.type('x');
  expect(caret.state.refused).toBe('readOnly');
  let count = 0;
  caret.run((commands) => (count = commands.editorReplaceAll('bo', 'Al', false)), true);
  expect([count, ...texts()]).toEqual([2, 'To Alb, hi', 'Bo Li or Al']);
});

it('types in the look of its line, and formats what is chosen', () => {
  const { caret, commands } = open(p('bold', '', '<w:b/>') + p('plain'));
  caret.select(0, 0, 0);
  caret.type('A');
  caret.select(0, 0, 1);
  expect(caret.state).toMatchObject({ bold: true, italic: false });
  caret.select(1, 5, 5);
  caret.toggle('bold');
  expect(caret.state).toMatchObject({ bold: true, canUndo: true });
  caret.type('er');
  caret.toggle('bold');
  caret.type('!');
  const runs = JSON.parse(caret.crdt.paragraphRunsJson(1));
  expect(runs.map(({ t, b }: { t: string; b?: boolean }) => [t, b ?? false])).toEqual([
    ['plain', false],
    ['er', true],
    ['!', false],
  ]);
  caret.select(1, 5, 7);
  caret.type('est');
  expect(JSON.parse(caret.crdt.paragraphRunsJson(1))[1]).toMatchObject({ t: 'est', b: true });
  caret.select(1, 0, 5);
  caret.toggle('italic');
  caret.run((run) => run.editorNudgeFontSize(1), true);
  expect(caret.state).toMatchObject({ italic: true, canUndo: true });
  caret.run((run) => run.editorApplyList('bullet'), true);
  expect(caret.state.list).toBe('bullet');
  caret.run((run) => run.editorApplyList('bullet'), true);
  expect(caret.state.list).toBe('');
  expect(commands.editorApplyHyperlink('javascript:alert(1)')).toBe(false);
});

it.each([
  ['See (www.example.org/a_(b)).', ['https://www.example.org/a_(b)']],
  [
    'Write to ada@example.org, or visit example.org/path…',
    ['mailto:ada@example.org', 'https://example.org/path'],
  ],
  ['http://example.org/x and example.org', []],
])('finds the addresses in “%s”', (text, hrefs) => {
  expect(findLinks(text).map(({ href }) => href)).toEqual(hrefs);
  expect([' https://a.org ', 'http://a.org', 'a.org'].map(isAllowedLinkHref)).toEqual([
    true,
    false,
    false,
  ]);
});

it('finds words whatever their case, and whole ones only where asked', () => {
  const count = (text: string, needle: string, options = {}) =>
    findMatches(text, needle, options).length;
  expect([count('aaaa', 'aa'), count('aaaa', 'aa', { overlapping: true })]).toEqual([2, 3]);
  expect(count('Été, été', 'ÉTÉ')).toBe(2);
  expect(count('the cat. concatenate', 'cat', { wholeWord: true })).toBe(1);
});

it('opens a first note at once, and goes on in plain letters behind its number', () => {
  const { caret, document } = open(p('Soon'));
  caret.select(0, 4, 4);
  caret.insertFootnote();
  expect(caret.state.note).toMatchObject({ number: 1, text: '' });
  expect(caret.view.footnotesOnPage(0)).toHaveLength(1);
  caret.type('.');
  expect(JSON.parse(document.paragraphRunsJson(0))).toMatchObject([{ t: 'Soon.' }]);
});

it('ends a page, and goes on from there without ending more', () => {
  const { caret, document } = open(p('One two'));
  caret.select(0, 4, 4);
  caret.endPage();
  caret.enter();
  caret.type('x');
  expect([0, 1].map((page) => caret.view.textOnPage(page))).toEqual([['One'], ['xtwo']]);
  const saved = CrdtEditor.fromDocx(document.toDocx(''));
  const pages = PageRenderer.fromDocument(saved, engine, new Paginator(Infinity));
  pages.relayout();
  expect(pages.pageCount()).toBe(2);
  caret.undo();
  caret.undo();
  caret.undo();
  expect([caret.view.pageCount(), document.blockCount()]).toEqual([1, 1]);
});

it('leaves a list at its empty entry', () => {
  const { caret, document } = open(p('Bread'));
  caret.select(0, 5, 5);
  caret.run((commands) => commands.editorApplyList('bullet'), true);
  caret.enter();
  caret.enter();
  expect(caret.state).toMatchObject({ block: 1, list: '' });
  expect([document.blockCount(), document.paragraphListJson(0)]).toEqual([2, expect.any(String)]);
});

it('puts the rows of a pasted table into a table, beside the text around the caret', () => {
  const runs = (text: string) => [{ text, marks: ['bold'] as const }];
  const row = (table: number, ...texts: string[]) => ({
    runs: runs(texts.join('\t')),
    row: { table, cells: texts.map(runs) },
  });
  const pasted = [row(0, 'Who', 'What'), row(0, 'Bo', 'Tea'), row(2, 'Next', '')];
  for (const [text, at, expected] of [
    ['', 0, ['', 'table', '', 'table', '>']],
    ['One two', 4, ['One ', 'table', '', 'table', '>two']],
    ['One', 3, ['One', 'table', '', 'table', '>']],
  ] as const) {
    const { caret, document, texts } = open(p(text));
    const kinds = () =>
      texts().map((one, block) => (document.blockKind(block) === 'table' ? 'table' : one));
    caret.select(0, at, at);
    caret.pasteStyled(pasted);
    caret.type('>');
    expect(kinds()).toEqual(expected);
    expect(document.tableDims(1)).toBe('2,2');
    expect([document.cellText(1, 0, 0), document.cellText(1, 1, 1)]).toEqual(['Who', 'Tea']);
    expect(JSON.parse(document.cellRunsJson(1, 1, 1))).toMatchObject([{ t: 'Tea', b: true }]);
    caret.undo();
    caret.undo();
    expect(kinds()).toEqual([text]);
  }
});
