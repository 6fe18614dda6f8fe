/** Lists of numbers that belong together in twos or threes, as small files hold them. */
export function groupsOf(list: readonly number[], size: number): number[][] {
  return Array.from({ length: Math.floor(list.length / size) }, (_, at) =>
    list.slice(at * size, (at + 1) * size),
  );
}

/** Glyph, class, glyph, class, …, and whatever else goes by glyphs. */
export function classesOf(list: readonly number[]): Map<number, number> {
  return new Map(groupsOf(list, 2).map(([glyph = 0, value = 0]) => [glyph, value]));
}
