import * as v from 'valibot';
import { expect, test } from 'vitest';
import { coercedDate, coercedNumber, httpsUrlSchema } from './schemas.ts';

test.each([
  ['a number', coercedNumber(), ['12', 12], ['x', null, [1]]],
  ['a date', coercedDate(), ['2025-03-05T14:07Z', 1741183620000], ['soon', null, {}]],
  [
    'an https address',
    httpsUrlSchema,
    ['https://a.example/x'],
    ['http://a.example', 'not an address', `https://a.example/${'x'.repeat(2048)}`],
  ],
])('%s is told from what is none', (_, schema, right, wrong) => {
  expect(right.map((value) => v.is(schema, value))).toEqual(right.map(() => true));
  expect(wrong.map((value) => v.is(schema, value))).toEqual(wrong.map(() => false));
});
