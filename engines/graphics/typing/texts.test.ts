import { expect, it } from 'vitest';
import { writingIn } from '../canvas/samples/memoryEngine.ts';
import type { TextSpan } from '../scene/shapes.ts';
import { codeTokens } from './codeTokens.ts';
import { readingMinutes, wordCount } from './countWords.ts';
import { insertMarkdown, markdownOfText, runsFromMarkdown } from './markdownText.ts';
import { moveTextBlock, textBlocks } from './textBlocks.ts';
import { canFold, outlineEntries, shownEntries } from './outline.ts';

const CODE = { fontFamily: 'JetBrains Mono', bg: '#f3f4f6' };

it('writes looks with signs that close in the order in which markdown reads them', () => {
  const run = (start: number, end: number, look: Partial<TextSpan>) => ({ start, end, ...look });
  const link = { href: 'a:b' };
  const cases: [text: string, spans: TextSpan[], markdown: string][] = [
    ['été chaud', [run(2, 5, { bold: true })], 'é**té** chaud'],
    // A bold part that began within a link, and goes on behind it.
    [
      'un deux trois',
      [run(0, 7, link), run(3, 13, { bold: true })],
      '[un **deux**](a:b) **trois**',
    ],
    [
      'un deux trois',
      [run(0, 7, { bold: true }), run(3, 13, link)],
      '**un [deux](a:b)** [trois](a:b)',
    ],
    ['ab', [run(0, 1, link), run(1, 2, { href: 'c:d' })], '[a](a:b)[b](c:d)'],
    [
      'Über *uns*',
      [
        run(0, 6, { bold: true, fontSize: 24 }),
        run(6, 11, { bold: true, italic: true, fontSize: 24 }),
      ],
      '## Über *uns*',
    ],
    ['gros mot', [run(0, 4, { bold: true, fontSize: 24 })], '**gros** mot'],
    ['• a\n\n2. b', [run(0, 11, { italic: true })], '- *a*\n\n2. *b*'],
    ['a b', [run(0, 3, { fontFamily: 'Lora' })], 'a b'],
  ];
  for (const [text, spans, markdown] of cases) {
    expect(markdownOfText(text, spans, 16), markdown).toBe(markdown);
  }
});

it('reads signs, and leaves those alone that mean something else', () => {
  const cases: [markdown: string, text: string, ...spans: object[]][] = [
    [
      '## Été\n**là**',
      'Été\nlà',
      { start: 0, end: 5, bold: true, fontSize: 24 },
      { start: 6, end: 9, bold: true },
    ],
    [
      '*a b* _c_ __d__ `e*f*`',
      'a b c d e*f*',
      { start: 0, end: 3, italic: true },
      { start: 4, end: 5, italic: true },
      { start: 6, end: 7, bold: true },
      { start: 8, end: 12, ...CODE },
    ],
    ['[é](https://a.b/c_(d)) [](x)', 'é [](x)', { start: 0, end: 2, href: 'https://a.b/c_(d)' }],
    ['my_file_name 2 * 3 * 4 ** ** ###### x', 'my_file_name 2 * 3 * 4 ** ** ###### x'],
    ['- a\n  * b\n-5', '• a\n  • b\n-5'],
  ];
  for (const [markdown, text, ...spans] of cases) {
    expect(runsFromMarkdown(markdown, 16), markdown).toEqual({ text, spans });
  }
});

it('inserts markdown in the place of what is chosen', () => {
  const engine = writingIn('é |weg| ü', { fontSize: 20 });
  insertMarkdown(engine, 'un **mot**');
  engine.editorInsert('!');
  expect(engine.shapeJson('text')).toMatchObject({
    text: 'é un mot! ü',
    spans: [{ start: 6, end: 9, bold: true }],
  });
});

it('finds what stands out in code', () => {
  const code = 'const é = "a\\"b" // «x»\n/* y */ f1(2.5) `z';
  const found = codeTokens(code).map(({ start, end, kind }) => [
    kind,
    new TextDecoder().decode(new TextEncoder().encode(code).subarray(start, end)),
  ]);
  expect(found).toEqual([
    ['keyword', 'const'],
    ['string', '"a\\"b"'],
    ['comment', '// «x»'],
    ['comment', '/* y */'],
    ['number', '2.5'],
    ['string', '`z'],
  ]);
});

it('counts words as people of several languages do', () => {
  const counts = {
    '': 0,
    "l'été l’été – peut-être": 3,
    '日本語 two words': 5,
    'a - b, n\u0303u': 3,
  };
  for (const [text, count] of Object.entries(counts)) expect(wordCount(text), text).toBe(count);
  expect(['', 'a', 'a '.repeat(200), 'a '.repeat(201)].map(readingMinutes)).toEqual([0, 1, 1, 2]);
});

it('makes an outline of the headings, in which they fold', () => {
  const { text, spans } = runsFromMarkdown('# Été\nun **mot**\n## B\n### C\n## D\n# E\n#### F', 16);
  const large = { start: text.indexOf('mot') + 1, end: text.length, bold: true, fontSize: 20 };
  const entries = outlineEntries(text, [large, ...spans], 16);
  expect(entries.map(({ level, label }) => `${level}${label}`).join()).toBe('1Été,2B,3C,2D,1E,4F');
  expect(entries.map((_entry, at) => canFold(entries, at))).toEqual([
    true,
    true,
    false,
    false,
    true,
    false,
  ]);
  const shown = (...labels: string[]) => {
    const folded = entries.filter(({ label }) => labels.includes(label));
    const left = shownEntries(entries, new Set(folded.map(({ byteStart }) => byteStart)));
    return left.map(({ label }) => label).join('');
  };
  expect([shown('B'), shown('Été', 'B'), shown('C')]).toEqual(['ÉtéBDEF', 'ÉtéEF', 'ÉtéBCDEF']);
});

it('moves lines with their looks', () => {
  const both = { start: 3, end: 9, italic: true };
  const cases: [from: number, slot: number, text?: string, ...spans: object[]][] = [
    [0, 3, 'zwei\n3\né', { start: 0, end: 4, italic: true }, { start: 5, end: 6, italic: true }],
    [2, 0, '3\né\nzwei', { start: 0, end: 1, italic: true }, { start: 5, end: 9, italic: true }],
    [1, 1],
    [0, 4],
    [3, 0],
  ];
  for (const [from, slot, text, ...spans] of cases) {
    const engine = writingIn('é\nzw|ei\n3', { spans: [both] });
    expect(textBlocks(engine)[1]).toMatchObject({ start: 3, end: 7, raw: 'zwei', empty: false });
    expect(moveTextBlock(engine, from, slot)).toBe(text !== undefined);
    if (!text) continue;
    expect(engine.shapeJson('text')).toMatchObject({ text, spans });
    const [caret = 0] = engine.editorSelectionRange();
    expect(new TextEncoder().encode(text).subarray(caret - 2, caret)).toEqual(
      new TextEncoder().encode('zw'),
    );
  }
});
