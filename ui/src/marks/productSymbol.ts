/** Stands for the product's own symbol where a product record names its glyph. */
export const DOVRANE_SYMBOL = 'dovrane-symbol';
