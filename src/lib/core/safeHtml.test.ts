import { expect, test } from 'vitest';
import { safeHref } from './safeHtml.ts';

test.each([
  [' /library?q=a&b ', '/library?q=a&amp;b'],
  ["/notes/it's", '/notes/it&#39;s'],
  ['//example.org', '#'],
  ['/a b', '#'],
  ['notes.md', '#'],
  ['', '#'],
  ['javascript:alert(1)', '#'],
  ['/auth/logout', '#'],
  ['mailto:ada@example.org?subject="`', 'mailto:ada@example.org?subject=&quot;&#96;'],
  ['HTTPS://Example.org/ä', 'https://example.org/%C3%A4'],
])('the address %j becomes %j', (address, href) => {
  expect(safeHref(address)).toBe(href);
});
