import { expect, test } from 'vitest';
import { arrive, begin } from './frameGenerations.ts';

test('the last page that is there stays until the newest has come', () => {
  const first = [{ generation: '0', ready: true }];
  const twice = begin(begin(first, '1'), '2');
  expect(twice).toEqual([...first, { generation: '2', ready: false }]);
  expect(arrive(twice, '1', '2')).toBe(twice);
  expect(arrive(twice, '2', '2')).toEqual([{ generation: '2', ready: true }]);
});
