/** One choice of a filter; `run` makes it. */
export interface FilterOption {
  label: string;
  count?: number | undefined;
  active: boolean;
  disabled?: boolean;
  run: () => void;
}

export interface FilterGroup {
  title: string;
  /** Its options are many, or not known beforehand: they stand in a menu. */
  open?: boolean;
  options: readonly FilterOption[];
}

interface SearchLabels {
  placeholder: string;
  label?: string;
}

/** The search goes into a member of the address, or at once to whoever holds its text. */
export type FilterSearch = SearchLabels &
  (
    | { param: string | true; reset?: readonly string[] }
    | { value: string; set: (text: string) => void }
  );

export interface Filters {
  search?: FilterSearch;
  groups: readonly FilterGroup[];
}
