import { expect, it } from 'vitest';
import { matchesGlob } from './matchesGlob.ts';

it.each([
  ['**/*.md', ['a.md', 'a/b/c.md'], ['a.ts', 'a.md/b']],
  ['docs/**', ['docs/a.md', 'docs/a/b.md'], ['a/docs/b.md']],
  ['*.md', ['a.md', '.md'], ['a/b.md', 'a.md.bak']],
  ['a/**/b*c.txt', ['a/bc.txt', 'a/x/y/b-c-c.txt'], ['a/b.txt', 'b/bc.txt']],
  ['a+(1).txt', ['a+(1).txt'], ['aa1.txt']],
])('finds by "%s"', (pattern, found, others) => {
  expect([...found, ...others].filter((path) => matchesGlob(path, pattern))).toEqual(found);
});

it('is quick with patterns of many stars', () => {
  const start = performance.now();
  expect(matchesGlob('a'.repeat(200), '*a'.repeat(12) + '.md')).toBe(false);
  expect(matchesGlob('a/'.repeat(400) + 'a', '**/a/'.repeat(12) + 'b')).toBe(false);
  expect(performance.now() - start).toBeLessThan(5_000);
});
