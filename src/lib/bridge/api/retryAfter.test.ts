import { expect, it } from 'vitest';
import { parseRetryAfter } from './retryAfter.ts';

const now = Date.parse('2027-03-01T10:00:00Z');

it.each([
  [null, null],
  ['', null],
  [' 12 ', 12_000],
  ['Mon, 01 Mar 2027 10:00:30 GMT', 30_000],
  ['Mon, 01 Mar 2027 09:00:00 GMT', 0],
  ['soon', null],
])('parseRetryAfter(%j) is %j', (header, wait) => {
  expect(parseRetryAfter(header, now)).toBe(wait);
});
