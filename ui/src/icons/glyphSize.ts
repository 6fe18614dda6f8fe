/** The box of a glyph by the place where it stands: 12, 14, 16 and 20 px. */
export const GLYPH_SIZE = {
  meta: 'size-3',
  text: 'size-3.5',
  act: 'size-4',
  head: 'size-5',
} as const;
