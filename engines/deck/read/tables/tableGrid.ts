import type { XmlElement } from '../../../office/xmlNodes.ts';
import { elementsOf, isOn, numberOf, partOf } from '../names.ts';

export type Side = 'l' | 't' | 'r' | 'b';

/** Rows and columns from the first to the last. */
export interface Area {
  row: number;
  column: number;
  lastRow: number;
  lastColumn: number;
}

export interface TableGrid {
  widths: number[];
  /** As the file gives them; rows with more text are higher. */
  heights: number[];
  /** Those that are covered by others included, as files write them. */
  cells: XmlElement[][];
}

export function tableGrid(table: XmlElement): TableGrid {
  const rows = elementsOf(table).filter(({ local }) => local === 'tr');
  const widths = elementsOf(partOf(table, 'tblGrid')).map((one) => numberOf(one.get('w')) ?? 0);
  return {
    widths,
    heights: rows.map((row) => numberOf(row.get('h')) ?? 0),
    cells: rows.map((row) =>
      elementsOf(row)
        .filter(({ local }) => local === 'tc')
        .slice(0, widths.length),
    ),
  };
}

export const isCovered = (cell: XmlElement) => isOn(cell.get('hMerge')) || isOn(cell.get('vMerge'));

/** What a cell covers, which never is more than the table has. */
export function areaOf(
  cell: XmlElement,
  row: number,
  column: number,
  { widths, heights }: TableGrid,
): Area {
  const last = (from: number, span: string, count: number) =>
    Math.min(from + Math.max(numberOf(cell.get(span)) ?? 1, 1), count) - 1;
  return {
    row,
    column,
    lastRow: last(row, 'rowSpan', heights.length),
    lastColumn: last(column, 'gridSpan', widths.length),
  };
}
