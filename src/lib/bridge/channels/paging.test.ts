import { expect, test } from 'vitest';
import { nextCursorOf } from './paging.ts';

test.each([
  [null, null],
  ['', null],
  ['</v1/threads?after=c1>; rel="next"', 'c1'],
  ['</v1/threads?after=c1>; rel="prev", </v1/threads?limit=2&after=c2>; REL = next', 'c2'],
  ['<https://service/a,b?after=c3>; title="a, b"; rel=next', 'c3'],
  ['</v1/threads?after=c4>; title="x, </y>"; rel="prev"', null],
  ['</v1/threads?after=>; rel=next, </v1/threads?after=c5>; rel=next', 'c5'],
  ['</v1/threads?after=c6>; rel="nextish"', null],
  ['<http://:>; rel=next, </v1/threads?after=c7>; rel=next', null],
  ['; rel=next', null],
])('%s leads to %s', (link, cursor) => {
  expect(nextCursorOf(link)).toBe(cursor);
});
