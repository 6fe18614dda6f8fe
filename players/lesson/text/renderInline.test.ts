import { expect, test } from 'vitest';
import { renderInline } from './renderInline.ts';

const code = (words: string) => `<code class="dv-code">${words}</code>`;
const link = (href: string, words: string) =>
  `<a class="dv-link" href="${href}" target="_blank" rel="noopener noreferrer">${words}</a>`;
const sources = (...numbers: readonly number[]) =>
  `<sup class="dv-sources">[${numbers.map((n) => `<a href="#source-${n}">${n}</a>`).join(', ')}]</sup>`;

test.each([
  ['plain "words"\nand a line', 'plain "words"<br>and a line'],
  [
    'a < b && <img src=x onerror=alert(1)>',
    'a &lt; b &amp;&amp; &lt;img src=x onerror=alert(1)&gt;',
  ],
  [
    '**bold** and __bold__, *it* and _it_',
    '<strong>bold</strong> and <strong>bold</strong>, <em>it</em> and <em>it</em>',
  ],
  ['***both***', '<strong><em>both</em></strong>'],
  ['snake_case_words', 'snake<em>case</em>words'],
  ['2 * 3 * 4, 2 ** 3 ** 4', '2 * 3 * 4, 2 ** 3 ** 4'],
  ['Name: ______ Date: ______', 'Name: ______ Date: ______'],
  ['not **over\nlines**', 'not **over<br>lines**'],
  ['{{ #FF00Aa : red}}', '<span style="color:#ff00aa"> red</span>'],
  ['{{chart-2:two\nlines}}', '<span data-c="chart-2">two<br>lines</span>'],
  [
    '{{Accent:a}} {{accent}} {{abcdefghijklmnopqrstuv:a}}',
    '{{Accent:a}} {{accent}} {{abcdefghijklmnopqrstuv:a}}',
  ],
  ['`*a* <b> [1]`', code('<em>a</em> &lt;b&gt; [1]')],
  ['`[a](b)`', code('[a](b)')],
  [
    '[a & b](https://a.example/a_b_c?d=1&e="2")',
    link('https://a.example/a_b_c?d=1&amp;e=&quot;2&quot;', 'a &amp; b'),
  ],
  ['_[`a`](a_b)_', `<em>${link('a_b', code('a'))}</em>`],
  ['[a](`b`)', `[a](${code('b')})`],
  ['[up](#source-1)', '<a class="dv-link" href="#source-1">up</a>'],
  [
    '[run](javascript:alert`1`) [run](java\u0001script:alert) [*run*](data:text/html,a)',
    `[run](javascript:alert${code('1')}) run <em>run</em>`,
  ],
  [
    '[1] and (see [2 , 3]), a[4], [5](x)',
    `${sources(1)} and (see ${sources(2, 3)}), a[4], ${link('x', '5')}`,
  ],
  ['[1], then [words](x)', `${sources(1)}, then ${link('x', 'words')}`],
  ['[1][2]', `${sources(1)}[2]`],
  ['\uFDD07\uFDD1 \u0000a\r\nb', '7 a<br>b'],
])('%j is drawn as it is meant', (text, markup) => {
  expect(renderInline(text)).toBe(markup);
});

test('what is no text says nothing', () => {
  expect([7, null, undefined, { text: 'a' }].map(renderInline)).toEqual(['', '', '', '']);
});
