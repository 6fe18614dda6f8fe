import { expect, it } from 'vitest';
import { splitTakes, type TakeBounds } from './splitTakes.ts';

/** Packets of ten samples each. */
const split = (packets: number, bounds: TakeBounds) => {
  const items = Array.from({ length: packets }, (_, index) => index);
  const { takes, rest } = splitTakes(items, Array<number>(packets).fill(10), bounds);
  return [...takes.map((take) => take.items.length), rest.length];
};

it.each<[string, TakeBounds, number[]]>([
  ['at the bound when nobody listens for quiet moments', { bound: 25 }, [3, 3, 3, 1]],
  ['at the next quiet moment', { bound: 30, ceiling: 90, quiet: [42] }, [5, 5]],
  ['at the ceiling when nobody pauses', { bound: 30, ceiling: 60, quiet: [] }, [6, 4]],
  ['not for a pause before the bound', { bound: 30, ceiling: 90, quiet: [29] }, [9, 1]],
  ['with a quiet moment that is the bound itself', { bound: 30, ceiling: 90, quiet: [30] }, [3, 7]],
])('cuts %s', (_, bounds, lengths) => expect(split(10, bounds)).toEqual(lengths));

it('refuses bounds that make no sense', () => {
  expect(() => split(1, { bound: 0 })).toThrow("a take's bound is a positive number of samples");
  expect(() => split(1, { bound: 9, ceiling: 8 })).toThrow('never under its bound');
  expect(() => splitTakes([1], [], { bound: 1 })).toThrow('how many samples it decodes to');
});
