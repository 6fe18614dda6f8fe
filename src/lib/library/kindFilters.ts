import { readKinds } from '#lib/area/kinds.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

interface KindFilter {
  /** A kind, or "all". */
  value: string;
  key: PlainTextKey;
}

/** What a list can be narrowed to, in the order in which it is offered. */
export let KIND_FILTERS: readonly KindFilter[] = [];

readKinds((kinds) => {
  const own = kinds
    .flatMap(({ kind, filter }) => (filter ? { value: kind, ...filter } : []))
    .toSorted(({ place: one = Infinity }, { place: other = Infinity }) => one - other);
  KIND_FILTERS = [
    { value: 'all', key: 'artifacts.filterAll' },
    ...own.map(({ value, labelKey: key }) => ({ value, key })),
  ];
});

/** The kind that an address asks for; null for all, and for what is no filter. */
export function kindFilterOf(value: string | null): string | null {
  const isFilter = value !== 'all' && KIND_FILTERS.some((filter) => filter.value === value);
  return isFilter ? value : null;
}
