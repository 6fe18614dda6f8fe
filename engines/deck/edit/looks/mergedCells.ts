import type { XmlElement } from '../../../office/xmlNodes.ts';
import { isOn, numberOf } from '../../read/names.ts';
import { type Area, areaOf, isCovered, tableGrid } from '../../read/tables/tableGrid.ts';
import { cellsOf, rowsOf } from './tableParts.ts';

export interface CellPlace {
  row: number;
  column: number;
}

/** The cells that cover others. */
export function mergedIn(table: XmlElement): Area[] {
  const grid = tableGrid(table);
  return grid.cells.flatMap((line, row) =>
    line.flatMap((cell, column) => {
      const area = areaOf(cell, row, column, grid);
      const isOne = area.lastRow === row && area.lastColumn === column;
      return isCovered(cell) || isOne ? [] : [area];
    }),
  );
}

const covers = (area: Area, { row, column }: CellPlace) =>
  area.row <= row && row <= area.lastRow && area.column <= column && column <= area.lastColumn;

/** What the cell that one sees at a place covers. */
export const areaAt = (table: XmlElement, cell: CellPlace): Area =>
  mergedIn(table).find((area) => covers(area, cell)) ?? {
    ...cell,
    lastRow: cell.row,
    lastColumn: cell.column,
  };

/** The one on that side, if both together are a rectangle. */
export function neighbourOf(
  table: XmlElement,
  cell: CellPlace,
  towards: 'right' | 'down',
): Area | undefined {
  const { row, column, lastRow, lastColumn } = areaAt(table, cell);
  const isRight = towards === 'right';
  const place = isRight ? { row, column: lastColumn + 1 } : { row: lastRow + 1, column };
  const line = rowsOf(table)[place.row];
  if (!line || !cellsOf(line)[place.column]) return undefined;
  const other = areaAt(table, place);
  const isFlush = isRight
    ? other.row === row && other.lastRow === lastRow
    : other.column === column && other.lastColumn === lastColumn;
  return isFlush ? other : undefined;
}

/** Says of every cell what it covers, or that it is covered; of areas within each other, the last one counts. */
export function setMerged(table: XmlElement, areas: readonly Area[]): void {
  for (const [row, line] of rowsOf(table).entries()) {
    for (const [column, cell] of cellsOf(line).entries()) {
      const area = areas.findLast((one) => covers(one, { row, column }));
      const [isTop, isLeft] = [area?.row === row, area?.column === column];
      const [rows, columns] = area
        ? [area.lastRow - area.row + 1, area.lastColumn - area.column + 1]
        : [1, 1];
      setSpan(cell, 'rowSpan', isTop ? rows : 1);
      setSpan(cell, 'gridSpan', isLeft ? columns : 1);
      setCovered(cell, 'hMerge', area !== undefined && !isLeft);
      setCovered(cell, 'vMerge', area !== undefined && !isTop);
    }
  }
}

function setSpan(cell: XmlElement, name: string, count: number): void {
  if ((numberOf(cell.get(name)) ?? 1) !== count) cell.set(name, count > 1 ? `${count}` : undefined);
}

function setCovered(cell: XmlElement, name: string, is: boolean): void {
  if (isOn(cell.get(name)) !== is) cell.set(name, is ? '1' : undefined);
}
