/** Addresses whose news a page shows already, though it has another address itself: no notice has to tell them. */
export const readHere = new Set<string>();
