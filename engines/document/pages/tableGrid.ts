import type { TableRecord } from '../records.ts';
import { pixels } from './content.ts';
import type { LaidCell } from './laid.ts';

/** How far down a cell's content begins, for cells that stand lower than at the top. */
export function cellShift({ record, y0, y1, height }: LaidCell): number {
  const [, top, , bottom] = record.pad;
  const free = Math.max(0, y1 - y0 - pixels(top) - pixels(bottom) - height);
  return record.va === 1 ? Math.floor(free / 2) : record.va === 2 ? free : 0;
}

/** Columns that say nothing share the room; those of a table that is as wide as its room grow with it. */
export function columnEdges({ cols, share }: TableRecord, room: number): number[] {
  const widths = cols.map(pixels);
  const sum = widths.reduce((total, width) => total + width, 0);
  const factor = sum === 0 ? 0 : share ? (room * share) / sum : sum > room * 1.5 ? room / sum : 1;
  const edges = [0];
  for (const width of widths) {
    const own = sum === 0 ? room / widths.length : width * factor;
    edges.push((edges.at(-1) ?? 0) + own);
  }
  return edges;
}

/** Columns give way in proportion, down to what each needs least. What is still wider than the room is scrolled. */
export function narrowEdges(record: TableRecord, room: number, least: readonly number[]): number[] {
  const wide = columnEdges(record, room);
  const widths = least.map((_, at) => (wide[at + 1] ?? 0) - (wide[at] ?? 0));
  const isTight = new Set<number>();
  let factor = 1;
  for (let from = -1; from < isTight.size;) {
    from = isTight.size;
    const sum = (isOf: boolean, values: readonly number[]) =>
      values.reduce((total, value, at) => (isTight.has(at) === isOf ? total + value : total), 0);
    factor = Math.min(1, Math.max(0, room - sum(true, least)) / (sum(false, widths) || 1));
    for (const [at, width] of widths.entries()) {
      if (width * factor < (least[at] ?? 0)) isTight.add(at);
    }
  }
  const edges = [0];
  for (const [at, width] of widths.entries()) {
    const own = isTight.has(at) ? (least[at] ?? 0) : width * factor;
    edges.push((edges.at(-1) ?? 0) + own);
  }
  return edges;
}

/** Each row is as high as its cells need; those that cover several rows let the last one grow. */
export function rowHeights({ rows }: TableRecord, cells: readonly LaidCell[]): number[] {
  const heights = rows.map(({ h }) => pixels(h));
  const needs = ({ height, record }: LaidCell) =>
    height + pixels(record.pad[1]) + pixels(record.pad[3]);
  for (const cell of cells.toSorted((a, b) => a.record.rs - b.record.rs)) {
    const { r, rs } = cell.record;
    const last = r + rs - 1;
    if (rows[last]?.exact) continue;
    const above = heights.slice(r, last).reduce((sum, height) => sum + height, 0);
    heights[last] = Math.max(heights[last] ?? 0, needs(cell) - above);
  }
  return heights;
}
