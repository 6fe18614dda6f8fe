import type { FlowProps } from '../flow/blocks.ts';

type Items = FlowProps<'sorting'>['items'];

/** Two places with what stands there changed over. Whoever names a place that isn't there changes nothing. */
export function swapped(order: readonly number[], one: number, other: number): readonly number[] {
  const [first, second] = [order[one], order[other]];
  if (first === undefined || second === undefined || one === other) return order;
  return order.with(one, second).with(other, first);
}

/** Items that say the same can stand for each other. */
export const rightPlaces = (items: Items, order: readonly number[]): boolean[] =>
  items.map(({ text }, place) => items[order[place] ?? -1]?.text === text);

/** The category that each item was put in, by its place in the list. */
export type Assignment = ReadonlyMap<number, string>;

export const rightGroups = (items: Items, assignment: Assignment): boolean[] =>
  items.map(({ correctGroup }, item) => assignment.get(item) === correctGroup);

export const assignmentByText = (items: Items, assignment: Assignment): Record<string, string> =>
  Object.fromEntries(
    [...assignment]
      .toSorted(([one], [other]) => one - other)
      .map(([item, category]) => [items[item]?.text || `${item}`, category]),
  );
