import { isShortcutKey } from '#lib/core/keyboard.ts';
import { cellsOf, readCellId } from '@dovrane/engines/graphics/tables/cells.ts';
import { insertRow } from '@dovrane/engines/graphics/tables/changeTable.ts';
import { dismissSlashMenu, moveInSlashMenu } from '../../writing/slashMenu.ts';
import type { CanvasWork } from './canvasWork.svelte.ts';

/** A key while somebody writes; whatever is not known here belongs to the input field. */
export function handleWritingKey(work: CanvasWork, event: KeyboardEvent): void {
  const { engine } = work;
  if (!engine || event.isComposing) return;
  work.input.catchUp();
  const { key, shiftKey } = event;
  const isShortcut = isShortcutKey(event);
  const letter = key.toLowerCase();
  if (work.slash.visible && !isShortcut && moveInMenu(work, key)) {
    // The menu had it.
  } else if (key === 'Escape' || (key === 'Enter' && isShortcut)) work.stop();
  else if (key === 'Tab' && goToCell(work, shiftKey ? -1 : 1)) {
    // The next cell.
  } else if (isShortcut && letter === 'z') {
    if (shiftKey) work.board.redo();
    else work.board.undo();
  } else if (isShortcut && letter === 'y') work.board.redo();
  else if (isShortcut || event.altKey) return;
  else if (key === 'ArrowUp' || key === 'ArrowDown') {
    engine.editorStepLine(key === 'ArrowUp' ? -1 : 1, shiftKey);
  } else if (key === 'Home' || key === 'End')
    engine.editorLineEdge(key === 'Home' ? -1 : 1, shiftKey);
  else return;
  event.preventDefault();
  work.input.follow();
}

function moveInMenu(work: CanvasWork, key: string): boolean {
  if (key === 'ArrowUp' || key === 'ArrowDown') {
    work.slash = moveInSlashMenu(work.slash, key === 'ArrowUp' ? -1 : 1);
  } else if (key === 'Enter' || key === 'Tab') work.commitSlash();
  else if (key === 'Escape') work.slash = dismissSlashMenu(work.slash);
  else return false;
  return true;
}

/** From cell to cell, over the ends of rows; behind the last one, the table gets another row. */
function goToCell(work: CanvasWork, step: 1 | -1): boolean {
  const place = readCellId(work.written ?? '');
  const table = work.board.byId.get(place?.table ?? '');
  if (!place || table?.kind !== 'table') return false;
  const cells = cellsOf(table);
  const at = cells.findIndex(({ row, column }) => row === place.row && column === place.column);
  const next = cells[at + step];
  if (next) writeInCell(work, table.id, next.row, next.column);
  else if (step === -1) work.stop();
  else {
    const row = table.rows.length;
    work.engine?.replaceShape(table.id, insertRow(table, row));
    writeInCell(work, table.id, row, 0);
  }
  return true;
}

/** All of its text is chosen, as in other tables. */
export function writeInCell(work: CanvasWork, table: string, row: number, column: number): void {
  if (work.write(`${table}|${row}|${column}`)) work.engine?.editorSelectAll();
  work.input.follow();
}
