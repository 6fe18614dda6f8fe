import type { XmlElement } from '../../../office/xmlNodes.ts';
import { partOf } from '../../read/names.ts';
import type { Now } from '../held/heldDeck.ts';
import { cellName, cellsOf, rowsOf } from '../held/slideTrees.ts';
import {
  deleteColumn,
  deleteRow,
  insertColumn,
  insertRow,
  mergeCells,
  setSizes,
  splitCell,
} from '../looks/tableLooks.ts';

/** Rows and columns by their names, as they stand now. */
export interface TableNames {
  rows: readonly string[];
  columns: readonly string[];
}

/** What was done to a table: its steps are nodes of their own, done again one by one. */
export const TABLE_STEPS = [
  'rowBefore',
  'rowAfter',
  'columnBefore',
  'columnAfter',
  'noRow',
  'noColumn',
  'mergeRight',
  'mergeDown',
  'split',
] as const;
export type TableStep = (typeof TABLE_STEPS)[number];

/** The property of such a step, with the cell where it was done. */
export const DOES = 'does';
export const stepText = (step: TableStep, row: string, column: string) =>
  `${step} ${row} ${column}`;

/** Names that others count by stay in their places when they go. */
interface Line {
  name: string;
  gone: boolean;
}

const named = (letter: string, count: number): Line[] =>
  Array.from({ length: count }, (_, at) => ({ name: `${letter}${at}`, gone: false }));

/** Changes a copy of the file's table into what it is now. */
export function changeTable(table: XmlElement, now: Now): TableNames {
  const rows = named('r', rowsOf(table).length);
  const columns = named('c', partOf(table, 'tblGrid')?.elements().length ?? 0);
  for (const { id, gone, made } of now.kids) {
    const does = made?.set[DOES];
    if (!gone && typeof does === 'string') {
      doStep(table, { rows, columns }, does, `~${id.split('~').at(-1) ?? ''}`);
    }
  }
  const names = { rows: aliveIn(rows), columns: aliveIn(columns) };
  for (const [name, size] of Object.entries(now.set)) {
    if (typeof size !== 'number') continue;
    const row = names.rows.indexOf(name.replace('height-', ''));
    const column = names.columns.indexOf(name.replace('width-', ''));
    if (name.startsWith('height-') && row >= 0) setSizes(table, { row, height: size });
    if (name.startsWith('width-') && column >= 0) setSizes(table, { column, width: size });
  }
  return names;
}

const aliveIn = (lines: readonly Line[]) =>
  lines.filter(({ gone }) => !gone).map(({ name }) => name);

function doStep(
  table: XmlElement,
  { rows, columns }: { rows: Line[]; columns: Line[] },
  does: string,
  suffix: string,
): void {
  const [step = '', rowName = '', columnName = ''] = does.split(' ');
  const place = (lines: readonly Line[], name: string) => {
    const at = lines.findIndex((line) => line.name === name);
    const line = lines[at];
    const before = lines.slice(0, at).filter(({ gone }) => !gone).length;
    return { at, isThere: line !== undefined && !line.gone, index: before };
  };
  const [row, column] = [place(rows, rowName), place(columns, columnName)];
  const isCell = row.isThere && column.isThere;
  const cell = { row: row.index, column: column.index };
  const count = (lines: readonly Line[]) => aliveIn(lines).length;
  /** Beside what is gone, it comes where that stood. */
  const insert = (
    lines: Line[],
    { at, isThere, index }: typeof row,
    after: boolean,
    letter: string,
    write: (table: XmlElement, at: number, after: boolean) => void,
  ) => {
    if (at < 0) return;
    if (isThere) write(table, index, after);
    else if (index > 0) write(table, index - 1, true);
    else write(table, 0, false);
    lines.splice(after ? at + 1 : at, 0, { name: letter + suffix, gone: false });
  };
  const remove = (
    lines: Line[],
    { at, isThere, index }: typeof row,
    write: (table: XmlElement, at: number) => void,
  ) => {
    const line = lines[at];
    if (!line || !isThere || count(lines) < 2) return;
    write(table, index);
    line.gone = true;
  };
  switch (step) {
    case 'rowBefore':
    case 'rowAfter':
      return insert(rows, row, step === 'rowAfter', 'r', insertRow);
    case 'columnBefore':
    case 'columnAfter':
      return insert(columns, column, step === 'columnAfter', 'c', insertColumn);
    case 'noRow':
      return remove(rows, row, deleteRow);
    case 'noColumn':
      return remove(columns, column, deleteColumn);
    case 'mergeRight':
    case 'mergeDown':
      if (isCell) mergeCells(table, cell, step === 'mergeRight' ? 'right' : 'down');
      return;
    case 'split':
      if (isCell) splitCell(table, cell);
  }
}

export const namesAsRead = (table: XmlElement): TableNames => ({
  rows: aliveIn(named('r', rowsOf(table).length)),
  columns: aliveIn(named('c', partOf(table, 'tblGrid')?.elements().length ?? 0)),
});

/** All cells with their nodes. */
export function* cellsIn(
  table: XmlElement,
  node: string,
  { rows, columns }: TableNames,
): Iterable<[node: string, cell: XmlElement]> {
  for (const [row, line] of rowsOf(table).entries()) {
    for (const [column, cell] of cellsOf(line).entries()) {
      yield [cellName(node, rows[row] ?? '', columns[column] ?? ''), cell];
    }
  }
}
