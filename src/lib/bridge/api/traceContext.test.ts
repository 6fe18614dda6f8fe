import { expect, test } from 'vitest';
import { newTraceparent, parseTraceparent } from './traceContext.ts';

const trace = 'a1'.repeat(16);
const parent = 'b2'.repeat(8);

test.each([
  [`00-${trace}-${parent}-01`, true],
  [`01-${trace}-${parent}-00-more`, true],
  [`00-${trace}-${parent}-01-more`, false],
  [`01-${trace}-${parent}-00x`, false],
  [`ff-${trace}-${parent}-01`, false],
  [`00-${trace.toUpperCase()}-${parent}-01`, false],
  [`00-${'0'.repeat(32)}-${parent}-01`, false],
  [`00-${trace}-${'0'.repeat(16)}-01`, false],
  [undefined, false],
])('%s', (value, accepted) => {
  const context = parseTraceparent(value);
  expect(context !== undefined).toBe(accepted);
  if (context) expect(context).toMatchObject({ traceId: trace, parentId: parent });
});

test('a written context can be read', () => {
  expect(parseTraceparent(newTraceparent())?.flags).toBe('01');
});
