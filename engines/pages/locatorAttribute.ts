/** In it, the start tags of a page in its frame say where they stand in the file. */
export const LOCATOR_ATTRIBUTE = 'data-dv-at';
