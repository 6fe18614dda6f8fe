import { isShortcutKey } from '#lib/core/keyboard.ts';
import { dismissSlashMenu, moveInSlashMenu } from '../../writing/slashMenu.ts';
import { cellId, readCellId } from '@dovrane/engines/graphics/tables/cells.ts';
import type { CanvasWork } from './canvasWork.svelte.ts';
import { cellAfter, type CellPlace } from './tableHandlers.ts';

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
  } else if (key === 'Escape' && work.carets.length > 0) work.clearExtraCarets();
  else if (key === 'Escape' || (key === 'Enter' && isShortcut)) work.stop();
  else if (key === 'Tab' && goToCell(work, shiftKey ? -1 : 1)) {
    // The next cell.
  } else if (isShortcut && letter === 'z') {
    if (shiftKey) work.board.redo();
    else work.board.undo();
  } else if (isShortcut && letter === 'y') work.board.redo();
  else if (isShortcut || event.altKey) return;
  else if (key === 'ArrowUp' || key === 'ArrowDown') {
    work.clearExtraCarets();
    engine.editorStepLine(key === 'ArrowUp' ? -1 : 1, shiftKey);
  } else if (key === 'Home' || key === 'End') {
    work.clearExtraCarets();
    engine.editorLineEdge(key === 'Home' ? -1 : 1, shiftKey);
  } else return;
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

function goToCell(work: CanvasWork, step: 1 | -1): boolean {
  const place = readCellId(work.written ?? '');
  if (!place) return false;
  const next = cellAfter(work, { tableId: place.table, row: place.row, col: place.column }, step);
  if (next) writeInCell(work, next);
  else work.stop();
  return true;
}

/** All of its text is chosen, as in other tables. */
function writeInCell(work: CanvasWork, { tableId, row, col }: CellPlace): void {
  if (work.write(cellId(tableId, row, col))) work.engine?.editorSelectAll();
  work.input.follow();
}
