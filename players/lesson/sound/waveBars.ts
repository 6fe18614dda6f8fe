/** How high each bar is, as a share of the whole. Without a sound to look into they are always the same. */
export function waveBars(bars: number, levels?: Uint8Array): number[] {
  const step = levels ? Math.floor(levels.length / bars) : 0;
  return Array.from({ length: bars }, (_, at) =>
    levels ? (levels[at * step] ?? 0) / 255 : 0.15 + 0.05 * Math.sin(at * 0.5),
  );
}
