import { expect, test } from 'vitest';
import { knowledgeLimitOf, knowledgePageHref, knowledgeQueryOf } from './knowledgeQuery.ts';

const plain = { q: null, state: null, sort: 'updated', order: 'desc', start: 0 };

test.each([
  ['', plain],
  ['q=%20%20&state=archived&sort=size&order=up&start=-3', plain],
  ['start=x', plain],
  ['start=250', { ...plain, start: 100 }],
  [`q=%20${'a'.repeat(300)}&state=failed`, { ...plain, q: 'a'.repeat(200), state: 'failed' }],
  ['sort=name', { ...plain, sort: 'name', order: 'asc' }],
  ['sort=name&order=desc', { ...plain, sort: 'name', order: 'desc' }],
])('the address "%s" asks for %o', (search, query) => {
  expect(knowledgeQueryOf(new URLSearchParams(search))).toEqual(query);
});

test('an address says only what is not usual, and begins anew after every change', () => {
  const query = knowledgeQueryOf(new URLSearchParams('q=bus&sort=name&start=50'));
  expect(knowledgeLimitOf(query)).toBe(75);
  expect(knowledgePageHref(query, {})).toBe('/knowledge?q=bus&sort=name');
  expect(knowledgePageHref(query, { order: 'desc', start: 25 })).toBe(
    '/knowledge?q=bus&sort=name&order=desc&start=25',
  );
  expect(knowledgePageHref(query, { q: null, sort: 'updated', order: 'desc' })).toBe('/knowledge');
});
