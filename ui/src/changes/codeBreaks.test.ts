/*
 * Pins that a break follows a separator, but comes neither before a newline nor at the end.
 */
import { expect, test } from 'vitest';
import { codeBreaks } from './codeBreaks.ts';

test.each([
  ['src/lib/core/', ['src/', 'lib/', 'core/']],
  ['ada@example.org?a_b=1', ['ada@', 'example.org?', 'a_', 'b=', '1']],
  ['a/\nb', ['a/\nb']],
  ['plain', ['plain']],
])('%j may break between %j', (text, pieces) => {
  expect(codeBreaks(text)).toEqual(pieces);
});
