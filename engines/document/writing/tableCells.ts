import type { XmlElement } from '../../office/xmlNodes.ts';

export interface Column {
  id: string;
  gone: boolean;
  /** Its number in the file; -1 for a new one. */
  place: number;
}

/** A cell of the file, over the columns that it covers there. */
export interface Base {
  cell: XmlElement;
  from: number;
  span: number;
}

/** A cell over the columns of a table as they are now. */
export interface Over {
  base?: Base;
  /** The new column for which it was made. */
  column?: string;
  /** The cell beside it in the file, which a new one is like. */
  near?: Base | undefined;
  from: number;
  span: number;
}

/**
 * The cells of a row. A new column widens a cell that covers both sides of its place, and makes a new one between two. In
 * a new table each column has its cell.
 */
export function cellsOver(
  columns: readonly Column[],
  bases: readonly Base[] = [],
): { before: number; cells: Over[]; after: number } {
  const cells: Over[] = [];
  const known = new Map<Base, Over>();
  const baseAt = (place: number) =>
    bases.find(({ from, span }) => place >= from && place < from + span);
  let [before, after, from, last] = [0, 0, 0, -1];
  const widen = (base: Base | undefined) => {
    const over = base && known.get(base);
    if (over) {
      over.span += 1;
    } else if (base) {
      const first = { base, from, span: 1 };
      known.set(base, first);
      cells.push(first);
    } else if (cells.length > 0) {
      after += 1;
    } else {
      before += 1;
    }
  };
  for (const { id, gone, place } of columns) {
    if (place >= 0) last = place;
    if (gone) continue;
    const [left, right] = [baseAt(last), baseAt(last + 1)];
    if (place >= 0) widen(left);
    else if (bases.length > 0 && left === right) widen(left);
    else cells.push({ column: id, near: left ?? right, from, span: 1 });
    from += 1;
  }
  return { before, cells, after };
}
