import { expect, test } from 'vitest';
import { importsInCircles } from './circles.mjs';

const none: string[] = [];

test.each([
  ['two folders that use each other', ['a/x → b/x', 'b/y → a/y'], ['a → b', 'b → a']],
  ['deep below each', ['a/one/x → b/one/x', 'b/two/x → a/two/x'], ['a → b', 'b → a']],
  ['by way of a third', ['a/x → b/x', 'b/x → c/x', 'c/x → a/y'], ['a → b', 'b → c', 'c → a']],
  ['inside one folder', ['r/a/x → r/b/x', 'r/b/x → r/a/y'], ['r/a → r/b', 'r/b → r/a']],
  ['a folder and what it holds', ['a/x → a/b/x', 'a/b/x → a/y'], none],
  ['one way only, and what hangs on it', ['a/x → b/x', 'b/x → c/x', 'a/x → c/y'], none],
  [
    'folders beside a circle',
    ['a/x → b/x', 'b/x → a/x', 'z/x → a/x', 'b/x → y/x'],
    ['a → b', 'b → a'],
  ],
])('%s', (_case, imports, expected) => {
  const found = importsInCircles(
    imports.map((line) => {
      const [from = '', to = ''] = line.split(' → ');
      return { from, to };
    }),
  );
  expect(found.map(({ user, used }) => `${user} → ${used}`)).toEqual(expected);
});
