import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, valueOf, W, wholeNumber } from '../file/names.ts';
import { inside } from '../text/blocks.ts';
import type { Nodes } from '../text/nodes.ts';

export interface Cell {
  node: XmlElement;
  /** Where it begins, and how many rows and columns it covers. */
  row: number;
  column: number;
  rows: number;
  columns: number;
}

export interface Grid {
  rows: readonly XmlElement[];
  columns: number;
  /** Row by row. What others cover is left out. */
  cells: readonly Cell[];
}

export function gridOf(nodes: Nodes, table: XmlElement): Grid {
  const rows = Array.from(inside(nodes, table), ({ node }) => node).filter((node) =>
    node.is(W, 'tr'),
  );
  const cells: Cell[] = [];
  /** The cells that may go on in the next row, by their columns. */
  let above = new Map<number, Cell>();
  let columns = 0;
  for (const [row, node] of rows.entries()) {
    const next = new Map<number, Cell>();
    let column = wholeNumber(valueOf(nodes.properties(node), 'gridBefore')) ?? 0;
    for (const { node: cell } of inside(nodes, node)) {
      if (!cell.is(W, 'tc')) continue;
      const properties = nodes.properties(cell);
      const span = Math.max(1, wholeNumber(valueOf(properties, 'gridSpan')) ?? 1);
      const merge = childOf(properties, 'vMerge');
      const upper = merge && attribute(merge, 'val') !== 'restart' ? above.get(column) : undefined;
      const own = upper ?? { node: cell, row, column, rows: 0, columns: span };
      own.rows += 1;
      if (!upper) cells.push(own);
      if (merge) next.set(column, own);
      column += span;
    }
    columns = Math.max(columns, column);
    above = next;
  }
  return { rows, columns, cells };
}

const places = new WeakMap<Grid, ReadonlyMap<number, Cell>>();
const placeOf = (row: number, column: number) => row * 16_384 + column;

/** The cell at a place, also where another place of it is named. */
export function cellAt(grid: Grid, row: number, column: number): Cell | undefined {
  let known = places.get(grid);
  if (!known) places.set(grid, (known = placesIn(grid)));
  return known.get(placeOf(row, column));
}

function placesIn({ cells }: Grid): ReadonlyMap<number, Cell> {
  const found = new Map<number, Cell>();
  for (const cell of cells) {
    for (let { row } = cell; row < cell.row + cell.rows; row += 1) {
      for (let { column } = cell; column < cell.column + cell.columns; column += 1) {
        if (!found.has(placeOf(row, column))) found.set(placeOf(row, column), cell);
      }
    }
  }
  return found;
}
