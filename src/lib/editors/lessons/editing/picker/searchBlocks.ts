import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import type { BlockGroup, OfferedBlock } from '../blocks/offeredBlocks.ts';

/** The place of a group in the catalogue, or all of them. */
export type Category = number | 'all';

export interface FoundBlocks {
  shown: readonly OfferedBlock[];
  /** How many fit in each group, whatever category is chosen. */
  counts: readonly number[];
}

/** By any part of a name or of what a block is for, whether or not somebody types accents. */
export function searchBlocks(
  groups: readonly BlockGroup[],
  query: string,
  category: Category,
): FoundBlocks {
  const asked = foldDiacritics(query.trim());
  const found = groups.map(({ items }) =>
    items.filter(({ label, hint }) => foldDiacritics(`${label} ${hint}`).includes(asked)),
  );
  return {
    shown: category === 'all' ? found.flat() : (found[category] ?? []),
    counts: found.map(({ length }) => length),
  };
}
