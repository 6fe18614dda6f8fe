import { expect, test } from 'vitest';
import { searchHref } from './searchHref.ts';

test.each([
  ['ada & co', ['start'], '/threads?kind=note&q=ada+%26+co'],
  ['', ['start', 'kind'], '/threads'],
  ['ada', [], '/threads?kind=note&start=40&q=ada'],
])('the query "%s", without %j, leads to %s', (query, reset, href) => {
  const url = new URL('https://example.org/threads?kind=note&q=old&start=40&/archive=');
  expect(searchHref(url, 'q', query, reset).split(/[?&]/).toSorted()).toEqual(
    href.split(/[?&]/).toSorted(),
  );
});
