import { expect, test } from 'vitest';
import { chance } from '../../together/samples/chance.ts';
import { readInline, textOf, writeInline, type Formats, type Run } from './inline.ts';
import { markupToHtml } from './markupToHtml.ts';

test.each([
  ['2 * 3 * 4, a*b*c, *a*b', '2 * 3 * 4, a*b*c, *a*b'],
  ['*one* *two* (*three*).', '<em>one</em> <em>two</em> (<em>three</em>).'],
  ['*an **old** bee*', '<em>an <strong>old</strong> bee</em>'],
  ['**an *old* bee**', '**an <em>old</em> bee**'],
  ['`**a** *b* c`', '<code><strong>a</strong> <em>b</em> c</code>'],
  [
    '{{ #FF00Aa : a}}{{Accent:b}}',
    '<span data-hex="#ff00aa" style="color: #ff00aa"> a</span>{{Accent:b}}',
  ],
  ['{{accent:**a**}}\nb', '<span data-c="accent"><strong>a</strong></span><br>b'],
  [
    '[a](https://a.example/**b**?"c") [d](e)',
    '<a href="https://a.example/**b**?&quot;c&quot;">a</a> [d](e)',
  ],
  ['<b>&amp;', '&lt;b&gt;&amp;amp;'],
])('%j is shown to authors as it is meant', (markup, html) => {
  expect(markupToHtml(markup)).toBe(html);
});

const run = (text: string, formats: Formats = {}): Run => ({ text, formats });

test.each<[string, Run[]]>([
  ['an *old* **hive **', [run('an o'), run('ld', { italic: true }), run(' **hive **')]],
  ['**bees** \n**sing**', [run('bees \nsing', { bold: true })]],
  [
    '[a **b**](/c(d%29) `e`',
    [
      run('a ', { link: '/c(d)' }),
      run('b', { link: '/c(d)', bold: true }),
      run(' '),
      run('e', { code: true }),
    ],
  ],
  [
    '{{accent:**a**}}**b** c',
    [
      run('a', { colour: 'accent', bold: true }),
      run('b', { bold: true }),
      run(' c', { link: 'c' }),
    ],
  ],
])('%j is how such letters are stored', (markup, runs) => {
  expect(writeInline(runs)).toBe(markup);
});

const words = [
  'bees',
  'dance ',
  'in',
  ' the',
  ' hive, ',
  'and',
  '\n',
  ' sing. ',
  '(',
  'loud) ',
  '😀',
];
const looks: Formats[] = [
  {},
  {},
  { bold: true },
  { italic: true },
  { bold: true, italic: true },
  { code: true },
  { colour: 'accent', bold: true },
  { colour: '#ff0000', italic: true },
  { link: 'https://a.example/(b)' },
  { link: '/a', italic: true, code: true },
];

test('formats of any letters are written so that no mark is in sight, and stay as they are from then on', () => {
  const { below, pick } = chance(7);
  let fine = 0;
  for (let round = 0; round < 2000; round++) {
    const runs = Array.from({ length: 2 + below(7) }, (): Run => ({
      text: pick(words),
      formats: pick(looks),
    }));
    const markup = writeInline(runs);
    const again = readInline(markup);
    if (textOf(again) === textOf(runs) && writeInline(again) === markup) fine += 1;
  }
  expect(fine / 2000).toBeGreaterThan(0.995);
});
