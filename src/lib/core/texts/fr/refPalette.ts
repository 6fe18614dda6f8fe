/** What the composer offers after an “@”. */
export const refPalette = {
  anchor: 'Raccourci',
  noSlide: 'Aucune diapositive',
} as const;
