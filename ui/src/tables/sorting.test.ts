import { expect, test } from 'vitest';
import { orderOf, sortHref, type SortColumn } from './sorting.ts';

const date: SortColumn = { value: 'date', initial: 'desc', fallback: true };
const name: SortColumn = { value: 'name', initial: 'asc', fallback: false };

test.each<[string, SortColumn, string | undefined, string]>([
  ['', date, 'desc', '/drive?order=asc'],
  ['?order=asc', date, 'asc', '/drive'],
  ['?sort=name', date, undefined, '/drive'],
  ['?q=a&start=50&order=asc&/move=1', name, undefined, '/drive?q=a&sort=name'],
  ['?sort=name', name, 'asc', '/drive?sort=name&order=desc'],
  ['?sort=name&order=desc', name, 'desc', '/drive?sort=name'],
  ['?sort=name&order=up', name, 'asc', '/drive?sort=name&order=desc'],
])('at "%s" the column %o sorts %s and leads to %s', (query, column, order, href) => {
  const url = new URL(`https://dovrane.example/drive${query}`);
  expect(orderOf(url, column)).toBe(order);
  expect(sortHref(url, column, ['start'])).toBe(href);
});
