/*
 * Compares whole strings of markup, so that escaping, attributes and the line breaks between
 * blocks are all fixed.
 */
import { expect, test } from 'vitest';
import { markupOf } from './markup.ts';

// Of the three links only the `https` one keeps its address; the relative and the script one leave
// just their words, `e` and `g`.
test.each([
  [
    '# A\n\n*b* **c** `<d>`  \ne',
    '<h1>A</h1>\n<p><em>b</em> <strong>c</strong> <code>&lt;d&gt;</code><br>e</p>',
  ],
  ['3. a\n   - [x] b', '<ol start="3"><li>a<ul><li>☑ b</li></ul></li></ol>'],
  [
    '|a|\n|-:|\n|b|',
    '<table border="1"><tr><th align="right">a</th></tr><tr><td align="right">b</td></tr></table>',
  ],
  [
    '[a](https://b.example/?"c&d) [e](f.md) [g](javascript:h())',
    '<p><a href="https://b.example/?&quot;c&amp;d">a</a> e g</p>',
  ],
  ['<img src=x onerror=a()>', '<p>&lt;img src=x onerror=a()&gt;</p>'],
])('%j leaves with its looks, and nothing in it runs', (markdown, markup) => {
  expect(markupOf(markdown)).toBe(markup);
});
