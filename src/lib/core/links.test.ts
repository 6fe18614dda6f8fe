import { expect, test } from 'vitest';
import { sameOriginPath } from './links.ts';
import { readsSources, sourcesToggleHref } from './listLinks.ts';

const origin = 'https://dovrane.example';

test.each([
  [`${origin}/library?q=a#b`, '/library?q=a#b'],
  ['/thread/1', '/thread/1'],
  ['//evil.example/x', null],
  ['https://dovrane.example.evil.example/', null],
  ['/li\nbrary', null],
  [`blob:${origin}/1`, null],
  ['javascript:alert(1)', null],
  ['', null],
])('the address %j leads to %s on this origin', (address, path) => {
  expect(sameOriginPath(address, origin)).toBe(path);
});

test('sources are shown by the address alone', () => {
  const page = new URL('/thread/1?view=detailed#end', origin);
  const shown = sourcesToggleHref(page, true);
  expect(shown).toBe('/thread/1?view=detailed&sources=1');
  expect(readsSources(new URL(shown, origin))).toBe(true);
  expect(sourcesToggleHref(new URL('/x?sources=1', origin), false)).toBe('/x');
});
