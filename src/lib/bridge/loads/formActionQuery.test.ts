/*
 * Checks that `/save` ends the query in place of an earlier action, and that listed empty fields
 * lose their equals sign.
 */
import { expect, test } from 'vitest';
import { formActionQuery } from './formActionQuery.ts';

test.each([
  ['?a=1&/old=', [], '?a=1&/save'],
  ['', [], '?/save'],
  ['?b=', ['b'], '?b&/save'],
  ['?b=&c=two words', ['c'], '?b=&c=two+words&/save'],
])('%s', (query, bareKeys, expected) => {
  expect(formActionQuery(`http://localhost/x${query}`, 'save', bareKeys)).toBe(expected);
});
