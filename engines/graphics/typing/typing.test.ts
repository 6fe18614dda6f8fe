import { expect, it } from 'vitest';
import { ByteOffsets } from '../../text/byteOffsets.ts';
import { writingIn, type MemoryEngine } from '../canvas/samples/memoryEngine.ts';
import type { TextShape } from '../scene/shapes.ts';
import { toggleBulletList, toggleOrderedList } from './lists.ts';
import { boldRuns } from './looks.ts';
import { restoreHeadingPrefix } from './markdownOnType.ts';
import { markdownOfText } from './markdownText.ts';
import { forgetTyping } from './typingState.ts';
import { afterLetter, writeLineEnd } from './writeByKeys.ts';

/** As somebody does it, letter by letter; "⏎" is Enter. */
function type(engine: MemoryEngine, letters: string): MemoryEngine {
  for (const letter of letters) {
    if (letter === '⏎') {
      writeLineEnd(engine);
      continue;
    }
    engine.editorInsert(letter);
    afterLetter(engine);
  }
  return engine;
}

function written(engine: MemoryEngine): TextShape {
  const id = engine.editingShapeId() ?? 'text';
  const shape = engine.shapeJson(id);
  if (shape?.kind !== 'text') throw new Error('The text is gone.');
  return shape;
}

/** The text with its caret, and its looks as signs. */
function shown(engine: MemoryEngine): [text: string, signs: string] {
  const shape = written(engine);
  const { text, fontSize } = shape;
  const caret = new ByteOffsets(text).toPlace(engine.editorSelectionRange()[1] ?? 0);
  const signs = markdownOfText(text, boldRuns(shape), fontSize);
  return [`${text.slice(0, caret)}|${text.slice(caret)}`, signs];
}

const LETTERS: [typed: string, text: string, signs?: string][] = [
  // Emphasis ends with its second sign, whatever comes then.
  ['Un mot **très fort** ici', 'Un mot très fort ici', 'Un mot **très fort** ici'],
  ['Das ist *schön*, oder?', 'Das ist schön, oder?', 'Das ist *schön*, oder?'],
  ['__così__ e _così_!', 'così e così!', '**così** e *così*!'],
  ['***ambos***', 'ambos', '***ambos***'],
  ['der Befehl `a--b "c"` hier', 'der Befehl a--b "c" hier', 'der Befehl `a--b "c"` hier'],
  ['2 * 3 * 4, ** und **', '2 * 3 * 4, ** und **'],
  ['my_file_name, été_où_là', 'my_file_name, été_où_là'],
  ['`a*b` und c*', 'a*b und c*', '`a*b` und c*'],
  // Links.
  [
    'voir [le site](https://a.fr/é_(x)) !',
    'voir le site !',
    'voir [le site](https://a.fr/é_(x)) !',
  ],
  ['[](a) [b]() (c', '[](a) [b]() (c'],
  [
    '(siehe www.straße.de/a_b_c--d). ',
    '(siehe www.straße.de/a_b_c--d). ',
    '(siehe [www.straße.de/a_b_c--d](https://www.straße.de/a_b_c--d)). ',
  ],
  // Signs of print.
  ['l\'été "chaud" ("là")', 'l’été “chaud” (“là”)'],
  ['¿"Qué"? 😀--sí---no--', '¿“Qué”? 😀—sí—no--'],
  ['--option, bon... ok.... (c) (TM) (R)', '--option, bon… ok…. © ™ ®'],
  // Formulas.
  ['é $x^2 + y_{10} \\le \\alpha\\foo$ ok', 'é x² + y₁₀ ≤ α\\foo ok', 'é *x² + y₁₀ ≤ α\\foo* ok'],
  ['from $5 to $10, de R$5 a R$10, $5-$10, $ $', 'from $5 to $10, de R$5 a R$10, $5-$10, $ $'],
];

it('makes of typed letters what people mean by them', () => {
  for (const [typed, text, signs = text] of LETTERS) {
    expect(shown(type(writingIn(''), typed)), typed).toEqual([`${text}|`, signs]);
  }
});

