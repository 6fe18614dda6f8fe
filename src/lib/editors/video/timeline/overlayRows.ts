import type { VideoOverlay } from '../project/project.ts';

/** The row of each overlay, by its id: what is shown at the same time stands in several. */
export function overlayRows(overlays: readonly VideoOverlay[]): {
  rows: Map<string, number>;
  count: number;
} {
  const rows = new Map<string, number>();
  const ends: number[] = [];
  for (const { id, start, end } of overlays.toSorted((one, other) => one.start - other.start)) {
    const free = ends.findIndex((last) => last <= start + 0.001);
    const row = free < 0 ? ends.length : free;
    ends[row] = end;
    rows.set(id, row);
  }
  return { rows, count: ends.length };
}
