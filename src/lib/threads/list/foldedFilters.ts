/** Filters that a narrow page keeps in a sheet, and the button that opens it there. */
export const FOLDED_FILTERS = 'max-[34.0625rem]:hidden';
export const FILTERS_OPENER = 'min-[34.0625rem]:hidden';
