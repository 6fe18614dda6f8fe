import { matchItems } from '@dovrane/engines/lessons/together/matchItems.ts';

/**
 * Names the items of one list. Each keeps its name, and so the field in which somebody writes, whatever others add, move and
 * delete around it.
 */
export function itemKeys(): (items: readonly unknown[]) => readonly number[] {
  let before: readonly unknown[] = [];
  let keys: readonly number[] = [];
  let count = 0;
  return (items) => {
    const known = keys;
    keys = matchItems(before, items).map((at) => known[at ?? -1] ?? (count += 1));
    before = items;
    return keys;
  };
}
