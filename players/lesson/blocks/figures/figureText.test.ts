import { expect, test } from 'vitest';
import { formatFigureText } from './figureText.ts';

test.each([
  ['*a*, **b** and `c`', '<em>a</em>, <strong>b</strong> and <code>c</code>'],
  ['<b title="x">&', '&lt;b title=&quot;x&quot;&gt;&amp;'],
  ['2*3*4', '2*3*4'],
  ['`**a**`', '<code><strong>a</strong></code>'],
  [undefined, ''],
])('%j beside a figure', (text, markup) => {
  expect(formatFigureText(text)).toBe(markup);
});
