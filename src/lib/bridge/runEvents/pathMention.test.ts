import { expect, it } from 'vitest';
import { pathMentionOf } from './pathMention.ts';

it.each([
  ['Reads src/lib/main.ts:12-40 again', { path: 'src/lib/main.ts', line: 12, lineEnd: 40 }],
  ['Reads /notes/a.md:3-EOF', { path: '/notes/a.md', line: 3 }],
  ['Writes report.md', null],
  ['Opens https://example.org/a/b.html', null],
  ['Saves https://example.org/a.pdf as files/a.pdf', { path: 'files/a.pdf' }],
])('finds the file in "%s"', (text, mention) => {
  expect(pathMentionOf(text)).toEqual(mention);
});

it.each(['a/', 'a', 'a.'])('is quick with a long text of "%s" that names no file', (part) => {
  const start = performance.now();
  expect(pathMentionOf(part.repeat(50_000))).toBeNull();
  expect(performance.now() - start).toBeLessThan(5_000);
});
