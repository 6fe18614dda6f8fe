import { expect, test } from 'vitest';
import { itemKeys } from './itemKeys.ts';

const [x, y, z] = [{ text: 'x' }, { text: 'y' }, { text: 'z' }];

test.each([
  ['written in', [x, y], [x, { text: 'yes' }], [1, 2]],
  ['one comes first', [x, y], [z, x, y], [3, 1, 2]],
  ['one goes while another is written in', [x, y, z], [y, { text: 'zoo' }], [2, 3]],
  ['moved', [x, y, z], [z, x, y], [3, 1, 2]],
  ['rows of cells', [['a', 'b'], ['']], [['a', 'bc'], ['']], [1, 2]],
  ['one of several equal ones is written in', ['', '', ''], ['', 'x', ''], [1, 2, 3]],
  ['by id', [{ id: 'a' }, { id: 'b' }], [{ id: 'b', text: 'new' }, { id: 'a' }], [2, 1]],
  [
    'copied with its id',
    [{ id: 'a' }, { id: 'a' }],
    [{ id: 'a' }, { id: 'a', text: 'new' }],
    [1, 2],
  ],
])('items keep their names: %s', (_, before, after, keys) => {
  const keysOf = itemKeys();
  keysOf(before);
  expect(keysOf(after)).toEqual(keys);
});
