import type { XmlElement } from '../../../office/xmlNodes.ts';
import { numberOf } from '../../read/names.ts';
import type { TableAbilities } from '../records.ts';
import { areaAt, type CellPlace, mergedIn, neighbourOf, setMerged } from './mergedCells.ts';
import { emptyCell, emptyRow, newColumn } from './newCells.ts';
import { cellsOf, columnsOf, fitFrame, rowsOf } from './tableParts.ts';

// What people do to a table, by its `tbl`. Merged cells grow and shrink with the rows and columns that they cover.

/** It looks like the row beside it. */
export function insertRow(table: XmlElement, row: number, after: boolean): void {
  const model = rowsOf(table)[row];
  if (!model) return;
  const at = after ? row + 1 : row;
  const merged = mergedIn(table).map((area) => ({
    ...area,
    row: area.row + Number(area.row >= at),
    lastRow: area.lastRow + Number(area.lastRow >= at),
  }));
  table.insert(emptyRow(model), after ? behind(model) : model);
  setMerged(table, merged);
  fitFrame(table);
}

/** It looks like the column beside it; the others make room, so that the table stays as wide as it was. */
export function insertColumn(table: XmlElement, column: number, after: boolean): void {
  const model = columnsOf(table)[column];
  if (!model) return;
  const at = after ? column + 1 : column;
  const merged = mergedIn(table).map((area) => ({
    ...area,
    column: area.column + Number(area.column >= at),
    lastColumn: area.lastColumn + Number(area.lastColumn >= at),
  }));
  const width = widthOf(table);
  model.parent?.insert(newColumn(model), after ? behind(model) : model);
  for (const row of rowsOf(table)) {
    const cell = cellsOf(row)[column];
    if (cell) row.insert(emptyCell(cell), after ? behind(cell) : cell);
  }
  setWidth(table, width);
  setMerged(table, merged);
}

export function deleteRow(table: XmlElement, row: number): void {
  const rows = rowsOf(table);
  const [gone, next] = [rows[row], rows[row + 1]];
  if (!gone || rows.length < 2) return;
  const merged = mergedIn(table);
  for (const area of merged) {
    if (area.row === row && area.lastRow > row) moveCell(gone, next, area.column, area.column);
  }
  table.remove(gone);
  setMerged(
    table,
    merged.map((area) => ({
      ...area,
      row: area.row - Number(area.row > row),
      lastRow: area.lastRow - Number(area.lastRow >= row),
    })),
  );
  fitFrame(table);
}

/** The others take its room. */
export function deleteColumn(table: XmlElement, column: number): void {
  const columns = columnsOf(table);
  const gone = columns[column];
  if (!gone || columns.length < 2) return;
  const merged = mergedIn(table);
  for (const area of merged) {
    const row = rowsOf(table)[area.row];
    if (area.column === column && area.lastColumn > column) moveCell(row, row, column, column + 1);
  }
  const width = widthOf(table);
  gone.parent?.remove(gone);
  for (const row of rowsOf(table)) {
    const cell = cellsOf(row)[column];
    if (cell) row.remove(cell);
  }
  setWidth(table, width);
  setMerged(
    table,
    merged.map((area) => ({
      ...area,
      column: area.column - Number(area.column > column),
      lastColumn: area.lastColumn - Number(area.lastColumn >= column),
    })),
  );
}

/**
 * Makes one cell of a cell and its neighbour. The words of the neighbour stay in it, out of sight: who merges moves them
 * over before.
 */
export function mergeCells(table: XmlElement, cell: CellPlace, towards: 'right' | 'down'): void {
  const [area, other] = [areaAt(table, cell), neighbourOf(table, cell, towards)];
  if (!other) return;
  const { lastRow, lastColumn } = other;
  setMerged(table, [...mergedIn(table), { ...area, lastRow, lastColumn }]);
}

export function splitCell(table: XmlElement, cell: CellPlace): void {
  const { row, column } = areaAt(table, cell);
  setMerged(
    table,
    mergedIn(table).filter((area) => area.row !== row || area.column !== column),
  );
}

export function abilities(table: XmlElement, cell: CellPlace): TableAbilities {
  const { row, column, lastRow, lastColumn } = areaAt(table, cell);
  return {
    mergeRight: neighbourOf(table, cell, 'right') !== undefined,
    mergeDown: neighbourOf(table, cell, 'down') !== undefined,
    split: lastRow > row || lastColumn > column,
    deleteRow: rowsOf(table).length > 1,
    deleteCol: columnsOf(table).length > 1,
  };
}

export function setSizes(
  table: XmlElement,
  sizes: { column?: number; row?: number; width?: number; height?: number },
): void {
  const { column = -1, row = -1, width = 0, height = 0 } = sizes;
  if (width > 0) columnsOf(table)[column]?.set('w', `${Math.round(width)}`);
  if (height > 0) rowsOf(table)[row]?.set('h', `${Math.round(height)}`);
  fitFrame(table);
}

const behind = (element: XmlElement) => {
  const all = element.parent?.children ?? [];
  return all[all.indexOf(element) + 1];
};

/** What a merged cell says stands in its first one: when that goes, it moves into the next. */
function moveCell(
  from: XmlElement | undefined,
  to: XmlElement | undefined,
  column: number,
  toColumn: number,
): void {
  const moved = from && cellsOf(from)[column];
  const covered = to && cellsOf(to)[toColumn];
  if (!moved || !covered) return;
  for (const child of covered.elements()) covered.remove(child);
  for (const child of moved.elements()) covered.insert(child);
}

const widthOf = (table: XmlElement) =>
  columnsOf(table).reduce((sum, column) => sum + (numberOf(column.get('w')) ?? 0), 0);

/** Each column keeps its share. */
function setWidth(table: XmlElement, width: number): void {
  const scale = width / (widthOf(table) || 1);
  let [before, placed] = [0, 0];
  for (const column of columnsOf(table)) {
    before += (numberOf(column.get('w')) ?? 0) * scale;
    column.set('w', `${Math.round(before) - placed}`);
    placed = Math.round(before);
  }
}
