import { hasLookAll, byteLength } from '@dovrane/engines/graphics/canvas/writeText.ts';
import type { TableShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { cellId, cellsOf } from '@dovrane/engines/graphics/tables/cells.ts';
import {
  growCell,
  insertColumn,
  insertRow,
  removeColumn,
  removeRow,
} from '@dovrane/engines/graphics/tables/changeTable.ts';
import { joinCells, splitCell } from '@dovrane/engines/graphics/tables/joinCells.ts';
import { sortRows } from '@dovrane/engines/graphics/tables/sortRows.ts';
import { moveSpans } from '../text/moveSpans.ts';
import type { CanvasWork } from './canvasWork.svelte.ts';

export interface CellPlace {
  tableId: string;
  row: number;
  col: number;
}

/** What can be done with a cell and its table. What cannot be done now is not there. */
export type TableHandlers = NonNullable<ReturnType<typeof tableHandlers>>;

export function tableHandlers(work: CanvasWork, { tableId, row, col }: CellPlace) {
  const { board } = work;
  const table = board.byId.get(tableId);
  if (table?.kind !== 'table') return undefined;
  const cell = cellsOf(table).find((one) => one.row === row && one.column === col)?.cell;
  if (!cell) return undefined;
  const id = cellId(tableId, row, col);
  const set = (attribute: string, value: string) =>
    work.engine?.setCellAttr(tableId, row, col, attribute, value);

  /** Without its last row or column there is no table. */
  const change = (next: TableShape | undefined) => {
    if (next) return putTable(work, next, id);
    board.commit({ shapes: board.shapes.filter((shape) => shape !== table) });
    board.choose([]);
  };
  const ifAny = (next: TableShape | undefined) => next && (() => change(next));
  const toggle = (look: 'bold' | 'italic' | 'underline') => {
    const text = work.engine?.shapeJson(id);
    const has = text?.kind === 'text' && hasLookAll(text, [0, byteLength(text.text)], look);
    return { has, run: cell.text === '' ? undefined : () => set(look, has ? '' : 'true') };
  };
  return {
    onAddRowAbove: () => change(insertRow(table, row)),
    onAddRowBelow: () => change(insertRow(table, row + (cell.rows ?? 1))),
    onAddColLeft: () => change(insertColumn(table, col)),
    onAddColRight: () => change(insertColumn(table, col + (cell.cols ?? 1))),
    onDeleteRow: () => change(removeRow(table, row)),
    onDeleteColumn: () => change(removeColumn(table, col)),
    onMergeRight: ifAny(joinCells(table, row, col, 'right')),
    onMergeBelow: ifAny(joinCells(table, row, col, 'below')),
    onUnmerge: ifAny(splitCell(table, row, col)),
    onSortAsc: () => change(sortRows(table, col)),
    onSortDesc: () => change(sortRows(table, col, true)),
    onGrow: (by: { w?: number; h?: number }) => change(growCell(table, { row, column: col }, by)),
    bold: toggle('bold'),
    italic: toggle('italic'),
    underline: toggle('underline'),
    align: cell.align ?? 'left',
    onCellAlign: (align: 'left' | 'center' | 'right') => set('align', align),
    bg: cell.bg ?? null,
    onCellBg: (colour: string) => set('bg', colour),
    onClearCellBg: () => set('bg', ''),
  };
}

/** One step, in which a row grows with the words that came into its cell. */
function putTable(work: CanvasWork, table: TableShape, cell: string): void {
  work.replace((engine) => {
    engine.replaceShape(table.id, table);
    const text = engine.shapeJson(cell);
    if (text) engine.replaceShape(cell, text);
    return true;
  });
}

/** Other words in a cell; those that stay look as before. */
export function writeCell({ engine }: CanvasWork, id: string, text: string): void {
  const before = engine?.shapeJson(id);
  if (before?.kind !== 'text' || before.text === text) return;
  const { spans = [], ...bare } = before;
  const moved = moveSpans(before.text, text, spans);
  engine?.replaceShape(id, { ...bare, text, ...(moved.length > 0 && { spans: moved }) });
}

/** The cell after another one, over the ends of rows; behind the last one, the table gets another row. */
export function cellAfter(
  work: CanvasWork,
  { tableId, row, col }: CellPlace,
  step: 1 | -1,
): CellPlace | undefined {
  const table = work.board.byId.get(tableId);
  if (table?.kind !== 'table') return undefined;
  const cells = cellsOf(table);
  const at = cells.findIndex((one) => one.row === row && one.column === col);
  const next = cells[at + step];
  if (next) return { tableId, row: next.row, col: next.column };
  if (step === -1) return undefined;
  const last = table.rows.length;
  work.engine?.replaceShape(tableId, insertRow(table, last));
  return { tableId, row: last, col: 0 };
}
