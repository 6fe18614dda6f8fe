import { expect, test } from 'vitest';
import { linkEnd } from './linkEnd.ts';

test.each([
  ['7', '2031-05-15T10:00:00.000Z'],
  ['7 days', '2031-05-15T10:00:00.000Z'],
  ['2.5', '2031-05-10T10:00:00.000Z'],
  ['0', null],
  ['-2', null],
  ['', null],
])('a link that is to last "%s" days ends %s', (days, end) => {
  expect(linkEnd(days, Date.UTC(2031, 4, 8, 10))).toBe(end);
});