const LINES: [says: string, before: string, typed: string, text: string, signs?: string][] = [
  ['heading', '', '## "L\'été" **là**⏎puis', '“L’été” là\npuis|', '## “L’été” là\npuis'],
  ['of a line that stands', 'a\n|Über uns', '# ', 'a\n|Über uns', 'a\n# Über uns'],
  ['lowest heading', '', '##### Fin⏎x', 'Fin\nx|', '**Fin**\nx'],
  ['none', '', '###### x', '###### x|'],
  ['pasted heading', '### Año|', '⏎x', 'Año\nx|', '### Año\nx'],
  ['quote', '> là|', '⏎ici⏎⏎fin', 'là\nici\nfin|', '*là*\n*ici*\nfin'],
  ['bullets', '', '- été⏎b⏎⏎c', '• été\n• b\nc|', '- été\n- b\nc'],
  ['split', '  • un|deux', '⏎', '  • un\n  • |deux', '  - un\n  - deux'],
  ['before a marker', 'a\n|• b', '⏎', 'a\n\n|• b', 'a\n\n- b'],
  ['code in a list', '', '- `x`⏎y', '• x\n• y|', '- `x`\n- y'],
  [
    'address in a list',
    '',
    '1. www.a.it⏎',
    '1. www.a.it\n2. |',
    '1. [www.a.it](https://www.a.it)\n2. ',
  ],
  ['a day', '3. Oktober|', '⏎⏎Fest', '3. Oktober\nFest|'],
  ['end of a list', 'a\n  2. |', '⏎', 'a\n  |'],
  ['in place of what is chosen', '1. a|bc|d', '⏎', '1. a\n2. |d'],
  ['code', 'é|', '⏎```js⏎1. "a"--b⏎c⏎```⏎"d"', 'é\n1. "a"--b\nc\n“d”|', 'é\n`1. "a"--b`\n`c`\n“d”'],
  ['no code', '```a b|', '⏎', '```a b\n|'],
];

it('makes of lines what their signs say', () => {
  for (const [says, before, typed, text, signs = text.replace('|', '')] of LINES) {
    expect(shown(type(writingIn(before), typed)), says).toEqual([text, signs]);
  }
});

it('counts the lines of a list anew, each with its own indent', () => {
  const items = Array.from({ length: 10 }, (_none, at) => `${at + 1}. é${at + 1}`);
  const engine = writingIn(`à\n${items.join('\n').replace('é9', 'é9|')}\n  1. x\n11. y`);
  type(engine, '⏎');
  const expected = [...items.slice(0, 9), '10. |', '11. é10', '  1. x', '11. y'];
  expect(shown(engine)[0]).toBe(`à\n${expected.join('\n')}`);
  type(engine, 'neu');
  expect(shown(engine)[0]).toContain('10. neu|\n');
});

it('makes lists of lines, and lines of lists', () => {
  const cases: [before: string, bullets: string, numbers: string, plain: string][] = [
    ['é|', '• é|', '1. é|', 'é|'],
    ['|', '• |', '1. |', '|'],
    ['à\n  é|1\n\n2|3\nb', 'à\n  • é1\n\n• 23|\nb', 'à\n  1. é1\n\n2. 23|\nb', 'à\n  é1\n\n23|\nb'],
  ];
  for (const [before, bullets, numbers, plain] of cases) {
    const engine = writingIn(before);
    toggleBulletList(engine);
    expect(shown(engine)[0]).toBe(bullets);
    toggleOrderedList(engine);
    expect(shown(engine)[0]).toBe(numbers);
    toggleOrderedList(engine);
    expect(shown(engine)[0]).toBe(plain);
  }
});

it('sizes headings by their own text, and gives their signs back', () => {
  const engine = writingIn('|', { fontSize: 40, bold: true });
  type(engine, '## É');
  expect(written(engine).spans).toEqual([{ start: 0, end: 2, fontSize: 60 }]);
  engine.editorSetSelection(0, 2);
  engine.editorInsert('');
  expect(restoreHeadingPrefix(engine)).toBe(true);
  expect(restoreHeadingPrefix(engine)).toBe(false);
  type(engine, 'x');
  expect(written(engine)).toMatchObject({ text: '## x' });
  expect(written(engine).spans).toBeUndefined();
});

it('leaves a heading and code in the text in which they began', () => {
  const engine = writingIn('');
  engine.replaceShape('other', { ...written(engine), id: 'other', text: '' });
  type(engine, '```⏎');
  engine.enterEdit('other');
  expect(shown(type(engine, '"a"'))[0]).toBe('“a”|');

  engine.enterEdit('text');
  type(engine, '```⏎');
  engine.exitEdit();
  forgetTyping(engine);
  engine.enterEdit('text');
  engine.editorApplyToSelection('fontFamily', '');
  engine.editorApplyToSelection('bg', '');
  expect(shown(type(engine, '"a"'))[0]).toBe('“a”|');
});
