import { beforeAll, expect, it } from 'vitest';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import { Paginator } from '../../text/paginator.ts';
import { engineWith } from '../../text/samples/enginesInTests.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { EditorCommands } from '../commands/editorCommands.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { MATH } from '../../office/names.ts';
import type { RunRecord } from '../records.ts';
import { PageRenderer } from '../pages/pageRenderer.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, run, xmlIn } from '../samples/writeIn.ts';
import { startWriting } from '../writing/startWriting.ts';
import { CaretController } from './caretController.ts';

const engine = engineWith();
beforeAll(startTogether);

const letters = (text: string) => `<m:r><w:rPr><w:sz w:val="40"/></w:rPr><m:t>${text}</m:t></m:r>`;
const equation = `<m:oMath xmlns:m="${MATH}"><m:f><m:num>${letters('a+b')}</m:num><m:den>${letters('2')}</m:den></m:f></m:oMath>`;
const line = paragraph(run('Mean: ', '<w:b/>'), equation, run(' and more', '<w:i/>'));

function open(body: string) {
  const document = CrdtEditor.fromDocx(documentOf(body));
  const history = openWritingHistory(document.startWriting(startWriting));
  const commands = new EditorCommands(document, { history });
  const view = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  view.relayout();
  const caret = new CaretController(document, commands, view);
  const saved = () => xmlIn(document.toDocx(''));
  return { document, caret, commands, saved, text: () => document.paragraphText(0) };
}

it('shows an equation in its line, where nobody writes in it, and keeps it as it was', () => {
  const { document, caret, saved, text } = open(line);
  expect(text()).toBe('Mean: (a + b) / 2 and more');
  expect(JSON.parse(document.paragraphRunsJson(0))[1]).toMatchObject({ t: '(a + b) / 2', sz: 40 });
  caret.select(0, 8, 8);
  caret.type('x');
  caret.enter();
  caret.select(0, 2, 9);
  caret.type('x');
  expect([text(), caret.state.refused]).toEqual(['Mean: (a + b) / 2 and more', 'readOnly']);
  caret.select(0, 17, 17);
  caret.type(', x');
  caret.select(0, 6, 6);
  caret.type('so ');
  expect(text()).toBe('Mean: so (a + b) / 2, x and more');
  expect(saved()).toContain(equation);
  // What is written beside it looks like the letters around.
  expect(JSON.parse(document.paragraphRunsJson(0))).toMatchObject([
    { t: 'Mean: so ', b: true },
    { t: '(a + b) / 2' },
    { t: ', x and more', i: true },
  ]);
});

it('has an equation with a line to itself in the middle, until somebody moves it', () => {
  const displayed = (more = '') =>
    `<m:oMathPara xmlns:m="${MATH}">${more}${equation}</m:oMathPara>`;
  const left = '<m:oMathParaPr><m:jc m:val="left"/></m:oMathParaPr>';
  const { document, caret, commands } = open(
    paragraph(displayed()) + paragraph(run('So '), displayed()) + paragraph(displayed(left)),
  );
  const aligned = () => [0, 1, 2].map((block) => document.paragraphAlign(block));
  expect(aligned()).toEqual(['center', 'left', 'left']);
  caret.select(0, 0, 0);
  commands.editorApplyAlign('right');
  expect(aligned()).toEqual(['right', 'left', 'left']);
});

it('makes the letters around an equation bold and plain again, and none look like it', () => {
  const { document, caret } = open(paragraph(equation, run(' more')));
  const looks = () =>
    JSON.parse(document.paragraphRunsJson(0)).map(({ t, b, sz }: RunRecord) => [t, b, sz]);
  caret.select(0, 0, 16);
  caret.toggle('bold');
  expect([caret.state.bold, looks()[1]]).toEqual([true, [' more', true, 22]]);
  caret.toggle('bold');
  caret.select(0, 0, 0);
  caret.type('x');
  const all = ['x', '(a + b) / 2', ' more'];
  expect(looks()).toEqual(all.map((text, at) => [text, false, at === 1 ? 40 : 22]));
});

it('takes an equation away as a whole, and brings it back', () => {
  for (const [from, to, erase, left, at] of [
    [17, 17, 'backspace', 'Mean:  and more', 6],
    [6, 6, 'delete', 'Mean:  and more', 6],
    [8, 20, 'delete', 'Mean: d more', 6],
  ] as const) {
    const { caret, saved, text } = open(line);
    const before = saved();
    caret.select(0, from, to);
    caret[erase]();
    expect([text(), caret.state.lo]).toEqual([left, at]);
    caret.undo();
    expect(saved()).toBe(before);
  }
  const { caret, text } = open(line);
  caret.select(0, 6, 17);
  caret.type('3');
  expect(text()).toBe('Mean: 3 and more');
});

it('finds letters in equations, and replaces none there', () => {
  const { document, caret, commands, text } = open(
    `${line}<w:tbl><w:tr><w:tc>${line}</w:tc></w:tr></w:tbl>`,
  );
  caret.find('a');
  const { found } = caret.findState;
  expect(found.map(({ from }) => from)).toEqual([2, 7, 18, 2, 7, 18]);
  expect(found.slice(1, 2).map((hit) => caret.replaceHit(hit, ''))).toEqual([false]);
  expect(commands.editorReplaceAll('a', 'o', true)).toBe(4);
  const replaced = 'Meon: (a + b) / 2 ond more';
  expect([text(), document.cellText(1, 0, 0)]).toEqual([replaced, replaced]);
  expect(document.cellReplaceRange(1, 0, 0, 2, 9, 'x'), 'as headers are written').toBe(false);
  caret.select(1, 17, 17, { row: 0, col: 0 });
  caret.backspace();
  expect([document.cellText(1, 0, 0), caret.state.lo]).toEqual(['Meon:  ond more', 6]);
});
